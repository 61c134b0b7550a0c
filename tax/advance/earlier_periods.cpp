#include "tax/advance/earlier_periods.h"

#include "tax/advance/deductions.h"

namespace dorva {

namespace {

// The losses of earlier years, each within the income of its source, and those of the floods.
Money losses(const YearToDate& year)
{
    const Money of_rental = year.linear() ? zero_zl : std::min(year.sheet.straty1(), year.other_sources().income);
    return std::min(year.sheet.straty(), year.business().income) + of_rental + year.sheet.r1998_34();
}

// From 2020 a linear taxpayer has one source, in which losses and incomes meet.
Money linear_income(const YearToDate& year)
{
    const IncomeSource total = year.business().netted_with(year.other_sources()).netted_with({.costs = year.sheet.koszt_ind()});
    return corrected_income(year, total) - losses(year) - year.sheet.zus();
}

AdvancesDue on_the_scale(const YearToDate& year, AdvancesDue before, bool taxes_other_sources_alone)
{
    const SheetSums& sheet = year.sheet;
    const Money income = corrected_income(year, year.business() + year.other_sources());
    const Money deductions = general_deductions(year, income) + further_deductions(year);

    Money left = std::max(income - sheet.doch_zwoln() - losses(year), zero_zl) - deductions;
    if (left > zero_zl) {
        if (has_middle_class_relief(year))
            left -= middle_class_relief(left + sheet.zus() + year.booked_social, left + sheet.zus());
        return with_tax_due(year, before, left, health_credit(year) + tax_reliefs(year));
    }
    const Money of_other_sources = year.other_sources().income - deductions;
    if (taxes_other_sources_alone && of_other_sources > zero_zl)
        return with_tax_due(year, before, of_other_sources, sheet.ubezp_zdr() + tax_reliefs(year));
    return before;
}

// From 2001 to 2005 the limit of the donations depends on what the exempt income and the losses leave.
AdvancesDue after_losses(const YearToDate& year, AdvancesDue before, Money losses, Money credits)
{
    const Money of_other_sources = year.linear() ? zero_zl : year.other_sources().income;
    const Money income = std::max(year.business().income + of_other_sources - year.sheet.doch_zwoln() - losses, zero_zl);
    const Money left = income - (year.linear() ? zero_zl : general_deductions(year, income)) - further_deductions(year);
    return left > zero_zl ? with_tax_due(year, before, left, credits) : before;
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
    if (!year.linear())
        return on_the_scale(year, before, false);
    const Money income =
        (year.business() + year.other_sources()).income - year.sheet.koszt_ind() - losses(year) - year.sheet.zus();
    return income > zero_zl ? with_tax_due(year, before, income, health_credit(year)) : before;
}

AdvancesDue r2020_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    return year.linear() ? with_tax_due(year, before, linear_income(year), health_credit(year))
                         : on_the_scale(year, before, true);
}

AdvancesDue r2022_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    if (!year.linear())
        return on_the_scale(year, before, true);
    return with_tax_due(year, before, linear_income(year) - sheet_health_deduction(year) - booked_health_deduction(year),
                        zero_zl);
}

AdvancesDue with_tax_due(const YearToDate& year, AdvancesDue before, Money income, Money credits)
{
    const Money tax = year.tax_on(whole_zloty(std::max(income, zero_zl))) - credits;
    const Money due = std::max(year.law.rounded(tax) - before.advances, zero_zl);
    return {before.advances + due, std::min(granted_limitation(year), before.limitation_used + due)};
}

AdvancesDue due_before(const TaxYear& year, AdvancePeriod period, EarlierPeriod& add_period)
{
    AdvancesDue due;
    for (int month = period.length(); month < period.month; month += period.length())
        due = add_period(year.through({period.year, month, period.quarterly}), due);
    return due;
}

}
