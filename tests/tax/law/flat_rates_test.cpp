/*
 * Checks the flat-rate percentages of a year, the sums of a document by rate, and the order of
 * rates that the user edits and saves. The order lives in program state shared by the editor and
 * the lookup functions, and in a file for the establishment and year. Tests queue keys for the
 * editor first and then run it, after which they read the order back from memory or reload it from
 * the file.
 */
#include "tax/law/flat_rates.h"

#include "tables/pozycje.h"
#include "tax/law/rate_order.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct FlatRate : testing::Test, Installation {
    FlatRate()
    {
        _brv_vizivor = true;
        p_vizivor = true;
        ini_rykol();
    }
    // The percentages are global and a test may have loaded others or cleared them, so the next
    // test gets the starting ones back.
    ~FlatRate() override { ry_staw = starting_flat_rates; }

    // Goes to the top first, so that the row number equals the rate number wherever the cursor was
    // left; rate 0 is the top row.
    ScriptedConsole& on_rate(int rate, int key)
    {
        console.press({key::ctrl_page_up});
        for (int row = 0; row < rate; ++row)
            console.press({key::down});
        return console.press({key});
    }
    static RateOrder loaded()
    {
        RateOrder order;
        for (int position = 1; position <= len_kolej(); ++position)
            order.push_back(ry_kolej(position));
        return order;
    }
    RateOrder saved()
    {
        // The two Enters go behind whatever the test has queued before, so the earlier keys edit
        // the order and these save it.
        console.press({key::enter, key::enter});
        EXPECT_TRUE(rybrowskol());
        EXPECT_TRUE(console.finished());
        return loaded();
    }
};

TEST_F(FlatRate, PercentagesAreThoseOfTheYear)
{
    EXPECT_EQ(Ry_staw(3), 9.5);
    EXPECT_EQ(Ry_staw(3, 2024), 8.5);
    EXPECT_EQ(Ry_staw(3, 2021) + Ry_staw(10) + Ry_staw(-1, 2024), 0);
    EXPECT_EQ(nr_st_rycz(0), 0);
    EXPECT_EQ(nr_st_rycz(12), std::nullopt);

    EXPECT_TRUE(czytaj_rycz(2026, ry_staw));
    EXPECT_EQ(ry_staw, (FlatRates{10, 3, 5.5, 8.5, 17, 2, 12.5, 15, 14, 12}));
    // 12 stands at index 9 of the rates just loaded; before loading, the same search found
    // nothing.
    EXPECT_EQ(nr_st_rycz(12), 9);

    console.press({key::enter});
    EXPECT_FALSE(czytaj_rycz(2021, ry_staw));
    // A failed reading leaves zeros behind, not the percentages of the year loaded before.
    EXPECT_EQ(ry_staw, FlatRates{});
    p_vizivor = false;
    EXPECT_FALSE(czytaj_rycz(2026, ry_staw));
    EXPECT_EQ(Ry_staw(3, 2024), 0);
    EXPECT_EQ(console.messages(), Lines{"Brak stawek ryczal`tu za rok 2021 !"_t});
}

TEST_F(FlatRate, ADocumentIsSummedByRate)
{
    const auto add = [](std::string_view reference, double rate, double value, double before) {
        table::Pozycje line;
        Transaction change;
        ASSERT_TRUE(change.append(line));
        line.przeds = p_przds();
        line.zaklad = "0";
        line.odnosnik = reference;
        line.vizivor = rate;
        line.wartosc_p = round2(value);
        line.old_cw = round2(before);
        line.wwartosc_p = round2(value / 4);
        line.wold_cw = round2(before / 4);
        ASSERT_TRUE(change.commit());
    };
    add("     1", 0.1, 40, 0);
    add("     1", 0, 1000, 0);
    add("     1", 1.5, 1000, 0);
    add("     1", 9, 80, 100);
    add("     1", 9, 8, 0);
    add("     2", 9, 1000, 0);
    // Rate 0 is entered as 0.1, hence the 40 at index 0, while lines with 0 or 1.5 are left out.
    // Rate 9 gives (80 - 100) + (8 - 0) = -12, and the second document does not count. The last
    // argument takes the other pair of values, a quarter of these: -3.
    std::array<Money, 10> expected{round2(40)};
    expected[9] = round2(-12);
    EXPECT_EQ(sumy_rycz("0", "     1"), expected);
    EXPECT_EQ(sumy_rycz("0", "     1", true)[9], round2(-3));
}

TEST_F(FlatRate, TheOrderKeepsRateZeroLast)
{
    on_rate(3, key::ctrl_ins); // the only place in an empty order
    on_rate(0, key::ins);
    on_rate(5, key::ins);
    on_rate(0, key::ctrl_ins);
    on_rate(7, key::ctrl_ins).type("3").press({key::enter, key::enter}).type("2").press({key::enter});
    EXPECT_EQ(saved(), (RateOrder{3, 7, 5, 0}));

    // Ins on a rate already in the order takes it out, and plus then appends the absent ones in
    // ascending order, which is why 7 now follows 6.
    on_rate(7, key::ins).press({key::plus});
    EXPECT_EQ(saved(), (RateOrder{3, 5, 1, 2, 4, 6, 7, 8, 9, 0}));
    EXPECT_EQ(ry_ascan(1), 3);
    // This call shortens the order itself, so 5 has no position afterwards; the search for 1 has
    // to come before it.
    EXPECT_EQ(ry_wer_kol(), (RateOrder{3, 1, 2}));
    EXPECT_EQ(ry_ascan(5), 0);
}

TEST_F(FlatRate, TheOrderBelongsToAnEstablishmentAndYear)
{
    // F2 writes {2}, minus empties the order and Ctrl+F2 reads the file back; without that reading
    // the second file could not hold {2, 1}.
    on_rate(2, key::ins).press({key::f2, key::enter, key::minus, key::ctrl_f2});
    on_rate(1, key::ins).press({key::f2, key::enter, key::minus, key::esc});
    EXPECT_TRUE(rybrowskol());
    EXPECT_EQ(loaded(), RateOrder{}) << "F2 only writes the file";
    ini_rykol();
    EXPECT_EQ(loaded(), (RateOrder{2, 1}));

    // The extension carries the year, 025 for 2025. Loading skips the line that is no number but
    // keeps 12, which drops out when the editor saves.
    ASSERT_TRUE(write_lines(enterprise_folder() + "xpf\\STAWKI\\ry___00.025", {"4", "text", "12"}));
    qen_data = Date{2025, 1, 1};
    ini_rykol();
    EXPECT_EQ(loaded(), (RateOrder{4, 12}));
    EXPECT_EQ(saved(), RateOrder{4});
}

TEST_F(FlatRate, AnOrderThatCannotBeSavedStaysOnTheScreen)
{
    // A file named like the folder makes the writing fail. The second Enter dismisses the message,
    // and Esc leaves the editor.
    ASSERT_TRUE(make_folders(enterprise_folder() + "xpf") && write_file(enterprise_folder() + "xpf\\STAWKI", ""));
    console.press({key::ins, key::enter, key::enter, key::esc});
    EXPECT_TRUE(rybrowskol());
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(console.messages(), Lines{"Stawki nie zostal`y zapisane !"_t});
    EXPECT_EQ(len_kolej(), 0);
}

TEST_F(FlatRate, AYearWithoutRatesHasNoOrder)
{
    for (const auto& [year, refusal] :
         {std::pair{2021, "od roku 2022"}, {2027, "Brak zdefiniowanych stawek na rok 2027."}, {2027, "pliku rycz_sta.tsv"}}) {
        qen_data = Date{year, 1, 1};
        console.press({key::enter});
        EXPECT_FALSE(rybrowskol());
        EXPECT_NE(console.messages().back().find(refusal), std::string::npos);
    }
}

}
