/*
 * Adds up a taxpayer's monthly rows from January to a chosen month. SheetYear reads the rows once
 * and keeps detached copies in month order; through() sums the amount columns, weighs the shared
 * ones by percentage and then clears or rounds what the year's rules treat differently. That last
 * step must follow the summing, which writes the amount columns anew.
 */
#include "tax/advance/sheet_sums.h"

#include "platform/text/number.h"
#include "tax/advance/share_runs.h"
#include "tax/law/law.h"
#include "tax/law/scale.h"

#include <span>

namespace dorva {

namespace {

using Row = table::PodatnS;

// Amounts of which only the taxpayer's percentage counts.
struct SharedAmount {
    MoneyField Row::*amount;
    NumberField Row::*percent;
};
constexpr SharedAmount shared_amounts[]{
    {&Row::wolne_zaw, &Row::wol_udz}, {&Row::k_wolne_za, &Row::wol_udz}, {&Row::najem, &Row::najem_ud},
    {&Row::k_najem, &Row::najem_ud},  {&Row::wsp_p1, &Row::wsp_pr1},     {&Row::wsp_k_p1, &Row::wsp_pr1},
    {&Row::wsp_p2, &Row::wsp_pr2},    {&Row::wsp_k_p2, &Row::wsp_pr2},
};

void add_up_amounts(Row& sums, std::span<const Row> rows)
{
    for (std::size_t column = 0; column < sums.fields().size(); ++column) {
        Field& field = *sums.fields()[column];
        if (field.type() != 'N' || field.width() != sums.zal_d.width()) // the other numbers are narrower than amounts
            continue;
        // The width test above is what makes the casts to MoneyField valid, so a number field as
        // wide as zal_d must be a MoneyField.
        Money sum;
        for (const Row& row : rows)
            sum += static_cast<const MoneyField&>(*row.fields()[column])();
        static_cast<MoneyField&>(field) = sum;
    }
    // Replaces the plain sums of the loop above, so it must run after it. Neighbouring months of
    // equal percentage are rounded together: 0.33 and 0.33 at 10 % give 0.07, not 0.03 twice.
    for (const auto& [amount, percent] : shared_amounts) {
        ShareRuns part;
        for (const Row& row : rows)
            part.add((row.*amount)(), {(row.*percent)(), 100});
        sums.*amount = part.total();
    }
}

}

SheetSums::SheetSums()
{
    detach();
}

SheetYear::SheetYear(std::string_view taxpayer, int year)
    : year_{year}, linear_{year >= first_linear_year && czy_liniowy(taxpayer, year)}
{
    rows_.reserve(12);
    Row row;
    for (Range months = row.by_month.range(taxpayer, year); months.next();)
        rows_.push_back(detached(row));
}

Row SheetYear::row(int month) const
{
    const auto found = std::ranges::find_if(rows_, [&](const Row& row) { return row.miesiac() == month; });
    return found != rows_.end() ? *found : detached(Row{});
}

SheetSums SheetYear::through(int last_month) const
{
    // Relies on month order: the span ends at the first row past last_month, and for 0 it is
    // empty.
    const std::span rows{rows_.begin(), std::ranges::find_if(rows_, [&](const Row& row) { return row.miesiac() > last_month; })};
    SheetSums sums;
    add_up_amounts(sums, rows);
    // The income is rounded row by row, so this tax cannot be worked out from the summed stocks.
    for (const Row& row : rows)
        sums.liquidation_tax += liquidation_stock(row).tax();
    if (year_ >= 2001)
        sums.wolne_zaw = sums.k_wolne_za = zero_zl;
    if (linear_)
        sums.doch_zwoln = sums.najem = sums.k_najem = zero_zl;
    if (year_ < 2006) {
        sums.koszt_ind = zero_zl;
    } else {
        sums.c1997_85 = whole_zloty(sums.c1997_85());
        sums.c1997_88 = whole_zloty(sums.c1997_88());
    }
    return sums;
}

LiquidationStock liquidation_stock(const Row& row)
{
    const int percent = static_cast<int>(whole(row.wsk_proc()));
    if (row.remanent() <= zero_zl || percent <= 0)
        return {};
    // A stock of 10 000 at 20 % holds an income of 2 000, of which tax() makes 200.
    return {row.remanent(), percent, whole_zloty(row.remanent() * percent / 100)};
}

Money sum_zal_s(std::string_view taxpayer, int year, int last_month)
{
    return SheetYear{taxpayer, year}.through(last_month).zal_d();
}

}
