// Runs of cells that the forms of many years have in common.
#pragma once

#include "tax/forms/cells.h"

namespace dorva::pit5 {

// clang-format off
inline constexpr Cell person[]{value<&Person::nazwisko>, value<&Person::imie1>, value<&Person::d_ur>};

// The address, in two runs: from 1999 the county stands between them.
inline constexpr Cell region[]{value<&Person::kraj>, value<&Person::wojewodz>};
inline constexpr Cell place[]{
    value<&Person::gmina>, value<&Person::ulica>, value<&Person::nr_d>, value<&Person::nr_m>, value<&Person::miasto>,
    value<postal_code>, value<post_office>};

inline constexpr Cell header[]{
    value<nip>, value<period>, value<tax_office>, group<person>, at(7), group<region>, value<&Person::powiat>, group<place>};

inline constexpr Cell sources[]{source<&F::business>, source<&F::other_sources>, source<&F::total>};

// By which the tax office has limited the advances.
inline constexpr Cell decisions[]{
    value<&Row::c1997_84>, date_text<&Row::c1997_86>, value<&Row::c1997_87>, date_text<&Row::c1997_89>};

inline constexpr Cell taxed_stock[]{pair<stock_value>, value<stock_percent>, zloty<stock_income>};

// A business in a special economic zone. The program knows none.
template <int texts, int ticks> constexpr Cell empty_zone[]{
    repeated<texts, no_text>, repeated<2, no_date>, repeated<ticks, no_tick>, no_share, repeated<6, zero_pair>};
template <int texts, int ticks> constexpr Cell two_empty_zones = repeated<2, group<empty_zone<texts, ticks>>>;

// The attachments of the forms that have room for four businesses. The linear form lists no other sources.
inline constexpr auto scale_overflows = overflows<4, 2>;
inline constexpr auto linear_overflows = overflows<4, 3>;
inline constexpr Cell scale_flags[]{flag<scale_overflows>, flag<reports_liquidation_stock>, zero, flag<reports_liquidation_stock>};
inline constexpr Cell linear_flags[]{flag<linear_overflows>, flag<reports_liquidation_stock>, flag<reports_liquidation_stock>};

// PIT-5/A from 2001.
inline constexpr Cell attachment_header[]{value<nip>, value<first_day>, value<last_day>, group<person>};

// On the scale it lists four businesses. From 2005 they begin two positions later than the blank blocks.
template <int on_the_form, int first_position> constexpr Cell pit5a_scale[]{
    group<attachment_header>,
    at(7),                repeated<6, no_business>,
    from(first_position), present_blocks<&Filling::businesses, no_business, on_the_form, 4>,
    from(85),             source<total_of<&Filling::businesses, on_the_form, 4>>,
    at(93),               other_sources<2, 6>,
    at(159),              source<total_of<&Filling::other_sources, 2, 6>>};
inline constexpr Cells pit5a_2001 = pit5a_scale<2, 7>, pit5a_2005 = pit5a_scale<4, 9>;

inline constexpr Cell pit5a_linear[]{
    group<attachment_header>,
    at(7),   businesses<4, 2>, repeated<4, no_business>,
    at(85),  source<total_of<&Filling::businesses, 4, 2>>,
    at(93),  repeated<6, no_other_source>,
    at(159), repeated<4, zero_pair>};
static_assert(positions(pit5a_2001) == 166 && positions(pit5a_2005) == 166 && positions(pit5a_linear) == 166);
// clang-format on

}
