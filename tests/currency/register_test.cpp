/*
 * Drives the register of exchange rates through a scripted console and then reads back what was
 * stored. Keys, typed text and checks are queued first, and a call such as ed_walut or pick_rate
 * uses them up while it runs. A check given to look runs at its place among the keys, so it sees
 * the screen of that moment. finished then tells whether the whole script was consumed.
 */
#include "currency/rate_register.h"
#include "suite/program.h"
#include "tests/currency/rates.h"
#include "tests/support/printed.h"

using namespace dorva;

namespace {

const Date monday{2024, 5, 13}, tuesday{2024, 5, 14};

struct Register : Rates {
    Register() { p_query = 1; }
};

TEST_F(Register, OffersWhatAnEmptyOneNeeds)
{
    console.look([&] { EXPECT_TRUE(console.shows("Brak zdefiniowanych kurso`w walut !"_t)); })
        .press({key::esc})
        .look([&] { EXPECT_TRUE(console.shows("S`cia`gna`c` kursy walut z NBP?"_t)); })
        .press({key::esc});
    ed_walut();
    EXPECT_TRUE(console.finished());
}

TEST_F(Register, TakesAndChangesRates)
{
    // F4 opens the stored rate again; one Enter each passes the date, the currency and the buying
    // rate, so 4.5 lands in the selling rate.
    console
        .press({key::enter}) // yes, a new one
        .type("13052024")
        .press({key::enter, key::up, key::enter}) // back to the date, which is right
        .type("EUR")
        .press({key::enter})
        .type("4.1")
        .press({key::enter})
        .type("4.3")
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("4.2000")) << "the middle rate follows"; })
        .press({key::ctrl_w})
        .press({key::f4, key::enter, key::enter, key::enter})
        .type("4.5")
        .press({key::ctrl_w, key::enter}) // documents may have used it
        .press({key::esc});
    ed_walut();
    EXPECT_TRUE(console.finished());
    table::Waluty stored;
    ASSERT_TRUE(stored.by_number.seek("     1"));
    EXPECT_EQ(stored.data_wal(), monday);
    EXPECT_EQ(stored.kurs_wal_s(), 4.5);
    // The middle rate is worked out for a new rate, (4.1 + 4.3) / 2 = 4.2, but the later edit of
    // the selling rate leaves it alone; the mean would be 4.3 by now.
    EXPECT_EQ(stored.kurs_sred(), 4.2);
    EXPECT_EQ(stored.status(), " 1 ");
}

TEST_F(Register, KeepsTheMarksOfEarlierEdits)
{
    add("EUR", monday, 4.2);
    // Four Enters reach the middle rate, and on the next line two reach the buying rate. status
    // has a place each for buying, selling and middle, and the second edit must add its 1 without
    // wiping the earlier one.
    console.press({key::f4, key::enter, key::enter, key::enter, key::enter}).type("4.25").press({key::ctrl_w, key::enter});
    console.press({key::f4, key::enter, key::enter}).type("4.15").press({key::ctrl_w, key::enter, key::esc});
    ed_walut();
    EXPECT_TRUE(console.finished());
    table::Waluty stored;
    EXPECT_TRUE(stored.go(1) && stored.status() == "1 1") << stored.status();
}

TEST_F(Register, RoundsARateToTheDecimalsThatItHas)
{
    add("HUF", monday, 0.2);
    console.press({key::f4, key::enter, key::enter}).type("0.01234567").press({key::enter});
    console.type("4.12345678").press({key::enter});
    // The blank after 4.1235 proves that no fifth decimal is shown. The small buying rate in the
    // same record keeps all eight.
    sees("4.1235 ").press({key::ctrl_w, key::enter, key::esc});
    ed_walut();
    EXPECT_TRUE(console.finished());
    table::Waluty stored;
    ASSERT_TRUE(stored.go(1));
    EXPECT_EQ(stored.kurs_wal_z(), 0.01234567);
    EXPECT_EQ(stored.kurs_wal_s(), 4.1235);
}

TEST_F(Register, RefusesASecondRateOfTheNationalBank)
{
    add("EUR", monday, 4.2);
    table::Waluty record;
    RateEntry rate{{.currency = "EUR", .day = monday, .buy = 4, .sell = 4, .middle = 4}};
    console.press({key::enter});
    EXPECT_FALSE(store(record, rate, true));
    EXPECT_EQ(console.messages().back(), "W dniu 13.05.2024 istnieje jux` kurs NBP dla waluty EUR !"_t);
    rate.nbp = false;
    EXPECT_TRUE(store(record, rate, true));
    record.by_number.seek("     1");
    // The record now stands on rate 1, and false stores it as a change rather than as a new one,
    // so the search for doubles has to pass over the record itself.
    EXPECT_TRUE(store(record, entry_of(record), false)) << "it is not its own double";
    console.press({key::enter});
    EXPECT_FALSE(dat_ok({1989, 12, 31}));
}

TEST_F(Register, IsAPicker)
{
    add("EUR", monday, 4.2);
    add("USD", monday, 3.9);
    add("USD", tuesday, 4, "PKO");
    console.press({key::down, key::enter});
    EXPECT_EQ(pick_rate()->currency, "USD");
    console.look([&] { EXPECT_FALSE(console.shows("EUR") || console.shows("PKO")); }).press({key::enter});
    EXPECT_EQ(pick_rate({.currency = "USD", .nbp_only = true})->middle, 3.9);
    console.press({key::enter});
    EXPECT_EQ(pick_rate({.from = tuesday})->middle, 4);
    // currency filters the list, while from and from_currency choose the row where the cursor
    // starts: EUR is still listed here although Enter takes USD.
    sees("EUR").press({key::enter});
    EXPECT_EQ(pick_rate({.from = monday, .from_currency = "USD"})->middle, 3.9);
    sees("Kursy NBP").look([&] { EXPECT_FALSE(console.shows("PKO")); }).press({key::esc});
    edit_rates({.nbp_only = true, .title = "Kursy NBP"});
    console.press({key::esc});
    EXPECT_FALSE(pick_rate({.currency = "   "}));
}

TEST_F(Register, OffersTheLastRateBeforeADayWithoutOne)
{
    add("EUR", monday - 3, 4.1);
    add("USD", monday - 2, 3.9);
    add("EUR", monday, 4.2);
    // For the 12th the EUR rate of the 10th is offered, not the nearer USD one of the 11th. The
    // 9th lies before all the rates and gets the earliest EUR one.
    for (const auto& [from, middle] : {std::pair{monday - 1, 4.1}, {monday - 4, 4.1}, {monday, 4.2}, {monday + 9, 4.2}}) {
        console.press({key::enter});
        EXPECT_EQ(pick_rate({.currency = "EUR", .from = from})->middle, middle) << from.text();
    }
}

TEST_F(Register, IsSortedAndPrinted)
{
    add("USD", monday, 3.9);
    add("EUR", tuesday, 4.2);
    console.press({key::f9}).answer("Waluta i data").press({key::ctrl_page_up, key::enter});
    EXPECT_EQ(pick_rate()->currency, "EUR");
    // add puts the buying and selling rates 0.1 below and above the middle: 3.9 gives 3.800000 and
    // 4.2 gives 4.300000.
    report_shows(console, {"Wykaz kurso`w walut"_t, "13.05.2024", "3.800000", "4.300000"}).press({key::esc});
    ed_walut();
}

TEST_F(Register, LosesOneRateOrAllMarkedOnes)
{
    // The rates get the numbers 1 to 5, and 1 is deleted by itself. Plus marks a row and steps
    // down, so 2 and 3 are marked; Up and a third plus free 3 again. Ctrl+Del then takes number 2,
    // and three remain.
    for (int day = 1; day <= 5; ++day)
        add("EUR", {2024, 5, day}, 4);
    console
        .press({key::del, key::left, key::enter}) // the first
        .look([&] { EXPECT_TRUE(console.shows("Brak w systemie dokumento`w"_t)); })
        .press({key::enter})
        .press({key::plus, key::plus, key::up, key::plus}) // two of the others, and one no longer
        .press({key::ctrl_del, key::left, key::enter, key::esc});
    ed_walut();
    EXPECT_TRUE(console.finished());
    table::Waluty stored;
    EXPECT_FALSE(stored.by_number.seek("     1"));
    EXPECT_FALSE(stored.by_number.seek("     2"));
    EXPECT_EQ(stored.count(), 3u);
}

TEST_F(Register, ConvertsPlnAtAllThreeRates)
{
    add("EUR", monday, 4.1);
    console.press({key::f2})
        .type("1000")
        .press({key::enter})
        .look([&] {
            EXPECT_TRUE(console.shows("250.0000")); // at 4.0, 4.2 and 4.1
            EXPECT_TRUE(console.shows("238.0952"));
            EXPECT_TRUE(console.shows("243.9024"));
        })
        .press({key::enter, key::esc});
    ed_walut();
}

TEST_F(Register, LetsTheSupervisorClearTheMarkOfChanges)
{
    qenconfig = std::string{program::supervisor};
    add("EUR", monday, 4.1);
    table::Waluty record;
    record.by_number.seek("     1");
    RateEntry rate = entry_of(record);
    rate.changed = "111";
    store(record, rate, false);
    console.press({key::f7}).look([&] { EXPECT_TRUE(console.shows("Chcesz sporza`dzic` raport ?"_t)); }).answer("Nie");
    // The change is stored while the question is still open, so the answer finds a record other
    // than the one shown and the marks stay. The second F8 works on the new state.
    console.press({key::f8}).look([&] { // another station edits the rate
        rate.middle = 4.2;
        store(record, rate, false);
    });
    console.press({key::enter}).look([&] { EXPECT_TRUE(console.shows("nie zostal` usunie`ty"_t)); }).press({key::enter});
    console.press({key::f8, key::enter, key::enter, key::f7});
    console.look([&] { EXPECT_TRUE(console.shows("Kurs nie byl` edytowany."_t)); }).press({key::enter, key::esc});
    ed_walut();
    record.refresh();
    EXPECT_TRUE(blank(record.status()));
}

TEST(MiddleRate, IsTheMeanOfThoseGiven)
{
    // A rate of 0 counts as not given, so it must not halve the other. The comparison is exact;
    // the last case, 0.021722 / 2 = 0.010861, needs all six decimals.
    EXPECT_EQ(obl_sred(4.0, 4.2), 4.1);
    EXPECT_EQ(obl_sred(4.0, 0), 4.0);
    EXPECT_EQ(obl_sred(0, 4.2), 4.2);
    EXPECT_EQ(obl_sred(0, 0), 0);
    EXPECT_EQ(obl_sred(0.010752, 0.010970), 0.010861);
}

}
