#include "tax/advance/earlier_periods.h"

#include "platform/text/number.h"
#include "tax/advance/deductions.h"

namespace dorva {

namespace {

Money tax_reliefs(const SheetSums& sheet)
{
    return sheet.ulgi_i() + sheet.ulgi_w() + sheet.ulgi();
}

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
    const Money deductions = sheet.zus() + general_deductions(year, income) + housing_deductions(year) + sheet.inne_w() +
                             investment_deductions(year) + sheet.c1997_57() + sheet.c1997_58();

    Money left = std::max(income - sheet.doch_zwoln() - losses(year), zero_zl) - deductions;
    if (left > zero_zl) {
        if (has_middle_class_relief(year))
            left -= middle_class_relief(left + sheet.zus() + year.booked_social, left + sheet.zus());
        return with_tax_due(year, before, left, health_credit(year) + tax_reliefs(sheet));
    }
    const Money of_other_sources = year.other_sources().income - deductions;
    if (taxes_other_sources_alone && of_other_sources > zero_zl)
        return with_tax_due(year, before, of_other_sources, sheet.ubezp_zdr() + tax_reliefs(sheet));
    return before;
}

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
    const Money due = std::max(round2(round_to_unit(tax, year.law.tax_unit)) - before.advances, zero_zl);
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
