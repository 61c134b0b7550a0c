/*
 * Computes the monthly advance from sums since January: income less exempt income and one sum of
 * deductions, the tax on whole zloty, the reliefs, and then the settlement with what was due and
 * paid. The forms from 1997 share one path up to the tax and differ in their extra deductions and
 * in how they reach the advance. For the months before, the functions at the end return just the
 * tax due so far. From 1997 these follow rules of their own, so their amounts may differ from
 * those of a declaration.
 */
#include "tax/advance/figures_to_2000.h"

#include "platform/text/number.h"
#include "tax/advance/deductions.h"

namespace dorva {

namespace {

// An excess is dropped and not carried on: 300 less 500 is 0.
Money left_of(Money amount, Money deducted)
{
    return std::max(amount - deducted, zero_zl);
}

Money tax_less(const YearToDate& year, Money tax, Money credits)
{
    return year.law.rounded(left_of(tax, credits));
}

// The last step of all these forms. The tax on the liquidation stock is given where it is not a part of `due`.
void settle(const YearToDate& year, const AdvancesDue& before, Money due, Money stock_tax, Figures& f)
{
    f.due_before = before.advances;
    // The advance may be negative here, and due_to_date then falls below the total of the earlier
    // months.
    f.due = due;
    f.due_to_date = f.due_before + f.due;
    // The sheet sums include the declared month, so its own row is taken off to leave what was
    // paid before.
    f.paid_before = year.sheet.zal_d() - year.row.zal_d();
    // With 1000 due before, 300 now and 900 paid, 400 is declared. With nothing due now and 1200
    // paid, the result is a surplus of -200, and to_pay becomes 0.
    f.declared = f.due_to_date + stock_tax - f.paid_before;
    const bool with_december = year.period.month == 11 && year.december_with_november && f.due > zero_zl;
    f.to_pay = std::max(f.declared + (with_december ? f.due : zero_zl), zero_zl);
}

// Needs f.total. The sum of deductions is stored uncut even where it exceeds the income, and
// figures_1996 relies on that to see whether there is anything to tax.
void deduct(const SheetSums& sheet, Money deductions, Figures& f)
{
    f.after_exempt = left_of(f.total.income, sheet.doch_zwoln());
    f.all_deductions = deductions;
    f.after_deductions = left_of(f.after_exempt, f.all_deductions);
    f.base = whole_zloty(f.after_deductions);
}

Figures base_and_reliefs_1996(const YearToDate& year)
{
    const SheetSums& s = year.sheet;
    Figures f = sources_of(year);
    f.own_work = IncomeSource::of(s.osobis(), s.k_osobis());
    f.foreign_pay = IncomeSource::of(s.wyn_zagr(), s.k_wyn_zagr());
    // emer_zagr stands as revenue and as income alike, since it has no costs. It has no figure of
    // its own and shows up in the total alone.
    f.total = f.total + f.own_work + f.foreign_pay + IncomeSource{.revenue = s.emer_zagr(), .income = s.emer_zagr()};

    const Money personal = s.darowizna() + s.zus() + s.ksztal() + s.szkola() + s.rehab() + s.akcje();
    const Money housing = s.nie_u_m() + s.zakup_gr() + s.mieszk() + s.remont() + s.budynki();
    const Money other = s.inwest() + s.inwest1() + s.inne_w() + s.inne_w1() + s.inne_w2();
    // Here the losses of both kinds come off the whole income, without the limit by source that
    // applies from 1997.
    deduct(s, s.straty() + s.straty1() + personal + housing + other, f);
    f.all_reliefs = s.zwoln() + tax_reliefs(year);
    return f;
}

// The deductions that all forms from 1997 to 2000 have, but for the losses. Donations have no limit.
Money deductions_1997(const SheetSums& s)
{
    const Money general = s.c1997_42() + s.zus() + s.c1997_44() + s.c1997_45() + s.c1997_46() + s.rehab() + s.c1997_48() +
                          s.c1997_49() + s.darowizna() + s.inne_w();
    // c1997_54 is missing from this sum because the forms that have it pass it as an extra
    // deduction; adding it here would deduct it twice.
    const Money housing = s.c1997_53() + s.c1997_55() + s.c1997_56();
    const Money investment = s.c1997_57() + s.c1997_58() + s.c1997_59() + s.c1997_60() + s.c1997_62() + s.c1997_63() +
                             s.c1997_64() + s.c1997_65() + s.c1997_67();
    return general + housing + investment;
}

// The deductions that only some of them have.
Money housing_loans(const SheetSums& sheet)
{
    return sheet.c1997_54();
}

Money flood_losses(const SheetSums& sheet)
{
    return sheet.r1998_34();
}

Money extras_of_form_7(const SheetSums& sheet)
{
    return housing_loans(sheet) + flood_losses(sheet) + sheet.r1998_51();
}

// This sum lowers the tax, while all_reliefs holds tax_reliefs alone. A change in one of them does
// not reach the other.
Money reliefs_and_waivers(const YearToDate& year)
{
    return tax_reliefs(year) + year.sheet.c1997_85() + year.sheet.c1997_88();
}

// From 1997 a declaration deducts the losses of earlier years only from the income of their own source.
Figures taxed(const YearToDate& year, Money extra_deductions)
{
    Figures f = sources_of(year);
    // With a business income of 400 and losses of 500, 400 is deducted; the other 100 does not
    // reach the income of the other sources.
    f.business_losses = std::min(year.sheet.straty(), f.business.income);
    f.rental_losses = std::min(year.sheet.straty1(), f.other_sources.income);
    deduct(year.sheet, f.business_losses + f.rental_losses + deductions_1997(year.sheet) + extra_deductions, f);
    f.tax = f.base > zero_zl ? year.tax_on(f.base) : zero_zl;
    f.all_reliefs = tax_reliefs(year);
    f.stock = liquidation_stock(year.row);
    f.stock_tax = f.stock.tax();
    return f;
}

Figures forms_5_and_7(const YearToDate& year, const AdvancesDue& before, Money extra_deductions)
{
    Figures f = taxed(year, extra_deductions);
    f.after_reliefs = tax_less(year, f.tax, reliefs_and_waivers(year));
    // No floor here: if the tax has fallen below the earlier advances, the difference is a
    // negative advance. The stock tax is passed apart, so it counts in the amount declared but not
    // in due.
    settle(year, before, f.after_reliefs - before.advances, f.stock_tax, f);
    return f;
}

// The health contributions of the earlier months lower the tax, that of the month itself lowers its advance.
Figures forms_8(const YearToDate& year, const AdvancesDue& before, Money extra_deductions)
{
    Figures f = taxed(year, extra_deductions);
    // With contributions of 500, of which 100 are this month's, a tax of 1000 falls by 400 to 600.
    // Reliefs of 50 leave 550, earlier advances of 300 leave 250, and the month's own 100 leaves
    // 150 due. The floor at each step keeps this advance from going below zero.
    f.health_from_tax = year.sheet.ubezp_zdr() - year.row.ubezp_zdr();
    f.after_health = left_of(f.tax, f.health_from_tax);
    f.after_reliefs = left_of(f.after_health, reliefs_and_waivers(year));
    f.due_without_health = left_of(f.after_reliefs, before.advances);
    settle(year, before, tax_less(year, f.due_without_health, year.row.ubezp_zdr()), f.stock_tax, f);
    return f;
}

// The tax of an earlier month deducts the losses whole, and the exempt income whole or not at all.
Money earlier_tax(const YearToDate& year, Money extra_deductions)
{
    const SheetSums& sheet = year.sheet;
    Money income = (year.business() + year.other_sources()).income;
    // With an income of 1000, exempt income of 1200 is not deducted at all, and the tax is
    // computed on the 1000 less the deductions.
    if (income >= sheet.doch_zwoln())
        income -= sheet.doch_zwoln();
    income -= sheet.straty() + sheet.straty1() + deductions_1997(sheet) + extra_deductions;
    // The tax on the liquidation stock does not depend on the income, so it stays due when the
    // deductions leave nothing.
    if (income <= zero_zl)
        return sheet.liquidation_tax;
    return tax_less(year, year.tax_on(whole_zloty(income)), reliefs_and_waivers(year) + health_credit(year)) +
           sheet.liquidation_tax;
}

}

Figures figures_1996(const YearToDate& year, const AdvancesDue& before)
{
    Figures f = base_and_reliefs_1996(year);
    // Deductions above the income bear no tax. The base is already zero then and would not tell
    // this from an exact match, so the two amounts are compared.
    f.tax = f.after_exempt >= f.all_deductions ? year.tax_on(f.base) : zero_zl;
    f.after_reliefs = tax_less(year, f.tax, f.all_reliefs);

    // This form shows only the whole percent, but computes with its fraction too.
    const Money value = year.row.remanent();
    const double percent = year.row.wsk_proc();
    // A value of 1000 at 12.5 percent is shown with 12 percent, but gives 125 and not 120. A
    // negative result counts as zero.
    f.stock = {value, static_cast<int>(whole(percent)), std::max(whole_zloty(value * percent / 100), zero_zl)};
    f.stock_tax = f.stock.tax();
    // due already includes the stock tax, so zero is passed for it; passing it again would count
    // it twice in declared.
    settle(year, before, f.after_reliefs + f.stock_tax - before.advances, zero_zl, f);
    return f;
}

Figures figures_of_form_4(const YearToDate& year, const AdvancesDue& before)
{
    Figures f = taxed(year, housing_loans(year.sheet));
    f.after_reliefs = tax_less(year, f.tax, reliefs_and_waivers(year));
    // As in figures_1996, the stock tax is a part of due here and must not be passed a second
    // time.
    settle(year, before, f.after_reliefs + f.stock_tax - before.advances, zero_zl, f);
    return f;
}

Figures figures_of_form_5(const YearToDate& year, const AdvancesDue& before)
{
    return forms_5_and_7(year, before, housing_loans(year.sheet));
}

Figures figures_of_form_7(const YearToDate& year, const AdvancesDue& before)
{
    return forms_5_and_7(year, before, extras_of_form_7(year.sheet));
}

Figures figures_of_form_8(const YearToDate& year, const AdvancesDue& before)
{
    return forms_8(year, before, housing_loans(year.sheet) + flood_losses(year.sheet));
}

Figures figures_of_new_form_8(const YearToDate& year, const AdvancesDue& before)
{
    return forms_8(year, before, flood_losses(year.sheet));
}

AdvancesDue r1996_Przygotuj(const YearToDate& year, AdvancesDue)
{
    const Figures f = base_and_reliefs_1996(year);
    // The second total stays at zero, as no limitation is used in these years.
    return {tax_less(year, year.tax_on(f.base), f.all_reliefs)};
}

AdvancesDue r1997_Przygotuj(const YearToDate& year, AdvancesDue)
{
    return {earlier_tax(year, housing_loans(year.sheet))};
}

AdvancesDue r1998_Przygotuj(const YearToDate& year, AdvancesDue before)
{
    const Money tax = earlier_tax(year, extras_of_form_7(year.sheet));
    // With 900 due before and a tax of 800 now, 900 stands from 1999 on, but 800 in the year
    // before.
    return {year.period.year >= 1999 ? std::max(tax, before.advances) : tax};
}

}
