/*
 * Works out one month's contribution under the scale or the linear tax. The entry point shifts the
 * sheet row back to its income month, reads the figures, and lets one of two functions print the
 * statement and return the base: the month's own income, or its growth since January. The rate's
 * result is raised to the minimum, co-owned amounts are added and the total is offered. The steps
 * append to one shared HealthSummary, so the order of the calls is the order of the printed text.
 */
#include "tax/health/monthly.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "tables/podatnik.h"
#include "tax/health/months.h"
#include "tax/health/summary.h"
#include "tax/law/law.h"
#include "tax/taxpayers/options_form.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

// January 2022 has no income month under the new rules; the cumulative method gives it fixed amounts.
constexpr Period first_contribution{first_health_year, 1};
// The last quote stands before the grosze: 6'221'04 is 6221.04 zl.
constexpr Money first_base = Money::from_grosze(6'221'04), first_amount = Money::from_grosze(419'92);

std::string month_and_year(Period month)
{
    return trim(month_name(month.month)) + ' ' + str(month.year, 4);
}

// Read from the row of the income month, two months before the row being filled. A missing row
// gives a message and two zeros, so the calculation goes on without the co-ownerships.
CoOwnedContributions skl_wsp(std::string_view taxpayer, Period income)
{
    if (table::PodatnS row; row.by_month.seek(taxpayer, income.year, income.month))
        return {row.wsp_zdr_1(), row.wsp_zdr_2()};
    message({"Brak danych podatnika w miesia`cu: "_t + str(income.month, 2) + " roku: " + str(income.year, 10),
             "Skl`adka zdrowotna za wspo`l`wl`asnos`c`"_t, "nie be`dzie wyliczona!"_t});
    return {};
}

void write_head(HealthSummary& summary, Period contribution, bool linear)
{
    summary.centred("Skl`adka zdrowotna"_t).line().taxpayer();
    summary.padded("Miesia`c rozliczany: "_t + month_and_year(contribution) + "r.").tax_form(linear).line();
}

void write_period(HealthSummary& summary, Text title, Period last)
{
    // January alone is named once; for March the heading runs from January to March.
    const std::string from = last.month == 1 ? "" : trim(month_name(1)) + " - ";
    summary.line().line(title).line('(' + from + month_and_year(last) + ')').line();
}

Money income_of_month(HealthSummary& summary, const HealthYear& read, int month)
{
    const IncomeStatement statement = read.of_month(month);
    summary.line().line("Zestawienie do obliczenia dochodu za miesia`c"_t);
    summary.line('(' + month_and_year({read.year, month}) + ')').line();
    summary.statement(statement, false).income(statement.income());
    return statement.income();
}

Money income_through(HealthSummary& summary, const HealthYear& read, int month, bool earlier)
{
    const IncomeStatement statement = read.through(month, {.stock = read.choices.zdr_rozn_m, .earlier = earlier});
    summary.statement(statement, true).income(statement.income()).line().rule();
    return statement.income();
}

// The income from January to the latest month at whose end it was positive before the social contributions; without such a
// month, to the last one. It is counted as the current income is, or a part of it would be charged twice.
Money latest_positive_income(HealthSummary& summary, const HealthYear& read, int last_month)
{
    const auto through = [&](int month) { return read.through(month, {.stock = read.choices.zdr_rozn_m, .earlier = true}); };
    // The statement comes by value, so clearing its social contributions touches only the copy
    // under test; the statement printed below keeps them.
    const auto is_positive = [](IncomeStatement statement) {
        statement.social = zero_zl;
        return statement.income() > zero_zl;
    };
    int month = last_month;
    // Steps back from the last month: if May and April fail the test and March passes, the income
    // to the end of March is used.
    while (month > 0 && !is_positive(through(month)))
        --month;
    if (month == 0)
        month = last_month;

    const IncomeStatement statement = through(month);
    const EnterpriseResult sum = statement.of_enterprises();
    const Money health = statement.health ? statement.health->deducted : zero_zl;
    summary.enterprise(1, {"miesia`c "_t + trim(month_name(month)), sum.revenue, sum.costs + health, sum.stock}, true);
    summary.social(statement.social).sums(sum.revenue, statement.costs()).income(statement.income()).line().rule();
    return statement.income();
}

// By how much the income since January has grown in the month.
Money growth_of_income(HealthSummary& summary, const HealthYear& read, int month)
{
    if (month != 12) // January's contribution is shown without them
        summary.column_heads();
    write_period(summary, "Zestawienie do obliczenia dochodu narastaja`co od pocza`tku roku"_t, {read.year, month});
    const Money so_far = income_through(summary, read, month, false);
    // January has no earlier period to subtract, and the floor of zero below is not applied to it.
    if (month == 1)
        return so_far;

    write_period(summary, "Zestawienie do obliczenia dochodu za poprzednie okresy"_t, {read.year, month - 1});
    // Stays zero when there is neither the choice nor an enterprise; the whole income then counts
    // as growth.
    Money before;
    if (read.choices.tylkoddod)
        before = latest_positive_income(summary, read, month - 1);
    else if (!read.enterprises.empty())
        before = income_through(summary, read, month - 1, true);
    // An income of 50 000 to June and 42 000 to May gives a base of 8000; a fall gives zero, not a
    // negative base.
    return std::max(so_far - before, zero_zl);
}

Money offered(HealthSummary& summary, Money contribution)
{
    summary.rule().offer("Wyliczona skl`adka zdrowotna: "_t, contribution);
    return contribution;
}

}

std::optional<Money> skl_zdr(const table::Podatnik& taxpayer, Period row)
{
    const HealthMonths months = HealthMonths::of_row(row);
    const bool monthly = health_is_monthly();
    // Row January 2022 stands for December 2021 and ends here with zero. Under the cumulative
    // method row February 2022 takes the fixed amounts below, and row March 2022 is the first to
    // rest on income.
    if (months.contribution < first_contribution)
        return zero_zl;
    HealthSummary summary{all_names(taxpayer)};
    if (months.contribution == first_contribution && !monthly) {
        write_head(summary, months.contribution, false);
        return offered(summary, summary.rule().contribution(first_base, first_amount, {}, 0));
    }

    const std::string number = taxpayer.podatnik();
    const CoOwnedContributions co_owned = skl_wsp(number, months.income);
    const auto read = (monthly ? skl_zdr_mc : skl_zdr_dz)(number, months.income);
    if (!read)
        return {};
    write_head(summary, months.contribution, read->linear());
    const Money base = (monthly ? income_of_month : growth_of_income)(summary, *read, months.income.month);
    // The law's threshold of income needs no test: below it the rate gives less than the minimum.
    const Money own = std::max(read->contribution_on(base), law_of(read->year).health_minimum);
    // Must come before the offer, which puts the remark into the text and beside the question.
    summary.name_borrowed_law(read->year);
    return offered(summary, summary.contribution(base, own, co_owned, read->enterprises.size()));
}

}
