/*
 * Checks the stored tax scales and the tax worked out from them for the choices a taxpayer has
 * made. The helper stores the choices for one taxpayer and year and then asks for the tax, so both
 * steps work on the same records. Other tests change or erase records directly to reach states
 * that the helper does not produce.
 */
#include "tax/law/scale.h"

#include "tables/dochodow.h"
#include "tables/podatn_s.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct TaxScale : testing::Test, Installation {
    static double tax(int year, double base, const TaxpayerYear& choices = {}, int month = 12)
    {
        EXPECT_TRUE(_ustaw_pod("   7", year, choices));
        return Podatek(year, round2(base), "   7", month);
    }
};

TEST_F(TaxScale, OfEverySuppliedYearIsContiguousAndWithoutJumps)
{
    const auto check = [](const Scale& scale) {
        SCOPED_TRACE(scale.year);
        ASSERT_FALSE(scale.bands.empty());
        EXPECT_EQ(scale.bands.front().from, zero_zl);
        EXPECT_EQ(scale.bands.back().to, round2(999'999'999.99));
        for (std::size_t i = 1; i < scale.bands.size(); ++i) {
            const Money end = scale.bands[i - 1].to, beginning = scale.bands[i].from;
            EXPECT_EQ(beginning - end, round2(0.01));
            // In these years the reduction belongs to the first band alone, so the tax jumps by it
            // at the border. In 2018 it goes from 14 839.02 at 85 528 to 15 395.04 one grosz
            // higher, by 556.02.
            const bool loses_free_amount = scale.year >= 2017 && scale.year <= 2021;
            EXPECT_EQ(tax_on(scale, beginning) - tax_on(scale, end), loses_free_amount ? -scale.bands[0].fixed : zero_zl);
        }
    };
    for (int year = 1996; year <= 2026; ++year)
        check(stored_scale(year));
    check(stored_scale(2022, ScalePeriod::second));
    EXPECT_EQ(table::Dochodow{}.count(), 77u);
}

TEST_F(TaxScale, GivesTheTax)
{
    const TaxpayerYear spread{.odl_kw_wol = true}, senior{.prac_sen = true}, quarterly{TaxForm::quarterly},
        linear{TaxForm::linear};
    // A spread reduction grows by 300 a month in 2026: 30 000 in March gives 3 600 - 900 = 2 700.
    // A senior's first 85 528 are exempt but still fill the band: 34 472 x 12 % + 30 000 x 32 % -
    // 3 600 = 10 136.64. In 2022 the second scale starts with June for monthly and with April for
    // quarterly advances or a spread reduction.
    const struct {
        int year;
        double base;
        TaxpayerYear choices;
        int month;
        double tax;
    } cases[]{
        {2026, -500, {}, 12, 0},
        {2026, 30'000, {}, 12, 0},
        {2026, 120'000, {}, 1, 10'800},
        {2026, 150'000, {}, 12, 20'400},
        {2026, 2'000'000'000, {}, 12, 639'972'400},
        {2018, 85'528, {}, 12, 14'839.02},
        {2018, 85'528.01, {}, 12, 15'395.04},
        {2026, 30'000, spread, 3, 2'700},
        {2026, 150'000, spread, 3, 23'100},
        {2026, 150'000, spread, 12, 20'400},
        {2026, 30'000, {.odl_kw_wol = true, .pod_bez_kw = true}, 3, 3'600},
        {2026, 150'000, senior, 3, 10'136.64},
        {2026, 150'000, {.odl_kw_wol = true, .pod_bez_kw = true, .prac_sen = true}, 3, 13'736.64},
        {2021, 30'000, spread, 3, 4'574.88}, // no options yet
        {2022, 100'000, {}, 5, 11'900},
        {2022, 100'000, senior, 6, 8'400},
        {2022, 100'000, quarterly, 3, 11'900},
        {2022, 100'000, quarterly, 4, 8'400},
        {2022, 150'000, spread, 4, 28'300},
        {2030, 1'000.05, linear, 12, 190.01}, // needs no scale
        {2026, -1'000, linear, 12, 0},
        {2003, 10'000, linear, 12, 1'369.92},
    };
    for (const auto& each : cases)
        EXPECT_EQ(tax(each.year, each.base, each.choices, each.month), each.tax) << each.year << ' ' << each.base;
    EXPECT_EQ(Podatek(2022, round2(100'000)), round2(8'400)) << "without a month the year is whole";
}

TEST_F(TaxScale, LeavesASeniorHisSpreadReliefInEveryBand)
{
    const TaxpayerYear both{.odl_kw_wol = true, .prac_sen = true};
    // In June half of both reliefs counts: 14 400 - 1 800 - 10 263.36 / 2 = 7 468.32, where 10
    // 263.36 is 12 % of 85 528. By December nothing of the spreading is left.
    EXPECT_EQ(tax(2026, 120'000, both, 6), 7'468.32);
    EXPECT_EQ(tax(2026, 120'000.01, both, 6), 7'468.32);
    EXPECT_EQ(tax(2026, 150'000, both, 12), tax(2026, 150'000, {.prac_sen = true}));
}

TEST_F(TaxScale, SpreadsTheReductionOfASimplifiedFormThatHasTheOptionStored)
{
    EXPECT_EQ(tax(2026, 100'000, {.form = TaxForm::simplified}, 6), 8'400);
    table::PodatnS january;
    // The option set in January's record also governs June: 12 000 less six times 300 is 10 200,
    // where the full 3 600 gave 8 400.
    ASSERT_TRUE(january.by_month.seek("   7", 2026, 1) && change_record(january, [&] { january.odl_kw_wol = 1; }));
    EXPECT_EQ(Podatek(2026, round2(100'000), "   7", 6), round2(10'200));
}

TEST_F(TaxScale, TellsWhichOneIsMissing)
{
    console.press({key::enter});
    EXPECT_EQ(tax(2027, 100'000), 0);
    EXPECT_EQ(console.messages().back(), "Brak okres`lonej tabeli podatku dochodowego na rok 2027 !"_t);

    table::Dochodow band;
    // Erases the second scale of 2022 band by band until the search finds none; the first one
    // stays, so June has to report the missing part.
    while (band.by_period_and_upper_bound.seek(2022, "   II")) {
        Transaction change;
        ASSERT_TRUE(change.lock(band));
        change.erase(band);
        ASSERT_TRUE(change.commit());
    }
    console.look([&] { EXPECT_TRUE(console.shows("stawki w roku 2022 !")); }).press({key::enter});
    EXPECT_EQ(tax(2022, 100'000, {}, 6), 0);
    EXPECT_TRUE(console.finished());
}

}
