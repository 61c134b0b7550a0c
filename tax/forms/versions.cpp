#include "tax/forms/versions.h"

namespace dorva {

namespace pit5 {
namespace {

Money stock_value(const Filling& filling)
{
    return filling.figures.stock.value;
}

int stock_percent(const Filling& filling)
{
    return filling.figures.stock.percent;
}

Money stock_income(const Filling& filling)
{
    return filling.figures.stock.income;
}

Money fourth_business_loss(const Filling& filling)
{
    return total_of<&Filling::businesses, 3, 1>(filling).loss;
}

constexpr auto scale_overflows = overflows<4, 2>;
constexpr auto linear_overflows = overflows<4, 3>; // it lists no other sources

// clang-format off
constexpr Cell person[]{value<&Person::nazwisko>, value<&Person::imie1>, value<&Person::d_ur>};

constexpr Cell header[]{
    value<nip>, value<period>, value<tax_office>, group<person>,
    at(7), value<&Person::kraj>, value<&Person::wojewodz>, value<&Person::powiat>, value<&Person::gmina>, value<&Person::ulica>,
           value<&Person::nr_d>, value<&Person::nr_m>, value<&Person::miasto>, value<postal_code>, value<post_office>};

constexpr Cell decisions[]{value<&Row::c1997_84>, date_text<&Row::c1997_86>, value<&Row::c1997_87>, date_text<&Row::c1997_89>};

constexpr Cell limitation_to_payment[]{
    group<decisions>, zloty<&F::limitation>, zloty<&F::limitation_before>, zloty<&F::limitation_now>, zloty<&F::after_limitation>,
    zloty<&F::stock_tax>, zloty<&F::declared>};

// A business in a special economic zone.
constexpr Cell no_zone[]{repeated<6, no_text>, repeated<2, no_date>, no_tick, no_share, repeated<6, zero_pair>};

// PIT-5. Its versions differ only in the positions 41 to 56.
constexpr Cell deductions_15[]{
    pair<&F::exempt>, pair<&F::losses>, pair<&F::after_losses>, pair<&F::social>, pair<&F::general_deductions>,
    value<&Row::bud_wla_op>, pair<&F::housing_deductions>, value<&Row::inne_ro>, pair<&F::other_deductions>};

// The correction has taken the room of the housing amount, which is deducted all the same.
constexpr Cell deductions_16[]{
    pair<&F::correction>,
    pair<&F::exempt>, pair<&F::losses>, pair<&F::after_losses>, pair<&F::social>, pair<&F::general_deductions>,
    value<&Row::bud_wla_op>, value<&Row::inne_ro>, pair<&F::other_deductions>};

template <const auto& deductions> constexpr Cell pit5[]{
    group<header>,
    at(17),  source<&F::business>, source<&F::other_sources>, source<&F::total>,
    at(41),  group<deductions>,
    at(57),  pair<&F::investment_deductions>, zero_pair, pair<&F::after_deductions>, zero_pair,
    at(65),  zloty<&F::base>, pair<&F::tax>,
    at(68),  pair<&F::health_from_tax>, pair<&F::investment_relief>, pair<&F::apprentice_relief>,
    at(74),  value<&Row::ulgi_pr>, pair<&F::other_relief>, pair<&F::after_reliefs>,
    at(79),  zloty<&F::due_before>, zloty<&F::due>, zloty<&F::due_to_date>,
    at(82),  group<limitation_to_payment>, zloty<&F::interest>,
    at(93),  businesses<0, 4>,
    at(145), group<no_zone>, group<no_zone>,
    at(189), other_sources<0, 2>,
    at(211), flag<scale_overflows>, flag<reports_liquidation_stock>, zero, flag<reports_liquidation_stock>};
static_assert(positions(pit5<deductions_15>) == 214 && positions(pit5<deductions_16>) == 214);

// PIT-5L.
constexpr Cell linear_tax_to_payment[]{
    zloty<&F::base>, pair<&F::tax>, pair<&F::health_from_tax>, pair<&F::after_reliefs>,
    value<&F::due_before>, zloty<&F::due>, value<&F::due_to_date>, group<limitation_to_payment>, value<&F::interest>};

constexpr Cell linear_flags[]{flag<linear_overflows>, flag<reports_liquidation_stock>, flag<reports_liquidation_stock>};

constexpr Cell pit5l_2006[]{
    group<header>,
    at(17),  source<&F::total>, pair<&F::losses>, pair<&F::social>, pair<&F::after_deductions>, zero_pair,
    at(33),  group<linear_tax_to_payment>,
    at(54),  businesses<0, 4>,
    at(106), group<linear_flags>, unwritten(2)};
static_assert(positions(pit5l_2006) == 110);

// The flags have kept their positions, where the fourth block now ends; its loss follows at the end.
constexpr Cell pit5l_2020[]{
    group<header>,
    at(17),    source<&F::total>, pair<&F::correction>, pair<&F::losses>, pair<&F::social>, pair<&F::after_deductions>,
    at(33),    zero, unwritten(1), group<linear_tax_to_payment>,
    at(56),    businesses<0, 4>,
    from(106), group<linear_flags>, pair<&F::health_from_income>, pair<fourth_business_loss>};
static_assert(positions(pit5l_2020) == 112);

// PIT-5/A.
constexpr Cell attachment_header[]{value<nip>, value<first_day>, value<last_day>, group<person>};

// On the scale the businesses begin two positions later than the blank blocks.
constexpr Cell pit5a[]{
    group<attachment_header>,
    at(7),    repeated<6, no_business>,
    from(9),  present_blocks<&Filling::businesses, no_business, 4, 4>,
    from(85), source<total_of<&Filling::businesses, 4, 4>>,
    at(93),   other_sources<2, 6>,
    at(159),  source<total_of<&Filling::other_sources, 2, 6>>};

constexpr Cell pit5a_linear[]{
    group<attachment_header>,
    at(7),   businesses<4, 2>, repeated<4, no_business>,
    at(85),  source<total_of<&Filling::businesses, 4, 2>>,
    at(93),  repeated<6, no_other_source>,
    at(159), repeated<4, zero_pair>};
static_assert(positions(pit5a) == 166 && positions(pit5a_linear) == 166);

// PIT-5/X.
constexpr Cell pit5x[]{
    value<nip>, value<period>, group<person>,
    at(6), pair<stock_value>, value<stock_percent>, zloty<stock_income>, zloty<&F::stock_tax>};
static_assert(positions(pit5x) == 10);

constexpr int still = 9999;
constexpr bool scale = false, linear = true;

// Form 17, of 2022, has the positions of form 16 and is printed as that one.
constexpr FormVersion versions[]{
    {2006, 2019,  15, scale,  r2006_Przygotuj, figures_on_the_scale, pit5<deductions_15>, pit5a, pit5x, scale_overflows},
    {2020, 2021,  16, scale,  r2020_Przygotuj, figures_on_the_scale, pit5<deductions_16>, pit5a, pit5x, scale_overflows},
    {2022, still, 16, scale,  r2022_Przygotuj, figures_on_the_scale, pit5<deductions_16>, pit5a, pit5x, scale_overflows},
    {2006, 2019,  15, linear, r2006_Przygotuj, linear_figures,       pit5l_2006, pit5a_linear,   pit5x, linear_overflows},
    {2020, 2021,  16, linear, r2020_Przygotuj, linear_figures,       pit5l_2020, pit5a_linear,   pit5x, linear_overflows},
    {2022, still, 16, linear, r2022_Przygotuj, linear_figures,       pit5l_2020, pit5a_linear,   pit5x, linear_overflows},
};
// clang-format on

}
}

std::vector<const FormVersion*> form_versions(int year, bool linear)
{
    std::vector<const FormVersion*> found;
    for (const std::span<const FormVersion> table : {versions_before_2006(), std::span<const FormVersion>{pit5::versions}})
        for (const FormVersion& version : table)
            if (year >= version.first_year && year <= version.last_year &&
                version.linear == (linear && year >= first_linear_year))
                found.push_back(&version);
    return found;
}

}
