/*
 * Tests the daily stock snapshots: cards go into StanMag, akt_sta_dz runs for chosen days, and the
 * month's Standzien table is read back. The first snapshot of a month holds the cards with stock,
 * later ones only what changed, so the quantity on a day is the last record up to it. The settings
 * sp_st_1 to sp_st_4 decide whether a day is due, and sp_st_5 keeps the day last dealt with.
 * Expected messages and keys are queued before the call that uses them.
 */
#include "enterprise/enterprises.h"
#include "platform/files/ini.h"
#include "stock/snapshot_upkeep.h"
#include "stock/snapshots.h"
#include "tables/standzien.h"
#include "tests/stock/sales_program.h"
#include "tests/support/stations.h"

#include <random>

namespace {

// Two days before the end of April, so monday + 2 is 1 May and falls into the next month's table.
const Date monday{2024, 4, 29};

struct Snapshots : SalesProgram {
    static void card(std::string material, double quantity, std::string zaklad = "0")
    {
        put<table::StanMag>({{"material", material}, {"ilosc", str(quantity)}, {"zaklad", zaklad}});
    }
    // The number is that of the record, in the order the cards were added. A failed ASSERT leaves
    // only this helper, not the test that called it.
    static void set(RecordNumber number, double quantity)
    {
        table::StanMag card;
        Transaction change;
        ASSERT_TRUE(change.lock(card, number));
        card.ilosc = quantity;
        ASSERT_TRUE(change.commit());
    }
    // Any day of a month opens the same table, so the date only picks the month.
    static Lines stored(Date month = monday)
    {
        Lines records;
        table::Standzien each{month};
        for (Range all = each.all(); all.next();)
            records.push_back(str(each.data_st().day()) + ": " + trim(each.material()) + " " + str(each.ilosc()));
        return records;
    }
};

TEST_F(Snapshots, StoreOnlyTheChangesOfAMonth)
{
    // C has no stock and must get no record at first; E belongs to another zaklad and must not
    // appear at all.
    card("A", 1.5), card("B", 2), card("C", 0), card("D", 4), card("E", 5, "A");
    ASSERT_TRUE(akt_sta_dz(monday));
    set(2, 0), set(3, 7);
    // The repeated call for monday adds nothing, although B and C have changed since. The 30th
    // gets just these two changes, with a 0 for B that ends its stock. 1 May starts a new table
    // and gets the full stock again, where B with 0 is left out.
    ASSERT_TRUE(akt_sta_dz(monday) && akt_sta_dz(monday + 1) && akt_sta_dz(monday + 2));
    EXPECT_THAT(stored(), ElementsAre("29: A 1.5", "29: B 2", "29: D 4", "30: B 0", "30: C 7"));
    EXPECT_THAT(stored(monday + 2), ElementsAre("1: A 1.5", "1: C 7", "1: D 4"));
    Ini_sp(p_przds(), p_zkld());
    EXPECT_EQ(sp_st_5(), monday + 2);
}

TEST_F(Snapshots, TellTheStockOfEveryDayAfterRandomChanges)
{
    using Card = std::tuple<std::string, int, int>; // material, price, warehouse
    // The fixed seed gives the same changes in each run, so a failure can be repeated.
    std::mt19937 random{36};
    const auto below = [&](unsigned limit) { return static_cast<int>(random() % limit); };
    std::map<Card, double> stock;
    std::map<Date, std::map<Card, double>> history;
    table::StanMag card;
    // The twelve days run from 23 April to 4 May, so the history crosses the change of month.
    for (Date day = monday - 6; day < monday + 6; day = day + 1) {
        Transaction change;
        for (int i = 0; i < 10; ++i) {
            const Card which{below(2) ? "L`"_t : "M"_t, below(3), below(3)};
            const auto& [material, price, warehouse] = which;
            const bool exists = card.by_material_and_price.seek(p_przds, p_zkld, "11", material, round2(price), warehouse);
            ASSERT_TRUE(exists ? change.lock(card) : change.append(card));
            card.przeds = p_przds(), card.zaklad = p_zkld(), card.filt = "11";
            card.material = material, card.cena = round2(price), card.magazyn = warehouse;
            // Quantities run from -0.125 to 0.375 in eighths, which a double holds exactly, so
            // they can be compared without a tolerance.
            card.ilosc = stock[which] = (below(5) - 1) / 8.0;
            if (exists && below(4) == 0) {
                change.erase(card);
                // An erased card must count as a stock of zero from that day on.
                stock[which] = 0;
            }
        }
        ASSERT_TRUE(change.commit() && akt_sta_dz(day));
        history[day] = stock;
    }
    for (auto& [day, then] : history)
        for (const auto& [which, now] : stock) {
            // A card first seen later is missing in the history of this day; then[which] adds it
            // as 0, which is the quantity expected.
            const auto& [material, price, warehouse] = which;
            table::Standzien month{day};
            month.by_card.range(p_zkld, "11", material, round2(price), warehouse)
                .where([&] { return month.data_st() <= day; })
                .last();
            EXPECT_EQ(month.ilosc(), then[which]) << day.text();
        }
}

TEST_F(Snapshots, AreDueAsTheSettingsSay)
{
    // With frequency 2 the day counts within the week: 1 is due on Monday, 7 on Sunday. With
    // frequency 3 it is the day of the month, and 31 falls on the last day of a shorter one: due
    // on 30 April, but not on the 29th.
    const struct {
        int mode, frequency, on;
        Date after, today;
        bool due;
    } cases[]{
        {1, 1, 1, {}, monday, false},     {3, 4, 1, {}, monday, false},  {3, 1, 1, monday, monday, false},
        {3, 2, 1, {}, monday, true},      {3, 2, 7, {}, monday, false},  {3, 2, 7, {}, monday - 1, true},
        {3, 3, 31, {}, monday + 1, true}, {3, 3, 31, {}, monday, false}, {3, 3, 15, {}, monday, false},
    };
    for (const auto& [mode, frequency, on, after, today, due] : cases) {
        sp_st_1 = mode, sp_st_2 = frequency, sp_st_3 = on, sp_st_4 = after, sp_st_5 = Date{};
        // Earlier snapshots are deleted first, so the folder can only exist if this very case
        // stored one. The day is noted in sp_st_5 even when nothing was due.
        EXPECT_TRUE(del_stdz_k() && akt_sta_dz(today));
        EXPECT_EQ(folder_exists(table::Standzien::folder()), due) << frequency << ' ' << on << ' ' << today.text();
        EXPECT_EQ(sp_st_5(), today);
    }
}

TEST_F(Snapshots, AreAskedForOnceADay)
{
    sp_st_1 = 2;
    sees("stan magazynu na dzien`: 29.04.2024?"_t).answer("Nie");
    // One answer serves three calls: after the refusal neither the same day nor an earlier one
    // asks again, and sp_st_5 does not go back.
    EXPECT_TRUE(akt_sta_dz(monday) && akt_sta_dz(monday) && akt_sta_dz(monday - 1));
    EXPECT_FALSE(folder_exists(table::Standzien::folder()));
    EXPECT_EQ(sp_st_5(), monday);
}

TEST_F(Snapshots, AreNotTriedAgainOnADayWhenTheyWereInterruptedOrLockedOut)
{
    card("A", 1);
    console.interrupt();
    EXPECT_FALSE(akt_sta_dz(monday));
    EXPECT_TRUE(akt_sta_dz(monday));
    // The station keeps its transaction open while hold() runs, so the whole April table stays
    // locked until release.
    test::HoldingStation other{[](const auto& hold) {
        table::Standzien month{monday};
        Transaction change;
        return change.lock_all(month) && hold();
    }};
    EXPECT_FALSE(akt_sta_dz(monday + 1));
    ASSERT_TRUE(other.release());
    // After each failure the second call for that day succeeds without storing anything, which is
    // why April is still empty below.
    EXPECT_TRUE(akt_sta_dz(monday + 1));
    EXPECT_EQ(stored(), Lines{});
}

TEST_F(Snapshots, AreTakenAtAChangeOfEnterprise)
{
    card("A", 1);
    mozna_zmienic();
    EXPECT_EQ(stored(sp_st_5()).size(), 1u);
}

TEST_F(Snapshots, GetTheirOrdersAnew)
{
    is_told("Brak katalogu");
    EXPECT_FALSE(reind_stdz());
    card("A", 1), card("B", 2);
    ASSERT_TRUE(akt_sta_dz(monday) && akt_sta_dz(monday + 2));
    for (const Date day : {monday, monday + 2}) {
        table::Standzien month{day};
        Transaction change;
        ASSERT_TRUE(change.lock(month, 1));
        change.erase(month);
        ASSERT_TRUE(change.commit());
    }
    // Only May is in the range, so its erased record is packed away and record 2 is gone, while
    // April keeps two. The file names match in either case and with a trailing blank.
    EXPECT_TRUE(reind_stdz({.kompres = true, .czy_pytac = false, .odkad = "st202405.dbf", .dokad = "ST202405.DBF "}));
    EXPECT_TRUE(table::Standzien{monday}.go(2));
    EXPECT_FALSE(table::Standzien{monday + 2}.go(2));

    console.answer("Tak");
    is_told("zakon`czona pomys`lnie"_t);
    EXPECT_TRUE(reind_stdz());
    EXPECT_EQ(table::Standzien{monday}.by_card.range().count(), 1u);

    test::HoldingStation other{[](const auto& hold) { return table::Standzien{monday}.count() == 1 && hold(); }};
    is_told("Baza ST202404.dbf otwarta w trybie dzielonym.");
    // A table in use elsewhere is reported, yet the run as a whole still returns true.
    EXPECT_TRUE(reind_stdz({.czy_pytac = false}));
    EXPECT_TRUE(other.release());
}

TEST_F(Snapshots, HaveTheirTimeNoted)
{
    // The difference noted is 20 - 12.5 = 7.5.
    ASSERT_TRUE(zapisz_czas(12.5, 20));
    EXPECT_EQ(IniFile{"czas.ini"}.number("czas", "roznica"), 7.5);
}

}
