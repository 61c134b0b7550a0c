/*
 * Builds the income statements for the health contribution from one reading of a year. skl_zdr_dz
 * and skl_zdr_mc check the shares, settle the sheet and let read_year gather the sums, shares and
 * stock-takings of each counted enterprise into a HealthYear. Its methods through and of_month
 * then make statements from those values, cumulative or for a single month. The method chosen when
 * reading decides how the books are summed and which months are checked, so the statement should
 * match it.
 */
#include "tax/health/income.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/advance/owned_enterprises.h"
#include "tax/advance/share_runs.h"
#include "tax/health/months.h"
#include "tax/law/law.h"

namespace dorva {

namespace {

enum class Method { cumulative, monthly };

// A stretch of a month with one share.
struct MonthPart {
    BookColumns sums;
    Fraction share;

    Money revenue() const { return sums.revenue() + sums.fk_przych; }
    Money costs() const { return sums.costs() + sums.fk_koszt; }
};

// A month gives one part, or two when the share changes in it. If the share is the same on both
// sides of the day, the cumulative method joins the halves into one part, which spares
// result_through from ending a run; the monthly method keeps them apart.
std::vector<MonthPart> parts_of(const HealthEnterprise& enterprise, int month, Method method)
{
    const Share& share = enterprise.stock.ownership.in(month);
    std::vector<MonthPart> parts{{enterprise.sums.first[month], share.first}};
    if (share.changes() && share.second == share.first && method == Method::cumulative)
        parts.front().sums += enterprise.sums.second[month];
    else if (share.changes())
        parts.push_back({enterprise.sums.second[month], share.second});
    return parts;
}

EnterpriseResult result_through(const HealthEnterprise& enterprise, int last_month, bool without_losses)
{
    ShareRuns revenue, costs;
    for (int month = 1; month <= last_month; ++month) {
        const std::vector<MonthPart> parts = parts_of(enterprise, month, Method::cumulative);
        for (const MonthPart& part : parts) {
            revenue.add(part.revenue(), part.share);
            // Without losses, the costs of a part are capped at its revenue: 1000 of revenue with
            // 1400 of costs counts 1000, so the missing 400 does not lower the profit of other
            // months.
            costs.add(without_losses ? std::min(part.costs(), part.revenue()) : part.costs(), part.share);
        }
        // Both series end their run together after a month with two shares, so that later amounts
        // start a new one.
        if (parts.size() > 1) {
            revenue.end_run();
            costs.end_run();
        }
    }
    return {enterprise.label, revenue.total(), costs.total()};
}

EnterpriseResult result_of_month(const HealthEnterprise& enterprise, int month)
{
    EnterpriseResult result{enterprise.label};
    for (const MonthPart& part : parts_of(enterprise, month, Method::monthly)) {
        result.revenue += part_of(part.revenue(), part.share);
        result.costs += part_of(part.costs(), part.share);
    }
    // The stock difference is known only cumulatively, so the month's own part is what was added
    // since the month before: 500 after 300 gives 200. A missing earlier value counts as zero, and
    // with none to date the stock stays zero.
    if (const auto so_far = health_stock_difference(enterprise.stock, month))
        result.stock = *so_far - health_stock_difference(enterprise.stock, month - 1).value_or(zero_zl);
    return result;
}

// Adds the amounts of the sheet, and takes what has become negative as 0.
void complete(std::vector<EnterpriseResult>& results, Money own_revenue, Money own_costs, int year)
{
    // Without an enterprise nothing can carry the amounts of the sheet, and front() on an empty
    // vector would be undefined.
    if (results.empty())
        return;
    // The amounts are added before the limit at zero, so a negative one is first set against the
    // first enterprise.
    results.front().revenue += own_revenue;
    results.front().costs += own_costs;
    for (EnterpriseResult& result : results) {
        result.revenue = std::max(result.revenue, zero_zl);
        result.costs = std::max(result.costs, zero_zl);
        // Up to 2022 a negative stock difference counts as zero; from 2023 it stays and lowers the
        // costs.
        if (year <= 2022)
            result.stock = std::max(result.stock, zero_zl);
    }
}

bool has_shares(std::string_view taxpayer, int year)
{
    table::Wlasnosc shares;
    if (!open_tables({&shares}))
        return false;
    // Two searches tell apart a taxpayer who owns nothing at all and one without shares in this
    // year, as each case has its own message.
    if (!shares.by_taxpayer.seek(taxpayer))
        return refuse({"Wybrany podatnik nie figuruje na lis`cie"_t, "wl`as`cicieli x`adnego przedsie`biorstwa !"_t});
    return shares.by_taxpayer.seek(taxpayer, year) ||
           refuse({"Wybrany podatnik nie ma okres`lonych procento`w"_t, "udzial`o`w dla roku "_t + str(year, 4) + " !"});
}

bool accepts_sums(const HealthEnterprise& enterprise, int last_month, Method method)
{
    // The monthly method checks the income month alone, the cumulative one all months from
    // January, and both use the same parts as the results.
    for (int month = method == Method::monthly ? last_month : 1; month <= last_month; ++month)
        for (const MonthPart& part : parts_of(enterprise, month, method))
            if (!accepts_both_books(part.sums, month))
                return false;
    return true;
}

std::optional<HealthYear> read_year(std::string_view taxpayer, Period income, Method method)
{
    HealthYear read{income.year, stored_year(taxpayer, income.year), {taxpayer, income.year}, {}};
    // For years before first_health_year the enterprises are still listed, but their books are not
    // read and their sums stay as they were created.
    const bool counts_income = income.year >= first_health_year;
    table::Przeds firm;
    for (const Ownership& ownership : counted_ownerships(taxpayer, income.year)) {
        // An ownership whose enterprise is unknown is reported and left out, while the others are
        // still read.
        if (!firm.by_number.seek(ownership.przeds)) {
            message("Niepoprawny indeks. Wykonaj porza`dkowanie przedsie`biorstwa !"_t);
            continue;
        }
        if (firm.forma_ksg() != "0" && firm.forma_ksg() != "2") // it keeps a flat-rate register
            continue;
        HealthEnterprise enterprise{trim(firm.skrot()) + ", " + trim(firm.nazwa()) + " (" + trim(ownership.przeds) + ")",
                                    {},
                                    {std::string{taxpayer}, income.year, ownership, {}}};
        if (counts_income && counts_with_its_books(firm, taxpayer, income)) {
            const auto sum = method == Method::monthly ? sum_prz_mc : sum_prz_new;
            const auto sums = sum(ownership.przeds, income.year, taxpayer, BookUse::health_contribution, {});
            // Failing sums end the whole reading, since a statement without this enterprise would
            // show a wrong income.
            if (!sums)
                return {};
            // The sums must be in place before accepts_sums, which reads them through the
            // enterprise.
            enterprise.sums = *sums;
            if (!accepts_sums(enterprise, income.month, method))
                return {};
            if (keeps_book(firm))
                enterprise.stock.establishments = stock_takings(ownership.przeds, income.year);
        }
        read.enterprises.push_back(std::move(enterprise));
    }
    return read;
}

}

EnterpriseResult IncomeStatement::of_enterprises() const
{
    EnterpriseResult sum;
    for (const EnterpriseResult& enterprise : enterprises) {
        sum.revenue += enterprise.revenue;
        sum.costs += enterprise.costs;
        sum.stock += enterprise.stock;
    }
    return sum;
}

Money IncomeStatement::costs() const
{
    const EnterpriseResult sum = of_enterprises();
    // Negative social contributions count as zero, and a statement without a health deduction adds
    // nothing.
    return sum.costs + sum.stock + std::max(social, zero_zl) + (health ? health->deducted : zero_zl);
}

Money HealthYear::contribution_on(Money base) const
{
    // A base of 10 000 gives 490 under the linear tax and 900 under the scale.
    return round2(base * (linear() ? 0.049 : 0.09));
}

HealthDeduction HealthYear::health_through(int last_month) const
{
    Money paid;
    // Only months whose law sets a limit count as paid, and the limit of the last month caps their
    // sum: 9000 paid under a limit of 8000 deducts 8000.
    for (int month = 1; month <= last_month; ++month)
        if (law_of(year, month).health_limit > zero_zl)
            paid += sheet.row(month).ubezp_zdr();
    return {paid, std::min(paid, law_of(year, last_month).health_limit)};
}

IncomeStatement HealthYear::through(int month, Counting counting) const
{
    const SheetSums own = sheet.through(month);
    IncomeStatement statement{.social = own.zus()};
    for (const HealthEnterprise& enterprise : enterprises) {
        // Losses are left out only when the caller asks for the earlier period and the taxpayer
        // has chosen it in zdr_ujdoch.
        statement.enterprises.push_back(result_through(enterprise, month, counting.earlier && choices.zdr_ujdoch));
        if (counting.stock)
            statement.enterprises.back().stock = health_stock_difference(enterprise.stock, month).value_or(zero_zl);
    }
    complete(statement.enterprises, own.wsp_p1() + own.wsp_p2(), own.wsp_k_p1() + own.wsp_k_p2() + own.koszt_ind(), year);
    // The deduction is set only when something was paid and there is an enterprise, so an empty
    // one means that there is nothing to deduct.
    if (deducts_health() && !enterprises.empty())
        if (const HealthDeduction health = health_through(month); health.paid > zero_zl)
            statement.health = health;
    return statement;
}

IncomeStatement HealthYear::of_month(int month) const
{
    const table::PodatnS own = sheet.row(month);
    IncomeStatement statement{.social = own.zus()};
    for (const HealthEnterprise& enterprise : enterprises)
        statement.enterprises.push_back(result_of_month(enterprise, month));
    // The sheet's row gives percentages, so 1000 at 40 adds 400; koszt_ind is added whole.
    const Fraction first{own.wsp_pr1(), 100}, second{own.wsp_pr2(), 100};
    // Before first_health_year neither the sheet's amounts nor the limit at zero is applied.
    if (year >= first_health_year)
        complete(statement.enterprises, part_of(own.wsp_p1(), first) + part_of(own.wsp_p2(), second),
                 part_of(own.wsp_k_p1(), first) + part_of(own.wsp_k_p2(), second) + own.koszt_ind(), year);
    if (deducts_health()) {
        statement.health = health_through(month);
        // The month deducts only what it adds within the limit: under a limit of 10 000, payments
        // rising from 9800 to 10 500 leave 200. The paid amount stays the sum since January.
        statement.health->deducted -= health_through(month - 1).deducted;
    }
    return statement;
}

std::optional<HealthYear> skl_zdr_dz(std::string_view taxpayer, Period income)
{
    // The shares are checked first, so no sheet rows are made for a taxpayer without any. The
    // sheet is settled before read_year takes its values.
    if (!has_shares(taxpayer, income.year) || !settle_year(taxpayer, income.year, {.offers_retry = true}))
        return {};
    return read_year(taxpayer, income, Method::cumulative);
}

std::optional<HealthYear> skl_zdr_mc(std::string_view taxpayer, Period income)
{
    if (!has_shares(taxpayer, income.year))
        return {};
    // The outcome is not tested here, unlike in skl_zdr_dz; the search below decides whether the
    // row of the income month exists.
    settle_year(taxpayer, income.year);
    auto read = read_year(taxpayer, income, Method::monthly);
    // A failed reading returns at once, without the message about a missing month.
    if (!read || table::PodatnS{}.by_month.seek(taxpayer, income.year, income.month))
        return read;
    message({"Brak w parametrach podatnika rekordu z miesia`cem: "_t + str_zero(income.month, 2) +
                 " w roku: " + str(income.year, 4) + ".",
             "ZUS podatnika nie be`dzie uwzgle`dniony w obliczeniu"_t, "skl`adki zdrowotnej!"_t});
    return {};
}

}
