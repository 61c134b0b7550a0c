/*
 * Works out the single deductions and corrections from the sums of a YearToDate, which is only
 * read. The year's law and the taxpayer's choices switch steps off, and such a step gives zero, so
 * callers can add the results without asking. The income from corrected_income() is what
 * general_deductions() expects, and the health deduction of the sheet depends on that of the
 * books.
 */
#include "tax/advance/deductions.h"

namespace dorva {

namespace {

Money donations(const YearToDate& year, Money income)
{
    const SheetSums& sheet = year.sheet;
    if (year.order == DeductionOrder::contributions_first) // they are not deducted from the exempt income
        income = std::max(income - sheet.zus(), std::min(sheet.doch_zwoln(), income));
    return suma_darow(sheet.darowizna(), sheet.darow_10(), income, year.period.year);
}

Money research_deduction(const YearToDate& year)
{
    Money sum;
    for (const EnterpriseIncome& enterprise : year.enterprises)
        sum += enterprise.research_deduction;
    // The sum is dropped in a year whose law has no such relief.
    return year.law.research_relief ? sum : zero_zl;
}

}

Money bad_debt_correction(const YearToDate& year)
{
    return year.law.bad_debts ? year.sheet.kor_nzap() - year.sheet.kor_zap() : zero_zl;
}

Money corrected_income(const YearToDate& year, const IncomeSource& total)
{
    const Money correction = bad_debt_correction(year);
    // With no income, a loss of 300 and a correction of 500, 200 is left as income. A correction
    // of -500 on an income of 400 gives zero.
    if (correction > zero_zl)
        return total.income + std::max(correction - total.loss, zero_zl);
    return std::max(total.income + correction, zero_zl);
}

Money general_deductions(const YearToDate& year, Money income)
{
    const SheetSums& sheet = year.sheet;
    const Money memberships = sheet.c1997_44(), refunds = sheet.c1997_45() + sheet.c1997_46(), mining_fee = sheet.c1997_48();
    return memberships + refunds + sheet.rehab() + mining_fee + donations(year, income) + sheet.koszt_ind() +
           research_deduction(year);
}

Money housing_deductions(const YearToDate& year)
{
    return earlier_housing_deductions(year) + year.sheet.bud_wyn_ro() + year.sheet.bud_wla_ro();
}

Money investment_deductions(const YearToDate& year)
{
    return year.sheet.c1997_59() + year.sheet.c1997_60();
}

Money investment_premiums(const YearToDate& year)
{
    return year.sheet.c1997_57() + year.sheet.c1997_58();
}

Money earlier_housing_deductions(const YearToDate& year)
{
    const SheetSums& sheet = year.sheet;
    return sheet.bud_wyn_ub() + sheet.bud_wla_ub() + sheet.c1997_55() + sheet.c1997_56();
}

Money further_deductions(const YearToDate& year)
{
    return year.sheet.zus() + housing_deductions(year) + year.sheet.inne_w() + investment_deductions(year) +
           investment_premiums(year);
}

Money booked_health_deduction(const YearToDate& year)
{
    if (!year.law.booked_health_is_cost)
        return zero_zl;
    // A limit of zero means no limit here, whereas it leaves the sheet nothing to deduct.
    return year.law.health_limit == zero_zl ? year.booked_health : std::min(year.booked_health, year.law.health_limit);
}

Money sheet_health_deduction(const YearToDate& year)
{
    // With a limit of 10000 and 7000 used by the books, 3000 is left, so 4000 on the sheet gives
    // 3000. If booked contributions are no cost, the sheet has the whole limit.
    const Money left_by_books = std::max(year.law.health_limit - booked_health_deduction(year), zero_zl);
    return year.choices.zdr_w_kosz ? std::min(year.sheet.ubezp_zdr(), left_by_books) : zero_zl;
}

Money health_credit(const YearToDate& year)
{
    return year.law.health_lowers_tax ? year.sheet.ubezp_zdr() : zero_zl;
}

Money tax_reliefs(const YearToDate& year)
{
    return year.sheet.ulgi_i() + year.sheet.ulgi_w() + year.sheet.ulgi();
}

Money granted_limitation(const YearToDate& year)
{
    return year.period.year >= 2003 ? year.sheet.c1997_85() + year.sheet.c1997_88() : zero_zl;
}

bool has_middle_class_relief(const YearToDate& year)
{
    return year.law.middle_class_relief && year.choices.ulga_kl_sr;
}

}
