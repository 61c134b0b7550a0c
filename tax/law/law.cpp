/*
 * Answers what the tax law of a given month prescribes. The rows of one table, ascending by their
 * first month, carry the figures and switches; law_of picks the row in force and Law::rounded
 * applies its unit. The limits on donations and the relief of early 2022 are formulas, computed by
 * functions that do not consult the table.
 */
#include "tax/law/law.h"

#include "platform/text/number.h"

#include <ranges>

namespace dorva {

namespace {

constexpr bool yes = true, no = false;

constexpr Money grosze(std::int64_t amount)
{
    return Money::from_grosze(amount);
}

// clang-format off
constexpr Law laws[]{
    // from     unit  health   research  bad    booked  middle  health             health
    //                off tax            debts  health  class   limit              minimum
    {{   0, 1}, 0.1,  no,      no,       no,    no,     no,     zero_zl,           zero_zl},
    {{1999, 1}, 0.1,  yes,     no,       no,    no,     no,     zero_zl,           zero_zl},
    {{2006, 1}, 1,    yes,     no,       no,    no,     no,     zero_zl,           zero_zl},
    {{2016, 1}, 1,    yes,     yes,      no,    no,     no,     zero_zl,           zero_zl},
    {{2020, 1}, 1,    yes,     yes,      yes,   yes,    no,     zero_zl,           zero_zl},
    {{2022, 1}, 1,    no,      yes,      yes,   yes,    yes,    zero_zl,           grosze(270'90)},
    {{2022, 6}, 1,    no,      yes,      yes,   yes,    no,     grosze( 8'700'00), grosze(270'90)},
    {{2023, 1}, 1,    no,      yes,      yes,   yes,    no,     grosze(10'200'00), grosze(314'10)},
    {{2024, 1}, 1,    no,      yes,      yes,   yes,    no,     grosze(11'600'00), grosze(381'78)},
    {{2025, 1}, 1,    no,      yes,      yes,   yes,    no,     grosze(12'900'00), grosze(314'96)},
    {{2026, 1}, 1,    no,      yes,      yes,   yes,    no,     grosze(14'100'00), grosze(432'54)},
};
// clang-format on

}

Money Law::rounded(Money tax) const
{
    return round2(round_to_unit(tax, tax_unit));
}

const Law& law_of(int year, int month)
{
    // Searched from the newest row back, so the first one that has begun is the law in force: May
    // 2022 finds the row of 2022/1, June that of 2022/6. The rows must stay ascending.
    for (const Law& law : laws | std::views::reverse)
        if (law.from <= Period{year, month})
            return law;
    return laws[0];
}

Money whole_zloty(double amount)
{
    return round2(round_to(amount, 0));
}

Money suma_darow(Money first_group, Money second_group, Money income, int year)
{
    const Money second = std::min(second_group, round2(income * (year >= 2012 ? 0.06 : 0.1)));
    const Money limit = round2(income * 0.15);
    // From 2012, an income of 100 000 with groups of 12 000 and 8 000 gives 12 000 + 6 000, cut to
    // the common limit of 15 000.
    return std::min((year >= 2012 ? first_group : std::min(first_group, limit)) + second, limit);
}

Money middle_class_relief(Money income, Money upper_band_income)
{
    constexpr Money lowest = grosze(68'412'00), middle = grosze(102'588'00), highest = grosze(133'692'00);
    // At the lower bound the relief is still small: (68 412 * 0.0668 - 4566) / 0.17 = 23.07.
    if (income >= lowest && income <= middle)
        return round2((income * 0.0668 - 4566) / 0.17);
    if (upper_band_income > middle && upper_band_income <= highest)
        return round2((income * -0.0735 + 9829) / 0.17);
    return zero_zl;
}

}
