/*
 * Checks the health contribution that follows from revenue: its bands, its way onto the sheet, the
 * simplified method and the yearly settlement. The fixture selects the flat-rate program and opens
 * 2026. The tests write entries and payments to the books, queue the expected questions and
 * answers, and then call the computation, which works through that script. The contributions of
 * 2026 are 498.35, 830.58 and 1 495.04, in the proportion 60 : 100 : 180.
 */
#include "suite/settings/other_settings.h"
#include "tables/vizivor.h"
#include "tables/zaklad.h"
#include "tax/health/flat_rate.h"
#include "tax/health/flat_rate_revenue.h"
#include "tests/tax/health/health.h"

using namespace dorva;

namespace {

struct FlatRate : HealthBooks {
    FlatRate()
    {
        qenconfig = std::string{program::flat_rate};
        own(2026);
        choose(2026, {});
    }

    static void record(Date day, double amount, const std::function<void(table::Vizivor&)>& write = {},
                       std::string_view przeds = main_firm)
    {
        table::Vizivor entry{folder_of_enterprise(przeds)};
        Transaction change;
        ASSERT_TRUE(change.append(entry));
        entry.przeds = przeds;
        entry.zaklad = "0";
        entry.data_przch = day;
        // Spreads the months over the revenue columns: January goes to column 1, October to 0 and
        // December to 2, so a computation that skips a column gives a wrong sum.
        entry.przych[day.month() % 10] = round2(amount);
        // Runs after the defaults, so that a caller can replace them, and before the commit.
        if (write)
            write(entry);
        ASSERT_TRUE(change.commit());
    }
    static void deduct(Date day, double amount, FlagField table::Vizivor::*kind, std::string_view whose)
    {
        record(day, amount, [&](table::Vizivor& entry) {
            entry.status_poz = "o";
            entry.*kind = true;
            entry.wlasciciel = whose;
        });
    }
    Money january_on_the_sheet()
    {
        console.press({key::f2}).answer("Od przychod");
        // The question about the crossed threshold is expected just when January has revenue, so
        // the script has to match the books as they are now.
        if (przych_rycz(owner, {2026, 1})->so_far > zero_zl)
            sees("przekroczenie progu").answer("Tak");
        is_told("Miesia`c: 2026.01"_t).press({key::esc});
        par_podatn(taxpayer);
        return stored(2026, 1).ubezp_zdr();
    }
};

TEST(FlatRateBands, IncludeTheirUpperBound)
{
    // With 6 221.04 as the base, the middle band gives 9% of it, 559.89; the lower one takes 60%
    // of the base, the upper one 180%. One grosz above a limit is enough for the next band.
    for (const auto& [revenue, contribution] :
         {std::pair{0.0, 335.94}, {60'000, 335.94}, {60'000.01, 559.89}, {300'000, 559.89}, {300'000.01, 1'007.81}})
        EXPECT_EQ(flat_rate_contribution(round2(revenue), round2(6'221.04)), round2(contribution)) << revenue;
}

TEST_F(FlatRate, FollowsTheRevenueOnTheSheet)
{
    EXPECT_EQ(january_on_the_sheet(), round2(498.35));
    record({2026, 1, 9}, 100'000);
    EXPECT_EQ(january_on_the_sheet(), round2(830.58));
}

TEST_F(FlatRate, OffersToCatchUpWhenTheBandChanges)
{
    paid(2026, 1, 4, 498.35);
    record({2026, 5, 9}, 100'000);
    // Catching up charges five months at the new rate less the four paid: 4 152.90 - 1 993.40 = 2
    // 159.50. Declining leaves the plain 830.58 for May.
    for (const auto& [answer, amount] : {std::pair{"Tak", 5 * 830.58 - 4 * 498.35}, {"Nie", 830.58}}) {
        sees("2159.50").answer(answer);
        is_told("830.58");
        EXPECT_EQ(skl_zdr_ry(owner, {2026, 5}), round2(amount));
    }
}

TEST_F(FlatRate, SimplifiedTakesLastYearAndRepeatsJanuary)
{
    console.answer("Rezygnacja");
    EXPECT_FALSE(skl_zdr_ry(owner, {2026, 1}));
    console.answer("uproszczon");
    is_told("w roku 2025. Obliczenie");
    EXPECT_FALSE(skl_zdr_ry(owner, {2026, 1}));
    EXPECT_EQ(stored(2026, 1).ry_zdr_upr(), 0);

    own(2025);
    record({2025, 12, 31}, 400'000);
    console.answer("uproszczon");
    is_told("180% * ");
    EXPECT_EQ(skl_zdr_ry(owner, {2026, 1}), round2(1'495.04));
    // From here January's stored amount counts: March repeats 1 400, not the computed 1 495.04.
    paid(2026, 1, 1, 1'400);
    EXPECT_EQ(skl_zdr_ry(owner, {2026, 3}), round2(1'400));
}

TEST_F(FlatRate, RevenueIsSharedAndOwnContributionsAreNot)
{
    using V = table::Vizivor;
    change_share(2026, main_firm, 1, 2, {{1, 2}});
    // Half until the 14th, the whole from the 15th: the 100 and the 10 recorded in March count as
    // 50 and 10.
    change_share(2026, main_firm, 3, 3, {{1, 2}, 15, {1, 1}});
    record({2026, 1, 5}, 10'000);
    record({2026, 1, 5}, 77, [](V& entry) { entry.status_poz = "r"; });
    deduct({2026, 1, 6}, 1'000, &V::zus_wlas, "   2");
    deduct({2026, 1, 6}, 800, &V::zus_wlas, owner);
    deduct({2026, 2, 6}, 55, &V::zdr_wlas, "   2");
    deduct({2026, 2, 6}, 200, &V::zdr_wlas, owner);
    record({2026, 3, 14}, 100);
    record({2026, 3, 15}, 10);

    add_firm("   5");
    own(2026, "   5");
    table::Zaklad lettered{folder_of_enterprise("   5")};
    Transaction adding;
    ASSERT_TRUE(adding.append(lettered));
    lettered.przeds = "   5";
    lettered.zaklad = "A";
    ASSERT_TRUE(adding.commit());
    record(
        {2026, 2, 1}, 1, [](V& entry) { entry.zaklad = "A"; }, "   5");

    ryc_zdr_zdr = false;
    // Half of 10 000, less half of the 1 000 of the other owner and the full 800 of this one, plus
    // 1 from the second firm: 3 701. The entry with status "r" adds nothing.
    EXPECT_EQ(przych_rycz(owner, {2026, 3})->before, round2(3'701));
    ryc_zdr_zdr = true;
    // March adds 60, and the switch now takes off the owner's 200 in full: 3 761 - 200. The other
    // owner's 55 stays out.
    EXPECT_EQ(przych_rycz(owner, {2026, 3})->so_far, round2(3'561));
}

TEST_F(FlatRate, IsSettledByTheRevenueOfTheWholeYear)
{
    paid(2026, 1, 12, 498.35);
    record({2026, 12, 30}, 60'001);
    EXPECT_EQ(yearly(2026, true), "9966.96");
    // One zloty over the limit in December moves all twelve months to the middle band: 12 * 830.58
    // = 9 966.96, against 5 980.20 paid.
    EXPECT_TRUE(summary_has("Suma naleznych skladek w roku 9 966.96\nNadplata 0.00\nNiedoplata 3 986.76", "r.zdr"));

    // Without an average wage for the year there is no result, not a zero.
    own(2031);
    sees("gus_plac.tsv i uruchom dorva-setup");
    is_told("Nie znaleziono s`redniego wynagrodzenia"_t);
    EXPECT_FALSE(skl_zdr_roczna(owner, 2031, true));
}

}
