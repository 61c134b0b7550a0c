/*
 * Reads a taxpayer's year once and cuts from it the state at the end of a chosen period. The
 * constructor of TaxYear loads the sheet, the choices and both scales. through() then adds up the
 * books from January and puts them, with the scale that applies, into a YearToDate, whose methods
 * work from that copy.
 */
#include "tax/advance/tax_year.h"

#include "suite/settings/ledger_settings.h"

namespace dorva {

namespace {

bool is_taxed_linearly(TaxForm form, int year)
{
    return year >= first_linear_year && is_linear(form);
}

// The forms before 2006 leave no choice.
DeductionOrder order_of_deductions(std::string_view taxpayer, int year)
{
    return year >= 2006 ? kolodl_jaki(taxpayer, year) : DeductionOrder::losses_first;
}

bool needs_second_scale(AdvancePeriod period)
{
    return scale_period(period.year, period.month, period.quarterly) == ScalePeriod::second;
}

}

IncomeSource IncomeSource::of(Money revenue, Money costs)
{
    // Revenue 100 and costs 130 give income 0 and loss 30; at most one of the two is above 0.
    return {revenue, costs, std::max(revenue - costs, zero_zl), std::max(costs - revenue, zero_zl)};
}

IncomeSource IncomeSource::operator+(const IncomeSource& other) const
{
    // Incomes and losses add up apart: 100 less 60 and 50 less 80 make income 40 and loss 30,
    // where netted_with() would give income 10 and no loss.
    return {revenue + other.revenue, costs + other.costs, income + other.income, loss + other.loss};
}

bool YearToDate::linear() const
{
    return is_taxed_linearly(choices.form, period.year);
}

Money YearToDate::tax_on(Money base) const
{
    if (linear())
        return linear_tax_on(base);
    return scale.is_usable() ? dorva::tax_on(scale, base, choices, period.month) : zero_zl;
}

IncomeSource YearToDate::business() const
{
    Money revenue = sheet.wolne_zaw(), costs = sheet.k_wolne_za();
    for (const EnterpriseIncome& enterprise : enterprises) {
        revenue += enterprise.revenue;
        costs += enterprise.costs;
    }
    // Netted only after summing, so the loss of one enterprise lowers the income of another.
    return IncomeSource::of(revenue, costs);
}

IncomeSource YearToDate::other_sources() const
{
    return IncomeSource::of(sheet.najem() + sheet.wsp_p1() + sheet.wsp_p2(),
                            sheet.k_najem() + sheet.wsp_k_p1() + sheet.wsp_k_p2());
}

TaxYear::TaxYear(std::string_view taxpayer, int year, std::vector<OwnedEnterprise> enterprises)
    : taxpayer{taxpayer}, year{year}, enterprises{std::move(enterprises)}, sheet{taxpayer, year},
      choices{stored_year(taxpayer, year)}, order{order_of_deductions(taxpayer, year)}, december_with_november{kkk_xi_xii()},
      first_scale{stored_scale(year)}, second_scale{stored_scale(year, ScalePeriod::second)}
{
}

YearToDate TaxYear::through(AdvancePeriod period) const
{
    std::vector<EnterpriseIncome> incomes;
    Money social, health;
    for (const OwnedEnterprise& enterprise : enterprises) {
        incomes.push_back(enterprise.through(period.month));
        social += enterprise.sums.social.through(period.month);
        health += enterprise.sums.health.through(period.month);
    }
    // For the second quarter the sheet holds the sums of January to June, the row June alone.
    return {.taxpayer = taxpayer,
            .period = period,
            .law = law_of(year, period.month),
            .scale = needs_second_scale(period) ? second_scale : first_scale,
            .choices = choices,
            .order = order,
            .december_with_november = december_with_november,
            .enterprises = std::move(incomes),
            .booked_social = social,
            .booked_health = health,
            .sheet = sheet.through(period.month),
            .row = sheet.row(period.month)};
}

bool has_scales(std::string_view taxpayer, AdvancePeriod period)
{
    // Linear tax ends the check before a scale is looked up. The first scale is required even when
    // the period uses the second, for the earlier periods.
    return is_taxed_linearly(jaki_podat(taxpayer, period.year), period.year) ||
           (required_scale(period.year, ScalePeriod::first) &&
            (!needs_second_scale(period) || required_scale(period.year, ScalePeriod::second)));
}

}
