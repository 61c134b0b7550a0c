// The lists of cells of PIT-5 and PIT-5L from 2006, when advances became whole zloty.
#pragma once

#include "tax/forms/form_parts.h"

namespace dorva::pit5 {

inline Money fourth_business_loss(const Filling& filling)
{
    return total_of<&Filling::businesses, 3, 1>(filling).loss;
}

// clang-format off
inline constexpr Cell limitation_to_payment[]{
    group<decisions>, zloty<&F::limitation>, zloty<&F::limitation_before>, zloty<&F::limitation_now>, zloty<&F::after_limitation>,
    zloty<&F::stock_tax>, zloty<&F::declared>};

// PIT-5. Its versions differ only in the positions 41 to 56.
inline constexpr Cell deductions_15[]{
    pair<&F::exempt>, pair<&F::losses>, pair<&F::after_losses>, pair<&F::social>, pair<&F::general_deductions>,
    value<&Row::bud_wla_op>, pair<&F::housing_deductions>, value<&Row::inne_ro>, pair<&F::other_deductions>};

// The correction has taken the room of the housing amount, which is deducted all the same.
inline constexpr Cell deductions_16[]{
    pair<&F::correction>,
    pair<&F::exempt>, pair<&F::losses>, pair<&F::after_losses>, pair<&F::social>, pair<&F::general_deductions>,
    value<&Row::bud_wla_op>, value<&Row::inne_ro>, pair<&F::other_deductions>};

template <const auto& deductions> constexpr Cell pit5[]{
    group<header>,
    at(17),  group<sources>,
    at(41),  group<deductions>,
    at(57),  pair<&F::investment_deductions>, zero_pair, pair<&F::after_deductions>, zero_pair,
    at(65),  zloty<&F::base>, pair<&F::tax>,
    at(68),  pair<&F::health_from_tax>, pair<&F::investment_relief>, pair<&F::apprentice_relief>,
    at(74),  value<&Row::ulgi_pr>, pair<&F::other_relief>, pair<&F::after_reliefs>,
    at(79),  zloty<&F::due_before>, zloty<&F::due>, zloty<&F::due_to_date>,
    at(82),  group<limitation_to_payment>, zloty<&F::interest>,
    at(93),  businesses<0, 4>,
    at(145), two_empty_zones<6, 1>,
    at(189), other_sources<0, 2>,
    at(211), group<scale_flags>};
static_assert(positions(pit5<deductions_15>) == 214 && positions(pit5<deductions_16>) == 214);

// PIT-5L.
inline constexpr Cell linear_tax_to_payment[]{
    zloty<&F::base>, pair<&F::tax>, pair<&F::health_from_tax>, pair<&F::after_reliefs>,
    value<&F::due_before>, zloty<&F::due>, value<&F::due_to_date>, group<limitation_to_payment>, value<&F::interest>};

inline constexpr Cell pit5l_2006[]{
    group<header>,
    at(17),  source<&F::total>, pair<&F::losses>, pair<&F::social>, pair<&F::after_deductions>, zero_pair,
    at(33),  group<linear_tax_to_payment>,
    at(54),  businesses<0, 4>,
    at(106), group<linear_flags>, unwritten(2)};
static_assert(positions(pit5l_2006) == 110);

// The flags have kept their positions, although the fourth block of a business now reaches them; so its loss stands at the end.
inline constexpr Cell pit5l_2020[]{
    group<header>,
    at(17),    source<&F::total>, pair<&F::correction>, pair<&F::losses>, pair<&F::social>, pair<&F::after_deductions>,
    at(33),    zero, unwritten(1), group<linear_tax_to_payment>,
    at(56),    businesses<0, 4>,
    from(106), group<linear_flags>, pair<&F::health_from_income>, pair<fourth_business_loss>};
static_assert(positions(pit5l_2020) == 112);

// PIT-5/X.
inline constexpr Cell pit5x_2006[]{value<nip>, value<period>, group<person>, at(6), group<taxed_stock>, zloty<&F::stock_tax>};
static_assert(positions(pit5x_2006) == 10);
// clang-format on

}
