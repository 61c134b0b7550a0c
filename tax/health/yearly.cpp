/*
 * Settles a whole year: finds the taxpayer, then takes the path of the flat-rate tax or that of
 * the scale and the linear tax. Both list twelve monthly contributions, compute what is due and
 * set it against the sum paid, all in one summary whose lines follow the order of the calls. They
 * differ in which sheet rows belong to the year and in how the base arises. A missing monthly row
 * costs the comparison, but the amount due is still returned.
 */
#include "tax/health/yearly.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "tables/podatnik.h"
#include "tax/health/flat_rate.h"
#include "tax/health/flat_rate_revenue.h"
#include "tax/health/months.h"
#include "tax/health/summary.h"
#include "tax/law/law.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

constexpr std::size_t narrow = 32, wide = 47; // widths of labels
constexpr Text title = "Roczna skl`adka zdrowotna"_t, paid_label = " Suma wpl`aconych skl`adek"_t;

// One line of the list: the text to show and the sheet row that holds the amount. The two tax
// forms differ in how they map a month to its row.
struct Payment {
    std::string label;
    Period row;
};

// Lists the contributions of the rows and gives their sum; nothing, after a message, when a row is missing.
std::optional<Money> list_payments(HealthSummary& summary, std::string_view taxpayer, Text heads, std::size_t label_width,
                                   const std::function<Payment(int month)>& payment_of)
{
    summary.line("Zestawienie skl`adek miesie`cznych"_t).rule().line(heads).rule();
    Money paid;
    table::PodatnS row;
    for (int month = 1; month <= 12; ++month) {
        const Payment payment = payment_of(month);
        // The first missing row ends the list. A partial sum is not returned, since it would look
        // like an underpayment.
        if (!row.by_month.seek(taxpayer, payment.row.year, payment.row.month)) {
            tell_of_missing_row(summary.name(), payment.row);
            summary.rule().amount(" Skl`adki zdrowotne nie zostal`y wyliczone."_t, label_width, zero_zl).rule();
            return {};
        }
        summary.amount(payment.label, label_width, row.ubezp_zdr());
        paid += row.ubezp_zdr();
    }
    summary.rule().amount(paid_label, label_width, paid).rule();
    return paid;
}

void write_balance(HealthSummary& summary, Money due, Money paid, std::string_view label_end)
{
    // At least one of the two lines is zero: 5000 due and 4600 paid give an overpayment of 0 and
    // an underpayment of 400.
    summary.line().amount(" Nadpl`ata"_t + std::string{label_end}, narrow, std::max(paid - due, zero_zl));
    summary.amount(" Niedopl`ata"_t + std::string{label_end}, narrow, std::max(due - paid, zero_zl));
}

Payment payment_on_income(Period income)
{
    const auto named = [](Period month) { return capitalised(month_name(month.month)) + ' ' + str(month.year, 4); };
    // Income of January 2023 belongs to the contribution for February, stored in the March row;
    // income of December 2023 leads to the row of February 2024. The year's list therefore runs
    // from March to the next February.
    const HealthMonths months = HealthMonths::of_income(income);
    return {' ' + named(months.contribution) + "      " + named(months.row), months.row};
}

// What was paid in the year, without the contributions of the co-ownerships that these payments included.
Money deductible_contributions(std::string_view taxpayer, const HealthYear& read)
{
    // Counts the rows from January to December of the year itself, unlike the list of payments,
    // which follows the income months.
    Money paid = read.sheet.through(12).ubezp_zdr();
    table::PodatnS row;
    // The co-owned amounts stand in the row of the income month, so for the January 2023 row they
    // are taken from November 2022. Where that row is missing, nothing is subtracted.
    for (int month = 1; month <= 12; ++month)
        if (const Period income = HealthMonths::of_row({read.year, month}).income;
            row.by_month.seek(taxpayer, income.year, income.month))
            paid -= row.wsp_zdr_1() + row.wsp_zdr_2();
    // The law's yearly limit caps the deduction.
    return std::min(paid, law_of(read.year).health_limit);
}

Money yearly_income(HealthSummary& summary, std::string_view taxpayer, const HealthYear& read)
{
    // Stays empty for a taxpayer without enterprises, so that the deduction and the income below
    // still work on a valid statement.
    IncomeStatement statement;
    summary.column_heads().line();
    if (!read.enterprises.empty()) {
        statement = read.through(12, {.stock = true});
        statement.health.reset(); // the settlement has a deduction of its own, shown below the sums
        summary.statement(statement, true);
    }
    if (read.deducts_health()) {
        const Money deducted = deductible_contributions(taxpayer, read);
        // Set only after the statement has been written; otherwise its own two health lines would
        // appear as well.
        statement.health = {deducted, deducted};
        summary.line().outcome("Odliczenie skl`adek zdrowotnych:"_t, deducted);
    }
    summary.income(statement.income()).line().rule();
    return statement.income();
}

// Under the scale and the linear tax.
std::optional<Money> zdr_r_ks(HealthSummary& summary, std::string_view taxpayer, int year)
{
    const auto read = skl_zdr_dz(taxpayer, {year, 12});
    if (!read)
        return {};
    summary.taxpayer().line().tax_form(read->linear()).line().centred(title).line().padded("Rozliczany rok: " + str(year, 4));
    const auto paid = list_payments(summary, taxpayer, " Miesia`c rozliczany    Miesia`c wpl`aty      Skl`adki miesie`czne"_t,
                                    wide, [&](int month) {
                                        return payment_on_income({year, month});
                                    });
    const Money base = yearly_income(summary, taxpayer, *read);
    // The minimum is applied to the year as a whole: at 300 a month the floor is 3600, however the
    // single months turned out.
    const Money own = std::max(read->contribution_on(base), round2(law_of(year).health_minimum * 12));
    const SheetSums entered = read->sheet.through(12);
    const Money due = summary.contribution(base, own, {entered.wsp_zdr_1(), entered.wsp_zdr_2()}, read->enterprises.size());
    // Without the full list there is no balance, but the result is still offered.
    if (paid)
        write_balance(summary, due, *paid, ":");
    summary.name_borrowed_law(year);
    summary.rule().offer("Wyliczona skl`adka zdrowotna za rok: "_t + str(year, 4) + ": ", due);
    return due;
}

// Under the flat-rate tax.
std::optional<Money> zdr_r_rycz(HealthSummary& summary, std::string_view taxpayer, int year)
{
    const auto revenue = przych_rycz(taxpayer, {year, 12});
    // The wage is asked for only once the revenue is known; if either is missing, nothing has been
    // written yet.
    const auto wage = revenue ? sr_przych(year) : std::nullopt;
    if (!wage)
        return {};
    // The whole year's revenue sets one monthly amount for all twelve months: 400 a month makes
    // 4800 due.
    const Money monthly = flat_rate_contribution(revenue->so_far, *wage), due = round2(monthly * 12);
    summary.centred(title).line().taxpayer().line().padded("Rozliczany rok: " + str(year, 4));
    summary.padded("Sposo`b opodatkowania: ryczal`t"_t).line();
    const auto paid =
        list_payments(summary, taxpayer, " Miesia`c                   Skl`adki miesie`czne"_t, narrow, [&](int month) {
            return Payment{' ' + month_name(month), {year, month}};
        });
    // Here a missing row also skips the offer, so the caller gets the amount without a summary
    // being shown.
    if (!paid)
        return due;
    summary.line().amount(" Wyliczona skl`adka miesie`czna"_t, narrow, monthly);
    summary.amount(" Suma nalex`nych skl`adek w roku"_t, narrow, due);
    write_balance(summary, due, *paid, "");
    summary.offer("Wyliczona roczna skl`adka zdrowotna: "_t, due, "r.zdr");
    return due;
}

}

std::optional<Money> skl_zdr_roczna(std::string_view number, int year, bool flat_rate)
{
    table::Podatnik taxpayer;
    if (!taxpayer.by_number.seek(number)) {
        message("Brak podatnika " + trim(number) + " w bazie podatniko`w!"_t);
        return {};
    }
    HealthSummary summary{all_names(taxpayer)};
    return (flat_rate ? zdr_r_rycz : zdr_r_ks)(summary, number, year);
}

}
