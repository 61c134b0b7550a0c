/*
 * Runs the register of event descriptions, and the entry of detail texts, against real tables and
 * a scripted console. Tests add descriptions through transactions, queue keys and answers, call
 * the screen function, and compare the whole table as one string. Two settings steer most of the
 * behaviour: p_zgpodkat chooses between the common list and an enterprise's own, and a first year
 * makes a list yearly. Keys have to be queued before the call that reads them, and finished then
 * shows that none were left over.
 */
#include "records/descriptions.h"

#include "records/description_years.h"
#include "records/detail_text.h"
#include "suite/enterprise_folder.h"
#include "tables/fk_nagl.h"
#include "tables/opis.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/zest_sam.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"
#include "tests/support/records.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

// The rok of an entry that belongs to no year; such entries can still be copied into a year.
constexpr std::string_view no_year = "";

struct Descriptions : testing::Test, Installation {
    Descriptions() { p_query = 1; }

    // Appends all texts in one transaction. free_code is asked again before every append and has
    // to reckon with the entries not yet committed, so three texts in an empty table get the codes
    // 1, 2 and 3. An empty folder leaves the choice of table to the current settings.
    static void add(std::string_view year, std::initializer_list<Text> texts, std::string_view folder = {})
    {
        table::Opis added{folder};
        Transaction change;
        for (const Text text : texts) {
            const auto code = free_code(added);
            ASSERT_TRUE(code && change.append(added));
            added.opis = *code;
            added.opis_zdarz = text;
            added.rok = year;
        }
        ASSERT_TRUE(change.commit());
    }

    // "   7 Czynsz 2024;..." by code; a star for those carried on.
    static std::string all(std::string_view folder = {})
    {
        // The blank before the year is written even when the year is blank, which is why expected
        // strings read "1 Zakup ;".
        std::string found;
        table::Opis one{folder};
        for (Range by_code = one.by_code.range(); by_code.next();)
            found += trim(one.opis()) + ' ' + trim(one.opis_zdarz()) + ' ' + trim(one.rok()) + (one.nieuzywane() ? "*;" : ";");
        return found;
    }

    // Sets the code through the field name instead of a typed member, so the same helper serves
    // every kind of book that has a field called opis.
    static void use_in(Table& table, std::string_view code)
    {
        Transaction change;
        ASSERT_TRUE(change.append(table));
        table.field("opis")->from_text(code);
        ASSERT_TRUE(change.commit());
    }

    // Handed to the functions under test as a cursor: a range over it moves this very object, and
    // the tests then read its fields.
    table::Opis opis;
};

TEST_F(Descriptions, AreKeptInTheRegister)
{
    console.look([&] { EXPECT_TRUE(console.shows("Lista opiso`w zdarzen` gospodarczych jest pusta !"_t)); })
        .press({key::enter})
        .type("Zakup materialo`w"_t)
        .press({key::enter, key::ins})
        .type("Czynsz")
        .press({key::ctrl_w, key::ins})
        .press({key::enter, key::enter}) // a blank one is refused
        .type("Czynsz")
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Opis zdarzenia zostal` jux` wprowadzony !"_t)); })
        .press({key::enter, key::esc})
        .type("cz")
        .press({key::f4, key::ctrl_w, key::f4, key::end}) // as it was, then another text
        .type(" biura")
        .press({key::ctrl_w, key::esc});
    edit_opis();
    EXPECT_TRUE(console.finished()) << join(console.rows(), "\n");
    EXPECT_EQ(all(), "1 Zakup materialo`w ;2 Czynsz biura ;"_t);
}

TEST_F(Descriptions, ArePickedFromTheOneUnderTheCursor)
{
    add(no_year, {"Zakup"_t, "Czynsz"_t, "Energia"_t});
    // Takes the list as a callable so that the keys are queued before it opens. Code and text are
    // trimmed together, so picking nothing yields an empty string.
    const auto pick = [&](std::initializer_list<int> keys, auto&& list) {
        console.press(keys);
        const EventDescription picked = list();
        return trim(picked.code + ' ' + picked.text);
    };
    EXPECT_EQ(pick({key::enter}, [] { return jaki_opis("   3"); }), "3 Energia");
    EXPECT_EQ(pick({key::up, key::esc}, [] { return jaki_opis("   3"); }), "2 Czynsz") << "whatever key closes the list";
    // Del, F8 and Ctrl+Ins change nothing in a list opened for picking, as the comparison of the
    // whole table below confirms.
    EXPECT_EQ(pick({key::del, key::f8, key::ctrl_ins, key::ctrl_w}, [] { return jaki_opis(); }), "1 Zakup");
    // By text the order is Czynsz, Energia, Zakup: Dz falls between the first two and lands on
    // Energia, while Zz lies behind them all.
    EXPECT_EQ(pick({key::enter}, [] { return find_opis("Dz"); }), "3 Energia") << "the next one";
    EXPECT_EQ(pick({key::enter}, [] { return find_opis("Zz"); }), "1 Zakup") << "the last one";
    // Code 4 does not exist, so the list opens as it does without a code.
    EXPECT_EQ(pick({key::enter}, [] { return jaki_opis("   4"); }), "1 Zakup");
    EXPECT_EQ(all(), "1 Zakup ;2 Czynsz ;3 Energia ;");

    p_zgpodkat = true; // its own list is empty
    EXPECT_EQ(pick({key::right, key::enter}, [] { return jaki_opis("   3"); }), "");
    // The first entry of the enterprise's own list gets 4, since the common list holds 1 to 3 and
    // the codes must not collide.
    console.press({key::enter}).type("Paliwo").press({key::enter});
    EXPECT_EQ(pick({key::enter}, [] { return jaki_opis("   3"); }), "4 Paliwo") << "behind the common ones";
    EXPECT_TRUE(console.finished());
}

TEST_F(Descriptions, ArePrinted)
{
    add(no_year, {"Zakup"_t, "Czynsz"_t});
    report_shows(console, {"Wykaz opiso`w zdarzen`"_t, "Czynsz", "Zakup"}).press({key::esc});
    edit_opis();
}

// The first year with descriptions decides, or the setting.
TEST_F(Descriptions, AreOfTheWorkingYearWhereTheyAreYearly)
{
    // Only the year of qen_data differs between the calls. An empty result means that descriptions
    // are not yearly in that year.
    const auto year_of = [&](int working_year) {
        qen_data = Date{working_year, 5, 15};
        return trim(zgqendata(opis));
    };
    EXPECT_EQ(year_of(2024), "");
    // This setting has no effect until p_zgpodkat is on. From then on it counts as the first year:
    // 2020 gives nothing, 2021 gives 2021.
    p_zgroczne = std::string{"2021"}; // of an enterprise's own
    EXPECT_EQ(year_of(2024), "");
    p_zgpodkat = true;
    EXPECT_EQ(year_of(2020), "");
    EXPECT_EQ(year_of(2021), "2021");
    // Now the earliest stored year, 2019, outweighs the setting of 2021. So 2020 is yearly
    // although it has no entries, and 2018 is still before the start.
    add("2019", {"Czynsz"_t});
    add("2023", {"Zakup"_t});
    add(no_year, {"Energia"_t});
    EXPECT_EQ(year_of(2018), "");
    EXPECT_EQ(year_of(2020), "2020");
    // With p_zgpodkat on, the entries above went into the enterprise's own table, so the common
    // one in the main folder is still empty.
    EXPECT_FALSE(sa_zdarzenia(table::Opis{main_folder()}));

    // Before the first year only entries without a year are listed; from it on only those of the
    // exact year, so 2022 shows nothing rather than falling back to 2019.
    const auto shown = [&](int working_year) {
        qen_data = Date{working_year, 5, 15};
        std::string texts;
        for (Range list = descriptions_of_working_year(opis); list.next();)
            texts += trim(opis.opis_zdarz()) + ';';
        return texts;
    };
    EXPECT_EQ(shown(2018), "Energia;");
    EXPECT_EQ(shown(2019), "Czynsz;");
    EXPECT_EQ(shown(2022), "");
    // Without a first year the list is not split at all, and every entry appears in order of text,
    // whatever its year.
    p_zgroczne = std::string{};
    EXPECT_EQ(shown(2022), "Czynsz;Energia;Zakup;");
}

// Makes the common descriptions yearly from 2022. p_zgrocz0 counts while p_zgpodkat is off;
// p_zgroczne is its counterpart for an enterprise's own list.
struct YearlyDescriptions : Descriptions {
    YearlyDescriptions() { p_zgrocz0 = std::string{"2022"}; }
};

TEST_F(YearlyDescriptions, AreOfferedOnceInANewYear)
{
    add("2023", {"Zakup"_t, "Czynsz"_t});
    // One Enter for two calls: the second must not ask, because 2024 has entries by then. Copies
    // are made in order of text, so Czynsz gets code 3 and Zakup 4, and their sources are marked.
    console.press({key::enter});
    sprop2rok();
    const std::string carried = "1 Zakup 2023*;2 Czynsz 2023*;3 Czynsz 2024;4 Zakup 2024;";
    EXPECT_EQ(all(), carried);
    sprop2rok();

    qen_data = Date{2025, 1, 2};
    // Refusing copies nothing but still marks the entries of 2024, and the next call asks no more.
    console.answer("Nie"); // for good
    sprop2rok();
    sprop2rok();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(all(), "1 Zakup 2023*;2 Czynsz 2023*;3 Czynsz 2024*;4 Zakup 2024*;");
}

TEST_F(YearlyDescriptions, AreNotOfferedTwiceByTwoStations)
{
    add("2023", {"Zakup"_t});
    // The other station's entry is committed while the question is on the screen. Enter then
    // accepts an offer that no longer holds, so the year has to be checked again after the answer:
    // nothing is copied and Zakup stays unmarked.
    console.look([] { add("2024", {"Czynsz"_t}); }).press({key::enter});
    sprop2rok();
    EXPECT_EQ(all(), "1 Zakup 2023;2 Czynsz 2024;");
}

TEST_F(YearlyDescriptions, AreCopiedAsFarAsThereAreCodes)
{
    add("2023", {"Zakup"_t, "Czynsz"_t, "Energia"_t});
    {
        Transaction change;
        // Moving the third entry to 9998 leaves 9999 as the only code behind it. Czynsz, first by
        // text, takes that one; copying then stops before Zakup, which therefore keeps no mark.
        ASSERT_TRUE(opis.by_code.seek("   3") && change.lock(opis));
        opis.opis = "9998";
        ASSERT_TRUE(change.commit());
    }
    // The first Enter accepts the offer, the second closes the message that the copy is
    // incomplete.
    console.press({key::enter, key::enter});
    sprop2rok();
    EXPECT_EQ(all(), "1 Zakup 2023;2 Czynsz 2023*;9998 Energia 2023*;9999 Czynsz 2024;");
    EXPECT_EQ(console.messages().back(), "Zdarzenia gospodarcze na rok: 2024\nnie zostal`y w cal`os`ci przepisane !\n"
                                         "Liczba wszystkich zdarzen` osia`gne`l`a 9999"_t);
}

TEST_F(YearlyDescriptions, AreCopiedFromTheYearThatTheUserChooses)
{
    // These take the codes 1 to 4, so copies start at 5: Zakup of 2019, then Energia twice. The
    // first copy of Energia marks its source, and the second, 7, inherits that mark.
    add("2022", {"Czynsz"_t});
    add("2019", {"Zakup"_t});
    add(no_year, {"Energia"_t});
    add("2025", {"Paliwo"_t});
    console.look([&] { EXPECT_TRUE(console.shows("Mox`na dodac` nowe zdarzenie lub przepisac`"_t)); })
        .press({key::enter, key::down, key::enter, key::enter}) // the list of this year is empty: copy those of 2019
        .press({key::ctrl_ins, key::esc})
        .answer("Nie") // leave?
        .press({key::end, key::enter, key::enter})
        .press({key::ctrl_ins, key::end, key::enter, key::enter, key::esc}); // again: the copy is marked like its source
    edit_opis();
    EXPECT_TRUE(console.finished()) << join(console.rows(), "\n");
    EXPECT_EQ(all(), "1 Czynsz 2022;2 Zakup 2019*;3 Energia *;4 Paliwo 2025;5 Zakup 2024;6 Energia 2024;7 Energia 2024*;");
}

TEST_F(YearlyDescriptions, AreOfferedForCopyingFromTheEntryThatTheCallerNames)
{
    for (const std::string_view year : {"2022", "2019", ""})
        add(year, {"Czynsz"_t});
    // The start is trimmed and compared with the years on offer. The word poprzednie leads to the
    // entries without a year, while 2020, which has none, and a blank both lead to 2022.
    for (const auto& [start, entry] :
         {std::pair{" 2019 ", "2019 ?"}, {"poprzednie", " Poprzednie lata"}, {"2020", "2022 ?"}, {"", "2022 ?"}}) {
        console.press({key::enter});
        // Every round declines and leaves, so nothing is copied and the same three entries serve
        // the next start.
        sees(std::string{"z okresu: "} + entry).answer("Nie").press({key::esc}).answer("Tak");
        EXPECT_FALSE(opisyzroku(opis, start));
    }
}

TEST_F(YearlyDescriptions, ArePickedInTheCallersWindowAndFromTheFirstOne)
{
    add("2024", {"Zakup"_t, "Czynsz"_t});
    // The rectangle begins at row 8, where the title is looked for. The flag makes a yearly list
    // open on its first text, so both calls return Czynsz, code 2, although they name Zakup.
    const DescriptionWindow window{{8, 20, 18, 70}, true};
    console.look([&] { EXPECT_NE(console.row(8).find("Opisy zdarze"), std::string::npos) << join(console.rows(), "\n"); });
    // One Enter for each of the three lists opened below; row 3 has to be blank, or the list would
    // have ignored the window.
    console.look([&] { EXPECT_TRUE(blank(console.row(3)) && console.shows("Zakup")); })
        .press({key::enter, key::enter, key::enter});
    EXPECT_EQ(jaki_opis("   1", window).code, "   2");
    EXPECT_EQ(find_opis("Zakup", window).code, "   2");
    p_zgroczne = std::string{};
    p_zgrocz0 = std::string{};
    EXPECT_EQ(find_opis("Zakup", window).code, "   1") << "only yearly ones start at the first";
}

// A common description is sought in the books of all enterprises that have none of their own.
struct UsedDescriptions : Descriptions {
    // Gives A to D the codes 1 to 4 in the common list, and each of three enterprises a name by
    // which messages can be told apart.
    UsedDescriptions()
    {
        for (const std::string_view number : {"   3", "   2", "   1"}) {
            add_enterprise(number);
            change(number, [&] { przeds.skrot = "Firma " + trim(number); });
        }
        add(no_year, {"A"_t, "B"_t, "C"_t, "D"_t});
    }
    // Finds and locks the enterprise before assign runs, since assign writes straight into the
    // fields of przeds.
    static void change(std::string_view enterprise, const std::function<void()>& assign)
    {
        Transaction change;
        ASSERT_TRUE(przeds.by_number.seek(enterprise) && change.lock(przeds));
        assign();
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(UsedDescriptions, StayAndTheRestIsDeleted)
{
    table::Vivuvu ledger{folder_of_enterprise("   1")};
    table::ZestSam costs{folder_of_enterprise("   2")};
    table::FkNagl journal{folder_of_enterprise("   3")};
    use_in(ledger, "   1");
    use_in(costs, "   2");
    use_in(journal, "   3");
    // The 2 in this enterprise's costs now refers to its own list, so it no longer protects the
    // common B. Only A and C remain, held by enterprises 1 and 3.
    change("   2", [] { przeds.zgpodkat = true; }); // its codes are of its own descriptions

    console.press({key::f8}).answer("Tak").press({key::enter, key::enter, key::esc});
    edit_opis();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(all(), "1 A ;3 C ;");
    EXPECT_EQ(console.messages().back(), "Brak mox`liwos`ci usunie`cia opisu.\nJest wykorzystywany w innych modul`ach:\n"
                                         "Przedsie`biorstwo: Firma 3\nBaza: FK_NAGL.dbf"_t);
}

TEST_F(UsedDescriptions, AreThoseThatCannotBeSought)
{
    put<table::Przeds>({{"przeds", "   4"}}); // it has no folder, so no documents either
    console.press({key::del}).answer("Tak").press({key::esc});
    edit_opis();
    EXPECT_EQ(all(), "2 B ;3 C ;4 D ;");

    // The tables have to be closed before their files can be removed. A book that is missing from
    // an enterprise with a folder counts as a possible use, so the deletion is refused and the
    // message names the enterprise alone.
    close_tables();
    remove_files(folder_of_enterprise("   2") + "VIVUVU.*");
    console.press({key::del}).answer("Tak").press({key::enter, key::enter, key::esc});
    edit_opis();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(opis.count(), 3u);
    EXPECT_EQ(console.messages().back(), "Brak mox`liwos`ci usunie`cia opisu.\nJest wykorzystywany w innych modul`ach:\n"
                                         "Przedsie`biorstwo: Firma 2"_t);
}

TEST_F(UsedDescriptions, AreSoughtWithTheirOwnEnterprise)
{
    p_zgpodkat = true;
    add(no_year, {"E"_t, "F"_t});
    // The first is the current enterprise's ledger, the second that of enterprise 1. Own
    // descriptions are sought only in the current one, so E, code 5, can go despite its use
    // elsewhere, and F, code 6, stays.
    table::Vivuvu current, other{folder_of_enterprise("   1")};
    use_in(other, "   5");
    use_in(current, "   6");
    p_query = 3;
    console.press({key::del})
        .answer("Tak")
        .press({key::enter}) // the message that it is gone
        .press({key::del})
        .answer("Tak")
        .press({key::enter, key::esc, key::enter});
    edit_opis();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(all(), "6 F ;");
}

}

TEST(DetailText, HasTheWidthOfItsKindAndIsBlankAfterEsc)
{
    ScriptedConsole console;
    // Esc discards what was typed, yet the result is still padded to 50 characters; the other kind
    // is 70 wide.
    console.type("abc").press({key::esc});
    EXPECT_EQ(Daj_szcz(), fit("", 50));
    console.look([&] { EXPECT_TRUE(console.shows("Uwagi")); }).type("abc").press({key::enter});
    EXPECT_EQ(Daj_szcz(true), fit("abc", 70));
}

}
