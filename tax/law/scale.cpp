/*
 * Computes a year's income tax from bands kept in a table. Podatek ties the parts together: a
 * linear taxpayer gets the single percentage at once, without a stored scale; for others the month
 * selects the scale, required_scale loads it, and tax_on applies the band and the reductions.
 * stored_scale reads the records by upper bound, and the search for a band depends on that order.
 */
#include "tax/law/scale.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/dochodow.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr double linear_rate = 0.19;
constexpr Money senior_reduction = Money::from_grosze(10'263'36); // 12 % of the exempt 85 528

const Band& band_of(const Scale& scale, Money base)
{
    const auto found = std::ranges::find_if(scale.bands, [&](const Band& band) { return base <= band.to; });
    return found != scale.bands.end() ? *found : scale.bands.back();
}

}

Money tax_on(const Scale& scale, Money base, const TaxpayerYear& choices, int month)
{
    // The fixed amount of every band is already lowered by the tax-free amount's share.
    const Money free_amount_reduction = -scale.bands.front().fixed;
    const Band& band = band_of(scale, base);
    // The share is added back so that the reduction can be spread or waived below. With a share of
    // 3 600 and a band from 120 000.01, fixed 10 800 at 32 %, a base of 150 000 gives 10 800 + 3
    // 600 + 9 600 = 24 000, and 20 400 after the reduction.
    const double unreduced = band.fixed + free_amount_reduction + (base - band.from) * band.rate;

    Money reduction = choices.pod_bez_kw ? zero_zl : free_amount_reduction;
    if (choices.prac_sen && scale.year != year_of_two_scales)
        reduction += senior_reduction;
    // With odl_kw_wol a reduction of 3 600 counts as 300 a month, so 900 in March; otherwise all
    // twelve parts count at once.
    const int months = choices.odl_kw_wol && !choices.pod_bez_kw ? month : 12;
    return std::max(round2(unreduced - reduction / 12.0 * months), zero_zl);
}

Money linear_tax_on(Money base)
{
    return std::max(round2(base * linear_rate), zero_zl);
}

ScalePeriod scale_period(int year, int month, bool quarterly)
{
    // Monthly payers meet the second scale from June, quarterly ones from the second quarter.
    const int last_month_of_first = quarterly ? 3 : 5;
    return year == year_of_two_scales && month > last_month_of_first ? ScalePeriod::second : ScalePeriod::first;
}

std::string_view period_code(ScalePeriod period)
{
    return period == ScalePeriod::second ? "   II" : "     ";
}

Scale stored_scale(int year, ScalePeriod period)
{
    Scale scale{year, {}};
    table::Dochodow band;
    for (Range bands = band.by_period_and_upper_bound.range(year, period_code(period)); bands.next();)
        scale.bands.push_back({band.poczatek(), band.koniec(), band.stala_1(), band.stala_2()});
    return scale;
}

std::optional<Scale> required_scale(int year, ScalePeriod period)
{
    Scale scale = stored_scale(year, period);
    if (scale.is_usable())
        return scale;
    if (period == ScalePeriod::second && stored_scale(year).is_usable())
        message({"Brak okres`lonej tabeli podatku dochodowego dla drugiej"_t, "stawki w roku " + str(year, 4) + " !"});
    else
        message("Brak okres`lonej tabeli podatku dochodowego na rok "_t + str(year, 4) + " !");
    return {};
}

Money Podatek(int year, Money base, std::string_view taxpayer, int month)
{
    const std::string number = taxpayer.empty() ? p_pdtnk() : std::string{taxpayer};
    ScaleOptions options;
    // Before first_linear_year czy_liniowy is not called, and the options keep their defaults.
    if (year >= first_linear_year && czy_liniowy(number, year, &options))
        return linear_tax_on(base);
    const TaxpayerYear choices{.form = jaki_podat(number, year),
                               .odl_kw_wol = options.odl_kw_wol,
                               .pod_bez_kw = options.pod_bez_kw,
                               .prac_sen = options.prac_sen};
    const auto scale = required_scale(year, scale_period(year, month, is_quarterly(choices.form)));
    return scale ? tax_on(*scale, base, choices, month) : zero_zl;
}

}
