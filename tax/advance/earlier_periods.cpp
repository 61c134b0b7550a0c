/*
 * Repeats the advance computation for the periods before the declared one, handing the result of
 * each to the next, so they must run in calendar order from an empty start. The functions of 2001
 * and 2003 share a shortened computation that yields nothing but the two running totals. From 2006
 * the declaration's own computation runs and two of its totals are kept.
 */
#include "tax/advance/earlier_periods.h"

#include "tax/advance/deductions.h"
#include "tax/advance/figures.h"

namespace dorva {

namespace {

// The losses of earlier years, each within the income of its source, and those of the floods.
Money losses(const YearToDate& year)
{
    // Under the linear tax the other sources are left out of the income, so their losses are left
    // out too.
    const Money of_rental = year.linear() ? zero_zl : std::min(year.sheet.straty1(), year.other_sources().income);
    return std::min(year.sheet.straty(), year.business().income) + of_rental + year.sheet.r1998_34();
}

// From 2001 to 2005 the limit of the donations depends on what the exempt income and the losses leave.
AdvancesDue after_losses(const YearToDate& year, AdvancesDue before, Money losses, Money credits)
{
    const Money of_other_sources = year.linear() ? zero_zl : year.other_sources().income;
    const Money income = std::max(year.business().income + of_other_sources - year.sheet.doch_zwoln() - losses, zero_zl);
    const Money left = income - (year.linear() ? zero_zl : general_deductions(year, income)) - further_deductions(year);
    // A period whose deductions use up the income makes nothing due and leaves both totals as they
    // were.
    if (left <= zero_zl)
        return before;
    // The tax counts from January, so the earlier advances come off it. With 1000 after credits
    // and 700 before, 300 is due; with 600 after credits nothing is, and the total stays at 700.
    const Money due = std::max(year.law.rounded(year.tax_on(whole_zloty(left)) - credits) - before.advances, zero_zl);
    // The limitation is used up to what was granted: with 500 granted, 400 used and 300 due, the
    // total becomes 500, not 700.
    return {before.advances + due, std::min(granted_limitation(year), before.limitation_used + due)};
}

}

AdvancesDue r2001_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    const SheetSums& sheet = year.sheet;
    return after_losses(year, before, sheet.r1998_34(), health_credit(year) + sheet.ulgi_i() + sheet.ulgi_w() + sheet.c1997_85());
}

AdvancesDue r2003_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    return after_losses(year, before, losses(year), health_credit(year) + (year.linear() ? zero_zl : tax_reliefs(year)));
}

AdvancesDue r2006_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    const Figures declared = (year.linear() ? linear_figures : figures_on_the_scale)(year, before);
    return {declared.due_to_date, declared.limitation_before + declared.limitation_now};
}

AdvancesDue r2020_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    return r2006_Przygotuj(year, before);
}

AdvancesDue r2022_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    return r2006_Przygotuj(year, before);
}

AdvancesDue due_before(const TaxYear& year, AdvancePeriod period, EarlierPeriod& add_period)
{
    AdvancesDue due;
    // Stops short of the declared period. With a length of 1 and month 4 it runs for 1, 2 and 3;
    // with a length of 3 and month 9, for 3 and 6. The first period of a year gets an empty
    // result.
    for (int month = period.length(); month < period.month; month += period.length())
        due = add_period(year.through({period.year, month, period.quarterly}), due);
    return due;
}

}
