/*
 * Finds the enterprises whose books count for a taxpayer, reads their monthly sums once and turns
 * them into the taxpayer's share up to a given month. An enterprise that does not count is left
 * out, but books that cannot be read, or a user who declines, end the whole with no result. The
 * messages about shares and journals change no figure; they tell the user what will be missing.
 */
#include "tax/advance/owned_enterprises.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/fk_nagl.h"
#include "tables/podatn_s.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/advance/share_runs.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

bool has_amounts(std::string_view przeds, int year)
{
    const auto totals = _sumuj_przeds(przeds, year);
    const BookColumns sums = totals ? totals->through(12) : BookColumns{};
    // Each column is tested by itself, since a correction in one could cancel an amount in another
    // if they were added up. Totals that cannot be had count as no amounts.
    return std::ranges::any_of(std::array{sums.revenue(), sums.costs(), sums.fk_przych, sums.fk_koszt},
                               [](Money sum) { return sum != zero_zl; });
}

bool has_journal(const table::Przeds& enterprise, int year)
{
    table::FkNagl document{folder_of_enterprise(enterprise.przeds())};
    // A single document of the year is enough, whatever its amounts. The table is opened in the
    // enterprise's own folder.
    return !document.common_by_year_and_number.range(enterprise.przeds, str(year, 4)).empty();
}

// Income that only the journal has is entered on the taxpayer's sheet as that of a co-ownership.
bool has_co_ownership(std::string_view taxpayer, Period month)
{
    table::PodatnS row;
    // A month without a row on the sheet counts as one without co-ownership.
    return row.by_month.seek(taxpayer, month.year, month.month) &&
           std::ranges::any_of(std::array{row.wsp_p1(), row.wsp_k_p1(), row.wsp_p2(), row.wsp_k_p2()},
                               [](Money amount) { return amount != zero_zl; });
}

}

bool keeps_book(const table::Przeds& enterprise)
{
    return enterprise.forma_ksg() == "0" || enterprise.forma_ksg() == "3";
}

bool counts_with_its_books(const table::Przeds& enterprise, std::string_view taxpayer, Period month)
{
    if (keeps_book(enterprise))
        return true;
    if (enterprise.fk() != "1")
        return false;
    // The message needs all three: no amounts in the monthly sums, documents in the journal, and
    // nothing on the sheet in their place. The enterprise still counts afterwards, with the sums
    // that it has.
    if (!has_amounts(enterprise.przeds(), month.year) && has_journal(enterprise, month.year) &&
        !has_co_ownership(taxpayer, month))
        message({"Przychody i koszty z FK przedsie`biorstwa "_t + trim(enterprise.skrot()), "nie zostana` uwzgle`dnione !"_t,
                 "Nalex`y wpisac` je w parametrach podatnika jako wspo`l`wl`asnos`c`."_t});
    return true;
}

std::vector<Ownership> counted_ownerships(std::string_view taxpayer, int year)
{
    table::Przeds enterprise;
    table::Wlasnosc owner;
    for (const Ownership& before : ownerships_of(taxpayer, year - 1))
        if (before.in(12).on(31) != 0 && owner.by_enterprise.range(before.przeds, year).empty() &&
            enterprise.by_number.seek(before.przeds) && has_amounts(before.przeds, year))
            message({"Przedsie`biorstwo "_t + trim(enterprise.skrot()) + " nie ma udzial`o`w na rok "_t + str(year, 4) + ","_t,
                     "a podatnik mial` je w roku poprzednim."_t, "Zapisy tego przedsie`biorstwa nie zostana` uwzgle`dnione !"_t});
    return ownerships_of(taxpayer, year);
}

EnterpriseIncome OwnedEnterprise::through(int last_month) const
{
    ShareRuns revenue, costs, research_costs, research_deduction;
    // Amounts of the book and of the ledger are added together at the same share;
    // accepts_both_books has asked the user about this where it matters.
    const auto add = [&](const BookColumns& part, const Fraction& share) {
        revenue.add(part.revenue() + part.fk_przych, share);
        costs.add(part.costs() + part.fk_koszt, share);
        research_costs.add(part.badania, share);
        research_deduction.add(part.badan_odl, share);
    };
    for (int month = 1; month <= last_month; ++month) {
        const Share& share = ownership.in(month);
        add(sums.first[month], share.first);
        // A month in which the share changes is counted in two parts. With 1000 before the change
        // at a half and 600 after it at a quarter, it brings 500 + 150 = 650.
        if (share.changes())
            add(sums.second[month], share.second);
    }
    // With a last_month of 0 the loop adds nothing, and the share reported is that of January,
    // since there is no month 0 to ask for.
    return {ownership.przeds,       ownership.in(std::max(last_month, 1)).first,
            revenue.total(),        costs.total() + stock_difference(stock, ownership, last_month),
            research_costs.total(), research_deduction.total()};
}

bool accepts_both_books(const BookColumns& sums, int month)
{
    // Revenue and costs are compared each with its own kind. Revenue in one book and costs in the
    // other do not overlap, so they raise no question.
    const bool both =
        (sums.revenue() > zero_zl && sums.fk_przych > zero_zl) || (sums.costs() > zero_zl && sums.fk_koszt > zero_zl);
    // Outside the two programs named here the sum of both books is accepted without asking.
    return !both || (qenconfig() != program::ledger && qenconfig() != program::accounting) ||
           confirm(false, "Czy na pewno kontynuowac`?"_t,
                   {"W rozliczeniach podatku dochodowego dla miesia`ca \""_t + trim(month_name(month)) + '"',
                    "uwzgle`dniona zostanie SUMA zapiso`w z modul`o`w KSIE`GA i FK."_t});
}

// An empty list means that no enterprise counts; no value at all means that the work was broken
// off. Callers have to tell the two apart.
std::optional<std::vector<OwnedEnterprise>> licz_poprzednie(std::string_view taxpayer, int year, int last_month, BookUse use)
{
    std::vector<OwnedEnterprise> owned;
    table::Przeds enterprise;
    for (const Ownership& ownership : counted_ownerships(taxpayer, year)) {
        if (!enterprise.by_number.seek(ownership.przeds)) {
            message("Niepoprawny indeks. Wykonaj porza`dkowanie przedsie`biorstwa !"_t);
            continue;
        }
        if (!counts_with_its_books(enterprise, taxpayer, {year, last_month}))
            continue;
        const auto sums = sum_prz_new(ownership.przeds, year, taxpayer, use);
        if (!sums)
            return {};
        // Both parts of each month are checked, since a changed share splits the sums. Months
        // after last_month are not asked about, though their sums are kept in the result.
        for (int month = 1; month <= last_month; ++month)
            if (!accepts_both_books(sums->first[month], month) || !accepts_both_books(sums->second[month], month))
                return {};
        owned.push_back({ownership, *sums});
        // For other uses, and for enterprises without this book, the stock stays empty. It is set
        // on the element already in the list, as that is the one through will read.
        if (use == BookUse::income_tax && keeps_book(enterprise)) {
            owned.back().stock = stock_takings(ownership.przeds, year);
            warn_of_missing_stock_takings(owned.back().stock, ownership, last_month);
        }
    }
    return owned;
}

}
