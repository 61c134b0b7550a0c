// The progressive scale of the personal income tax, and the tax that it gives.
//
//     if (const auto scale = required_scale(year, scale_period(year, month, quarterly)))
//         tax = tax_on(*scale, base, choices, month);
#pragma once

#include "platform/text/money.h"
#include "tax/taxpayers/taxpayer_year.h"

#include <optional>
#include <string_view>
#include <vector>

namespace dorva {

struct Band {
    Money from, to; // both inclusive
    Money fixed;    // the tax on `from`; in the first band minus the amount by which the tax-free income reduces the tax
    double rate;    // fraction of the income above `from`
};

struct Scale {
    int year = 0;
    std::vector<Band> bands; // ascending; the last one also takes whatever lies above it

    // A scale that nobody has entered, or whose last band still has the rate 0, counts as missing.
    bool is_usable() const { return !bands.empty() && bands.back().rate != 0; }
};

// The tax on the income from January to the end of `month`, rounded to grosze and never negative. The scale must have a band.
// Of the taxpayer's choices only those count that change the reductions: spread over the months, no tax-free amount, senior.
Money tax_on(const Scale& scale, Money base, const TaxpayerYear& choices = {}, int month = 12);
Money linear_tax_on(Money base); // 19 %, rounded to grosze and never negative
inline constexpr int first_linear_year = 2004;

// The rates were lowered in the middle of 2022: that year has a second scale.
inline constexpr int year_of_two_scales = 2022;
enum class ScalePeriod { first, second };
ScalePeriod scale_period(int year, int month = 12, bool quarterly = false);
std::string_view period_code(ScalePeriod period); // as the table DOCHODOW holds it

Scale stored_scale(int year, ScalePeriod period = ScalePeriod::first); // without bands when nobody has entered it
std::optional<Scale> required_scale(int year, ScalePeriod period);     // tells the user when it is missing

// The tax by the stored scale and the taxpayer's stored choices, linear or not; no taxpayer means the current one. It is 0, with
// a message, when the scale is missing.
Money Podatek(int year, Money base, std::string_view taxpayer = {}, int month = 12);

}
