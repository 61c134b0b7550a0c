/*
 * Plays queued keys into the monthly sheet of one taxpayer and then reads the stored rows back
 * from the table. A test first queues its whole script, where go() walks to a cell, and then calls
 * run(), which opens the sheet and expects the script to be used up. Checks of the screen are
 * queued with look() and so happen in the middle of the script. hold_month() lets another station
 * lock a month, which shows what a copy or a shift does when it cannot store everything.
 */
#include "tax/sheet/sheet.h"

#include "platform/text/number.h"
#include "suite/program.h"
#include "tables/podatnik.h"
#include "tax/sheet/columns.h"
#include "tax/taxpayers/monthly_rows.h"
#include "tax/taxpayers/taxpayer_year.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"
#include "tests/support/stations.h"

#include <gtest/gtest.h>

#include <set>

using namespace dorva;

namespace {

using Row = table::PodatnS;

struct Sheet : testing::Test, Installation {
    Sheet()
    {
        qenconfig = std::string{program::supervisor};
        p_query = 1;
        Transaction change;
        EXPECT_TRUE(change.append(taxpayer));
        // The key is padded to four characters, and each lookup in these tests has to use the same
        // "   7".
        taxpayer.podatnik = "   7";
        taxpayer.imie1 = "Jan";
        taxpayer.nazwisko = "Nowak";
        EXPECT_TRUE(change.commit());
    }

    void run(int year = 2024)
    {
        qen_data = Date{year, 5, 15};
        // This Esc lands behind the keys that the test has queued and closes the sheet, so a test
        // calls run() after its last key.
        console.press({key::esc});
        par_podatn(taxpayer);
        EXPECT_TRUE(console.finished());
    }
    // Starts from the top left cell, so it works wherever the cursor was. The month column comes
    // first, hence one Right even for the first field. `year` must be the one given to run(),
    // because the columns differ between years.
    ScriptedConsole& go(int month, std::string_view field, int year = 2024)
    {
        console.press({key::ctrl_page_up, key::home});
        for (int above = 1; above < month; ++above)
            console.press({key::down});
        Row row;
        for (const SheetColumn& column : sheet_columns(year)) {
            console.press({key::right});
            // Both sides point into the same local row, so equal addresses mean the same field.
            if (&column.in(row) == row.field(field))
                break;
        }
        return console;
    }
    // From January to December.
    static std::string amounts(MoneyField Row::*field, int year = 2024)
    {
        Row row;
        Lines all;
        for (Range months = row.by_month.range("   7", year); months.next();)
            all.push_back(str((row.*field)()));
        return join(all, " ");
    }
    static Row month(int number, int year = 2024)
    {
        Row row;
        row.by_month.seek("   7", year, number);
        return row;
    }
    // The months must exist before one can be locked, which Dod_sum_po sees to. The transaction
    // stays open while hold() waits and is never committed. Callers keep the result in a variable,
    // so that it lives until run() is over.
    static test::HoldingStation hold_month(int number, int year)
    {
        EXPECT_TRUE(Dod_sum_po(year, "   7"));
        return test::HoldingStation{[=](const auto& hold) {
            Row row = month(number, year);
            Transaction change;
            return change.lock(row) && hold();
        }};
    }
    // Each month gets its own number as its contribution, so the amounts show afterwards where
    // every value came from.
    static void number_contributions()
    {
        ASSERT_TRUE(change_all_months("   7", 2022, [](Row& row) { row.ubezp_zdr = round2(row.miesiac()); }));
    }

    table::Podatnik taxpayer;
};

TEST_F(Sheet, HasTheColumnsOfItsYear)
{
    // The counts include the month column, which sheet_columns() does not list; the comparison
    // below therefore adds one to the number of fields.
    const std::pair<int, std::size_t> counts[]{{1995, 64}, {1997, 66}, {1998, 72}, {1999, 73}, {2000, 73}, {2001, 49},
                                               {2002, 49}, {2003, 53}, {2004, 53}, {2005, 51}, {2006, 52}, {2019, 52},
                                               {2020, 54}, {2021, 54}, {2022, 57}, {2040, 57}};
    auto row = detached(Row{});
    for (const auto& [year, count] : counts) {
        std::set<const Field*> fields;
        for (const SheetColumn& column : sheet_columns(year)) {
            // insert() reports false for a field that is already in the set, so no two columns of
            // a year may show the same field.
            EXPECT_TRUE(fields.insert(&column.in(row)).second) << year << column.heading;
            EXPECT_TRUE(column.accepts(row)) << "a check fits the type of its field";
        }
        EXPECT_EQ(fields.size() + 1, count) << year;
    }
    console.look([&] {
        for (const Text text : {"Rok 1997"_t, "1 /  66"_t, "skl`adki ZUS"_t, "Grudzien`"_t, "Podatnik Jan Nowak"_t})
            EXPECT_TRUE(console.shows(text)) << text;
    });
    run(1997);
}

TEST_F(Sheet, TakesValuesCellAfterCell)
{
    console.type("5").press({key::enter}); // the month cannot be edited
    // Enter stores the cell and moves on to the right, so the following values are typed without
    // any further moves.
    go(2, "zus").type("1800").press({key::enter}).type("400.5").press({key::enter});
    console.type("9").press({key::enter, key::right}); // the yearly contribution is December's
    // The -1 is not kept: doch_zwoln ends as 70.
    console.type("-1").press({key::enter, key::enter}).type("70").press({key::enter}).type("Garax`"_t).press({key::enter});
    // Esc gives up "Opole", and the share of 100.01 is refused while 100, the upper limit, is
    // taken. The extra Enter closes the message in between.
    console.type("Opole")
        .press({key::esc, key::right})
        .type("100.01")
        .press({key::enter, key::enter})
        .type("100")
        .press({key::enter});
    go(12, "ubez_zdr_r").press({key::f4}).type("9000").press({key::ctrl_w});
    go(12, "c1997_86").type("01122024").press({key::enter}).type("10.5").press({key::enter, key::enter});
    run();
    const Row february = month(2), december = month(12);
    EXPECT_EQ(amounts(&Row::zus), "0 1800 0 0 0 0 0 0 0 0 0 0");
    EXPECT_EQ(amounts(&Row::ubez_zdr_r), "0 0 0 0 0 0 0 0 0 0 0 9000");
    EXPECT_EQ(february.ubezp_zdr(), round2(400.5));
    EXPECT_EQ(february.doch_zwoln(), round2(70));
    EXPECT_EQ(trim(february.najem_prz() + february.najem_gd()), "Garax`"_t);
    EXPECT_EQ(february.najem_ud(), 100);
    EXPECT_EQ(december.c1997_86(), Date(2024, 12, 1));
    EXPECT_EQ(december.c1997_85(), round2(10.5)) << "the grosze are only warned of";
}

TEST_F(Sheet, WarnsOfAnAdvanceInsideAQuarterAndKeepsTheTypedDigit)
{
    ASSERT_TRUE(_ustaw_pod("   7", 2023, {TaxForm::quarterly}));
    console.answer("Tak"); // as in the year before
    // The warning comes with the first digit, before the value is complete. The digit survives it:
    // "7" and then "50" give 750.
    go(5, "zal_d").type("7").look([&] { EXPECT_TRUE(console.shows("na koniec kwartal`u"_t)); });
    console.press({key::enter}).type("50").press({key::enter});
    console.press({key::ctrl_k}).look([&] { EXPECT_TRUE(console.shows("miesia`c nie rozliczany"_t)); }).press({key::esc});
    run();
    EXPECT_EQ(amounts(&Row::zal_d), "0 0 0 0 750 0 0 0 0 0 0 0");
}

TEST_F(Sheet, CopiesAValueToOtherMonths)
{
    // The next year has rows too, so a copy that ran past December would show up in January 2025.
    ASSERT_TRUE(Dod_sum_po(2025, "   7"));
    // Enter has moved on to the next column, so Left goes back to the value to be copied. F7 fills
    // all months, the earlier ones too, whereas F8 below fills only the later ones.
    go(3, "zus").type("1800").press({key::enter, key::left, key::f7});
    console.look([&] { EXPECT_TRUE(console.shows("Wartos`c` danej: 1 800.00 !"_t)); }).answer("Tak");
    go(10, "zus").type("1900").press({key::enter, key::left, key::f8}).answer("Tak");
    // No answers are queued for these keys, so neither may ask anything.
    go(12, "zus").press({key::f8, key::left, key::f7}); // nothing follows December, and advances are not copied
    run();
    EXPECT_EQ(amounts(&Row::zus), "1800 1800 1800 1800 1800 1800 1800 1800 1800 1900 1900 1900");
    EXPECT_EQ(month(1, 2025).zus(), zero_zl);
}

TEST_F(Sheet, NamesTheMonthsThatACopyCouldNotReach)
{
    p_query = 3;
    const auto november = hold_month(11, 2024);
    // F8 reaches October and ends at the locked November. The months already copied keep the 5,
    // and December is named as well although it is not locked.
    go(1, "zus").type("5").press({key::enter, key::left, key::f8}).answer("Tak").answer("Nie");
    console.look([&] {
        EXPECT_EQ(join(split(console.messages().back(), "\n"), " "),
                  "Dana nie zostal`a skopiowana do miesie`cy: Listopad, Grudzien` !"_t);
    });
    // This runs while the script is played, after the message was closed, so p_query is still 3
    // during the copy.
    console.press({key::enter}).look([] { p_query = 1; });
    run();
    EXPECT_EQ(amounts(&Row::zus), "5 5 5 5 5 5 5 5 5 5 0 0");
}

TEST_F(Sheet, Prints)
{
    // The second amount goes into February. The printed total must be 984 + 5184 = 6168.
    go(1, "zal_d").type("984").press({key::enter, key::down, key::left}).type("5184").press({key::enter});
    console.press({key::f6, key::ctrl_w}).answer("Plik").press({key::ctrl_w, key::enter, key::esc});
    run();
    const std::string page = printed();
    for (const Text text : {"podatnika Jan Nowak"_t, "w roku 2024"_t, "Styczen`"_t, "5 184.00"_t, "6 168.00"_t})
        EXPECT_NE(page.find(text), page.npos) << text << page;
}

// Both fields get different amounts, so the page shows which of the two columns a layout stored by
// name brings back. If only the heading were remembered, 111.00 could be printed instead of
// 222.00.
TEST_F(Sheet, TellsColumnsOfOneHeadingApartInASavedLayout)
{
    ASSERT_TRUE(change_all_months("   7", 2024, [](Row& row) {
        row.c1997_85 = round2(111);
        row.c1997_88 = round2(222);
    }));
    console.press({key::f6, key::down});
    // Walks down the list of columns in step with sheet_columns() until the wanted one is under
    // the cursor.
    for (const SheetColumn& column : sheet_columns(2024)) {
        if (column.shows(&Row::c1997_88))
            break;
        console.press({key::down});
    }
    console.press({key::ins, key::f3, key::enter}).type("Decyzja").press({key::enter, key::esc});
    console.press({key::f6, key::f3}).answer("Decyzja");
    console.press({key::ctrl_w}).answer("Plik").press({key::ctrl_w, key::enter, key::esc});
    run();
    const std::string page = printed();
    EXPECT_NE(page.find("222.00"), page.npos) << page;
    EXPECT_EQ(page.find("111.00"), page.npos) << page;
}

TEST_F(Sheet, ShiftsTheContributionsOf2022Once)
{
    number_contributions();
    // The first attempt is given up with Esc and must not count as the one shift.
    console.press({key::ctrl_f2}).answer("Tak").press({key::esc});
    // From March to May each month takes the value of the month before: 3, 4, 5 become 2, 3, 4,
    // and the old 5 of May is lost. The last key has no answer queued, since a second shift is not
    // offered.
    console.press({key::ctrl_f2}).answer("Tak").answer("marzec").answer("maj").press({key::ctrl_f2});
    run(2022);
    EXPECT_EQ(amounts(&Row::ubezp_zdr, 2022), "1 2 2 3 4 6 7 8 9 10 11 12");
    EXPECT_TRUE(taxpayer.przes_sklz());
}

TEST_F(Sheet, ShiftsAllMonthsOrNone)
{
    number_contributions();
    // March comes before the locked April and could be stored, yet it must keep its 3. The mark on
    // the taxpayer stays unset too.
    const auto april = hold_month(4, 2022);
    console.press({key::ctrl_f2}).answer("Tak").answer("marzec").answer("czerwiec").answer("Nie");
    run(2022);
    EXPECT_EQ(amounts(&Row::ubezp_zdr, 2022), "1 2 3 4 5 6 7 8 9 10 11 12");
    EXPECT_FALSE(taxpayer.przes_sklz());
}

TEST_F(Sheet, ShiftsNothingIntoJanuary)
{
    // The 99 of December 2021 would appear in January if the shift reached into the year before;
    // January gets 0 instead.
    ASSERT_TRUE(change_all_months("   7", 2021, [](Row& row) { row.ubezp_zdr = round2(99); }));
    number_contributions();
    // No answer is queued, as the sheet of 2021 does not offer the shift.
    console.press({key::ctrl_f2});
    run(2021);
    console.press({key::ctrl_f2}).answer("Tak").answer("stycze").answer("grudzie");
    run(2022);
    EXPECT_EQ(amounts(&Row::ubezp_zdr, 2022), "0 1 2 3 4 5 6 7 8 9 10 11");
}

}
