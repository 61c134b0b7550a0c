// The lists of cells of PIT-5 in its versions 10 to 14, and of the first PIT-5L.
#pragma once

#include "tax/forms/form_parts.h"

namespace dorva::pit5 {

// clang-format off
inline constexpr Cell advances[]{pair<&F::due_before>, pair<&F::due>, pair<&F::due_to_date>};
inline constexpr Cell amount_to_pay[]{pair<&F::stock_tax>, pair<&F::declared>, pair<&F::interest>};

// Versions 10 and 11.
inline constexpr Cell losses_to_tax_2001[]{
    // The zero pairs only hold places. The list fills 38 positions in both versions: 43 to 80 in
    // version 10, where the exempt income stands before it, and 41 to 78 in version 11.
    zero_pair, pair<&F::losses>, pair<&F::after_losses>, pair<&Row::zus>, pair<&F::general_deductions>,
    pair<&Row::bud_wyn_ub>, pair<&Row::bud_wyn_ro>, pair<&Row::bud_wla_ub>, pair<&Row::bud_wla_ro>,
    pair<&Row::c1997_55>, pair<&Row::c1997_56>, value<&Row::inne_ro>, pair<&Row::inne_w>,
    pair<&F::investment_deductions>, pair<&F::investment_premiums>, zero_pair, pair<&F::after_deductions>, zero_pair,
    zloty<&F::base>, pair<&F::tax>};

// Six positions of its own and two groups of three pairs make 18, so it runs from 87 to 104 in
// version 10 and from 85 to 102 in version 11.
inline constexpr Cell waiver_to_payment[]{
    value<&Row::c1997_84>, value<&Row::c1997_86>, pair<&Row::c1997_85>, pair<&F::after_reliefs>,
    group<advances>, group<amount_to_pay>};

// The health contribution and the two reliefs at 81 come straight from columns of the row; version
// 11 takes its three from the computed figures instead.
inline constexpr Cell pit5_10[]{
    group<header>,
    at(17),  group<sources>,
    at(41),  pair<&F::exempt>, group<losses_to_tax_2001>,
    at(81),  pair<&Row::ubezp_zdr>, pair<&Row::ulgi_i>, pair<&Row::ulgi_w>,
    at(87),  group<waiver_to_payment>,
    at(105), businesses<0, 2>,
    at(131), two_empty_zones<5, 1>,
    at(173), other_sources<0, 2>,
    at(195), flag<overflows<2, 2>>, flag<has_exempt_income>, repeated<2, flag<reports_liquidation_stock>>,
    at(199), value<signer_first_name>, value<signer_surname>, value<completion_date>};

// These 95 positions are 26 for two businesses, 44 for two zones, 22 for two other sources and 3
// flags. Versions 11, 12 and 13 share them, so a change of length moves the end of all three.
inline constexpr Cell sources_and_flags_2002[]{
    businesses<0, 2>, two_empty_zones<6, 1>, other_sources<0, 2>,
    flag<overflows<2, 2>>, repeated<2, flag<reports_liquidation_stock>>};

inline constexpr Cell pit5_11[]{
    group<header>,
    at(17),  group<sources>,
    at(41),  group<losses_to_tax_2001>,
    at(79),  pair<&F::health_from_tax>, pair<&F::investment_relief>, pair<&F::apprentice_relief>,
    at(85),  group<waiver_to_payment>,
    at(103), group<sources_and_flags_2002>,
    at(198), value<completion_date>};
static_assert(positions(pit5_10) == 201 && positions(pit5_11) == 198);

// Versions 12 to 14.
inline constexpr Cell first_deductions[]{
    pair<&F::exempt>, pair<&F::losses>, pair<&F::after_losses>, pair<&F::social>, pair<&F::general_deductions>};

// Both the scale and the linear form use this list, so a cell added here shifts what follows in
// pit5_13, pit5_14 and pit5l_2004. Its 24 positions are 6 for the advances, 4 for the decisions, 8
// for the limitation and 6 for the payment.
inline constexpr Cell advances_to_payment[]{
    group<advances>, group<decisions>,
    pair<&F::limitation>, pair<&F::limitation_before>, pair<&F::limitation_now>, pair<&F::after_limitation>,
    group<amount_to_pay>};

// It takes 44 positions, from 63 in version 13 but from 59 in version 14, which has dropped the
// pairs for earlier housing and for investment premiums.
inline constexpr Cell income_left_to_payment[]{
    zero_pair, pair<&F::after_deductions>, zero_pair, zloty<&F::base>, pair<&F::tax>,
    pair<&F::health_from_tax>, pair<&F::investment_relief>, pair<&F::apprentice_relief>,
    value<&Row::ulgi_pr>, pair<&F::other_relief>, pair<&F::after_reliefs>, group<advances_to_payment>};

inline constexpr Cell pit5_13[]{
    group<header>,
    at(17),  group<sources>,
    at(41),  group<first_deductions>,
    at(51),  pair<&F::earlier_housing>, value<&Row::bud_wla_op>, pair<&F::housing_deductions>,
    at(56),  value<&Row::inne_ro>, pair<&F::other_deductions>, pair<&F::investment_deductions>, pair<&F::investment_premiums>,
    at(63),  group<income_left_to_payment>,
    at(107), group<sources_and_flags_2002>};

// Version 12 is version 13 with a date at the end, so it has to be declared after pit5_13 and
// follows each change made there.
inline constexpr Cell pit5_12[]{group<pit5_13>, at(202), value<completion_date>};

inline constexpr Cell pit5_14[]{
    group<header>,
    at(17),  group<sources>,
    at(41),  group<first_deductions>,
    at(51),  value<&Row::bud_wla_op>, pair<&F::housing_deductions>,
    at(54),  value<&Row::inne_ro>, pair<&F::other_deductions>, pair<&F::investment_deductions>,
    at(59),  group<income_left_to_payment>,
    at(103), businesses<0, 4>,
    at(155), two_empty_zones<6, 1>,
    at(199), other_sources<0, 2>,
    at(221), group<scale_flags>};
static_assert(positions(pit5_12) == 202 && positions(pit5_13) == 201 && positions(pit5_14) == 224);

// Only the total of the sources is shown, and after_reliefs follows the health contribution
// directly, without the relief cells that the scale has between them.
inline constexpr Cell pit5l_2004[]{
    group<header>,
    at(17),  source<&F::total>, pair<&F::losses>, pair<&F::social>, pair<&F::after_deductions>, zero_pair,
    at(33),  zloty<&F::base>, pair<&F::tax>, pair<&F::health_from_tax>, pair<&F::after_reliefs>,
    at(40),  group<advances_to_payment>,
    at(64),  businesses<0, 4>,
    at(116), group<linear_flags>};

inline constexpr Cell pit5x_2001[]{value<nip>, value<period>, group<person>, at(6), group<taxed_stock>, pair<&F::stock_tax>};
static_assert(positions(pit5l_2004) == 118 && positions(pit5x_2001) == 11);
// clang-format on

}
