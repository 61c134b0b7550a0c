/*
 * Computes a declaration from top to bottom: income of the sources, deductions, tax, reliefs, and
 * the settlement with the advances of earlier periods. In most of the forms a Left carries the
 * remaining amount from one deduction to the next, so their order decides which are cut when the
 * income runs out. The settlement comes after the tax, because it starts from what the reliefs
 * have left. Cut deductions may add a warning to the result, but they do not stop the computation.
 */
#include "tax/advance/figures.h"

#include "platform/text/number.h"
#include "tax/advance/deductions.h"

#include <algorithm>

namespace dorva {

namespace {

// Shared by the scale and the linear tax. The linear computation appends the amount to a copy, so
// this text stays the same for the next declaration.
const Lines business_losses_cut{"Straty z lat ubiegl`ych z tytul`u dz. gosp."_t, "zostal`y zmniejszone do wysokos`ci dochodu"_t,
                                "z tej dzial`alnos`ci!"_t};

Lines rental_losses_cut(const YearToDate& year)
{
    const bool spelt_out = year.period.year >= 2022 && year.order == DeductionOrder::losses_first;
    return {"Straty z lat ubiegl`ych z tytul`u najmu, podnajmu"_t,
            spelt_out ? "lub dzierx`awy oraz innych umo`w o podobnym charakterze"_t
                      : "lub dzierx`awy oraz innych umo`w o podbnym charakterze"_t,
            "zostal`y zmniejszone do wysokos`ci dochodu"_t, "z tej dzial`alnos`ci!"_t};
}

// Caps an amount without taking it from anything; the caller does that. A wish of 700 against a
// limit of 500 gives 500 and a warning, while one equal to the limit passes without.
Money within(Money limit, Money wanted, Figures& figures, const Lines& warning)
{
    if (wanted > limit)
        figures.warnings.push_back(warning);
    return std::min(wanted, limit);
}

// Losses are capped twice: first by the income of their own source, then by what is left of the
// whole income. The flood losses in r1998_34 belong to no source and meet the second limit alone.
void deduct_losses_and_contributions(const YearToDate& year, Left& income, Figures& f)
{
    const SheetSums& sheet = year.sheet;
    Money losses = within(f.business.income, sheet.straty(), f, business_losses_cut);
    losses += within(f.other_sources.income, sheet.straty1(), f, rental_losses_cut(year)) + sheet.r1998_34();

    // In this order the second cap is silent, as take simply stops at what is left. It is also the
    // order in which after_losses still contains the contributions.
    if (year.order == DeductionOrder::losses_first) {
        f.losses = income.take(losses);
        f.after_losses = income.amount;
        f.social = income.take(sheet.zus());
        return;
    }
    f.social = income.take(within(income.amount, sheet.zus(), f,
                                  {"Odejmowana wartos`c` skl`adki ZUS,"_t, "zostal`a zmniejszona do wysokos`ci dochodu,"_t,
                                   "pomniejszonego o docho`d zwolniony!"_t}));
    // Losses within their source can still be too high here. With a business income of 1000,
    // losses of 900, exempt income of 300 and contributions of 200, 500 is left, so the losses are
    // cut to 500 with this warning.
    f.losses = income.take(within(income.amount, losses, f,
                                  {"Suma strat z lat ubiegl`ych zostal`a zmniejszona"_t,
                                   "do wysokos`ci dochodo`w pomniejszonego,"_t, "o dokcho`d zwolniony!"_t}));
    f.after_losses = income.amount;
}

void deduct_linear_contributions_first(const SheetSums& sheet, Money losses, Left& income, Figures& f)
{
    // Needs f.total to be filled before the call. Without income nothing is taken and both figures
    // stay zero; the warning appears if there was something to deduct.
    if (f.total.income == zero_zl) {
        if (losses > zero_zl || sheet.zus() > zero_zl)
            f.warnings.push_back({"Wartos`ci w czes`ci D. deklaracji zostana` zmniejszone do 0"_t,
                                  "Zwia`zane jest to z brakiem dochodu za rozliczany okres !"_t});
        return;
    }
    f.social = income.take(sheet.zus());
    // This must be tested before the losses are taken, while income.amount still tells what the
    // contributions have left. An income of 1000 with contributions of 1000 warns as soon as there
    // is a loss.
    if (f.social < sheet.zus() || (income.amount == zero_zl && losses > zero_zl))
        f.warnings.push_back({"Wartos`ci w czes`ci D. deklaracji zostana` zmniejszone"_t,
                              "Zwia`zane jest to z nix`szym dochodem za rozliczany okres !"_t});
    f.losses = income.take(losses);
}

// Without an income the losses are shown whole. Those of the floods are deducted, but not shown.
void deduct_linear_losses_first(const SheetSums& sheet, Left& income, Figures& f)
{
    f.losses = sheet.straty();
    if (income.amount > zero_zl) {
        Lines warning = business_losses_cut;
        // The text quotes the income that limits the losses, so it is put together before take
        // lowers that amount.
        warning.push_back("Wyliczona kwota strat: " + trim(str(income.amount, 20, 2)));
        f.losses = income.take(within(income.amount, sheet.straty(), f, warning));
        income.take(sheet.r1998_34());
    }
    // The losses may have used up the income in the meantime. The contributions then stay at zero
    // and no warning is given for them.
    if (income.amount > zero_zl)
        f.social = income.take(within(income.amount, sheet.zus(), f,
                                      {"Skl`adki na ubezpieczenie spol`eczne"_t, "zostal`y zmniejszone do wysokos`ci dochodu"_t,
                                       "z tej dzial`alnos`ci!"_t}));
}

// From the tax after reliefs to the amount to pay.
void settle(const YearToDate& year, const AdvancesDue& before, Figures& f)
{
    f.due_before = before.advances;
    // A tax that has fallen since the last period makes nothing due: with 900 after reliefs and
    // 1000 due before, this period adds 0 and due_to_date stays 1000.
    f.due = year.law.rounded(std::max(f.after_reliefs - f.due_before, zero_zl));
    f.due_to_date = f.due_before + f.due;

    f.limitation = granted_limitation(year);
    f.limitation_before = before.limitation_used;
    // What remains of the granted limitation lowers this advance, but not below zero. With 500
    // granted, 400 used and 300 due, 100 is used now and 200 remains to pay.
    f.limitation_now = std::min(f.limitation - f.limitation_before, f.due);
    f.after_limitation = f.due - f.limitation_now;

    f.stock = liquidation_stock(year.row);
    f.stock_tax = year.law.rounded(f.stock.tax());
    f.declared = f.to_pay = f.after_limitation + f.stock_tax;

    // Month and length together find the period before the last: month 11 with a length of 1,
    // month 9 with a length of 3.
    const bool last_but_one = year.period.month + year.period.length() == 12;
    // The advance is added once more as it was before the limitation. With 300 due, 200 after the
    // limitation and no stock tax, to_pay becomes 500. If nothing is to be paid, nothing is added.
    if (last_but_one && year.december_with_november && f.to_pay > zero_zl)
        f.to_pay += f.due;
    // A quarterly form shows the sum with the added advance; a monthly one keeps the amount of its
    // own period in declared.
    if (year.period.quarterly)
        f.declared = f.to_pay;
    f.interest = year.row.r1998_192();
}

// The deductions with which every form on the scale begins from 2003. Returns the income that they leave.
Left deduct_up_to_housing(const YearToDate& year, Figures& f)
{
    f.correction = bad_debt_correction(year);
    const Money corrected = corrected_income(year, f.total);
    Left income{corrected};
    f.exempt = income.take(year.sheet.doch_zwoln());
    deduct_losses_and_contributions(year, income, f);
    // The deductions are worked out from the corrected income before exempt income and losses, but
    // taken from what those have left. The forms of 2001 and 2002 use the income after losses for
    // both.
    f.general_deductions = income.take(general_deductions(year, corrected));
    return income;
}

void tax_on_the_scale(const YearToDate& year, Money income, Money other_relief, Figures& f)
{
    const bool taxed = income > zero_zl;
    // The income can be negative here, since the middle-class relief is subtracted without a
    // floor. Such a base is kept as it is, unrounded, and bears no tax.
    f.base = taxed ? whole_zloty(income) : income;
    f.tax = taxed ? year.tax_on(f.base) : zero_zl;
    // The health contributions come first and the reliefs share the rest. A tax of 1000 with 700
    // for health leaves 300 for an investment relief of 400, and nothing for those after it.
    Left tax{f.tax};
    f.health_from_tax = tax.take(health_credit(year));
    f.investment_relief = tax.take(year.sheet.ulgi_i());
    f.apprentice_relief = tax.take(year.sheet.ulgi_w());
    f.other_relief = tax.take(other_relief);
    f.after_reliefs = tax.amount;
}

// The health contributions are the one thing that lowers the tax here; the investment, apprentice
// and other reliefs stay at zero.
void tax_linearly(const YearToDate& year, Money income, Figures& f)
{
    f.after_deductions = income;
    f.base = whole_zloty(income);
    f.tax = year.tax_on(f.base);
    f.health_from_tax = std::min(health_credit(year), f.tax);
    f.after_reliefs = f.tax - f.health_from_tax;
}

// These forms show the deductions as entered. All losses of earlier years stand in one column, and the last relief is the tax
// that a decision has waived.
Figures figures_2001_and_2002(const YearToDate& year, const AdvancesDue& before, Money exempt)
{
    Figures f = sources_of(year);
    f.exempt = exempt;
    f.losses = year.sheet.r1998_34();
    // The floor is applied to the result and not to the figures before it. A total of 1000 with
    // 800 exempt and losses of 500 leaves 0, while 800 and 500 remain in their fields.
    f.after_losses = std::max(f.total.income - f.exempt - f.losses, zero_zl);
    f.general_deductions = general_deductions(year, f.after_losses);
    f.investment_deductions = investment_deductions(year);
    f.investment_premiums = investment_premiums(year);
    f.after_deductions = std::max(f.after_losses - f.general_deductions - further_deductions(year), zero_zl);
    tax_on_the_scale(year, f.after_deductions, year.sheet.c1997_85(), f);
    settle(year, before, f);
    return f;
}

}

Figures sources_of(const YearToDate& year)
{
    // Starts from an empty Figures, so whatever a form does not compute stays empty in the result.
    Figures f{};
    f.business = year.business();
    f.other_sources = year.other_sources();
    f.total = f.business + f.other_sources;
    return f;
}

Figures figures_2001(const YearToDate& year, const AdvancesDue& before)
{
    return figures_2001_and_2002(year, before, year.sheet.doch_zwoln());
}

Figures figures_2002(const YearToDate& year, const AdvancesDue& before)
{
    return figures_2001_and_2002(year, before, zero_zl);
}

Figures figures_2003(const YearToDate& year, const AdvancesDue& before)
{
    Figures f = sources_of(year);
    Left income = deduct_up_to_housing(year, f);
    f.earlier_housing = income.take(earlier_housing_deductions(year));
    // housing_deductions includes the expenses of earlier years, so they come off here to avoid a
    // double deduction: 500 in all with 200 from earlier years gives 200 and 300.
    f.housing_deductions = income.take(housing_deductions(year) - earlier_housing_deductions(year));
    f.other_deductions = income.take(year.sheet.inne_w());
    f.investment_deductions = income.take(investment_deductions(year));
    f.investment_premiums = income.take(investment_premiums(year));
    f.after_deductions = income.amount;
    tax_on_the_scale(year, income.amount, year.sheet.ulgi(), f);
    settle(year, before, f);
    return f;
}

Figures figures_on_the_scale(const YearToDate& year, const AdvancesDue& before)
{
    Figures f = sources_of(year);
    Left income = deduct_up_to_housing(year, f);
    f.housing_deductions = income.take(housing_deductions(year));
    f.other_deductions = income.take(year.sheet.inne_w());
    f.investment_deductions = income.take(investment_deductions(year));
    // Kept before the middle-class relief, which therefore lowers the base but not this figure.
    f.after_deductions = income.amount;
    if (has_middle_class_relief(year)) {
        // The relief is looked up for the income with the contributions put back, both the
        // deducted and the booked ones. With 7000 left, 1000 deducted and 500 booked, it is that
        // for 8500, and it comes off the 7000.
        const Money with_contributions = income.amount + f.social + year.booked_social;
        income.amount -= middle_class_relief(with_contributions, with_contributions);
    }
    tax_on_the_scale(year, income.amount, year.sheet.ulgi(), f);
    settle(year, before, f);
    // Has to follow settle, which fills in the interest with its fraction.
    if (year.period.year >= 2006)
        f.interest = whole_zloty(f.interest);
    return f;
}

Figures linear_figures_2004(const YearToDate& year, const AdvancesDue& before)
{
    Figures f{};
    f.total = year.business();
    Left income{f.total.income};
    // The losses passed on are those in straty alone; the flood losses join them in
    // linear_figures.
    deduct_linear_contributions_first(year.sheet, year.sheet.straty(), income, f);
    tax_linearly(year, income.amount, f);
    settle(year, before, f);
    return f;
}

Figures linear_figures(const YearToDate& year, const AdvancesDue& before)
{
    const SheetSums& sheet = year.sheet;
    Figures f{};
    // koszt_ind and the booked health deduction enter as a source with costs and no revenue. They
    // lower the total itself, ahead of the correction and of the deductions.
    f.total = year.business()
                  .netted_with(year.other_sources())
                  .netted_with({.costs = sheet.koszt_ind() + booked_health_deduction(year)});
    f.correction = bad_debt_correction(year);

    Left income{corrected_income(year, f.total)};
    // With contributions first the flood losses are part of the losses shown; in the other order
    // they are passed through the sheet and taken apart.
    if (year.order == DeductionOrder::contributions_first)
        deduct_linear_contributions_first(sheet, sheet.straty() + sheet.r1998_34(), income, f);
    else
        deduct_linear_losses_first(sheet, income, f);
    f.health_from_income = sheet_health_deduction(year); // shown whole, also above the income
    income.take(f.health_from_income);
    tax_linearly(year, income.amount, f);
    settle(year, before, f);
    return f;
}

}
