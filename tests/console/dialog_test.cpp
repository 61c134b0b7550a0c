/*
 * Tests the console dialogues by playing keys to them and looking at the screen. Keys, typed text
 * and looks are queued on a ScriptedConsole first; the dialogue called afterwards uses them up in
 * that order, so a look sees the screen as the keys before it have left it. A check of finished at
 * the end shows that no key was left over, which would mean that a dialogue ended too early.
 */
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/console/scripted_console.h"
#include "platform/console/text_editor.h"
#include "platform/files/process.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

// The row in which a text stands, and the colour of its first character.
int row_of(const ScriptedConsole& console, std::string_view text)
{
    // Rows count from 0, and the first one with the text is taken. With -1 for a missing text, a
    // comparison of two rows at a fixed distance still fails when both are missing: -1 is not -1 +
    // 2.
    const Lines rows = console.rows();
    for (std::size_t row = 0; row < rows.size(); ++row)
        if (rows[row].find(text) != std::string::npos)
            return static_cast<int>(row);
    return -1;
}

char colour_of(const ScriptedConsole& console, std::string_view text)
{
    const int row = row_of(console, text);
    // The question mark stands for a missing text, since -1 must not be used as a row.
    return row < 0 ? '?' : console.colours(row)[console.row(row).find(text)];
}

}

TEST(Message, ShowsItsLinesUntilAKey)
{
    ScriptedConsole console;
    // The empty line takes up a row, hence the distance of 2. The x must not end the message: if
    // it did, Enter would end the next one, and the last check would find keys left over.
    console.look([&] { EXPECT_EQ(row_of(console, "druga"), row_of(console, "pierwsza") + 2); }).type("x").press({key::enter});
    message({"pierwsza", "", "druga"});
    EXPECT_FALSE(console.shows("pierwsza"));
    EXPECT_EQ(console.messages(), Lines{"pierwsza\n\ndruga"});

    console.look([&] { EXPECT_TRUE(console.shows("slowo slowo")); }).press({key::esc});
    // These 360 characters hold no line break, so the message has to divide them into rows by
    // itself.
    std::string text;
    for (int i = 0; i < 60; ++i)
        text += "slowo ";
    message(text);
    EXPECT_TRUE(console.finished());
}

TEST(Question, AnswersByEnterAndEsc)
{
    ScriptedConsole console;
    console
        .look([&] {
            EXPECT_EQ(colour_of(console, "Tak"), 'U');
            EXPECT_LT(row_of(console, "wyjasnienie"), row_of(console, "Czy skasowac ?"));
        })
        .press({key::enter});
    EXPECT_TRUE(confirm(true, "Czy skasowac ?", {"wyjasnienie"}));
    // Esc means no even where yes is the default, while Enter takes the default, as the next
    // question shows.
    console.press({key::esc});
    EXPECT_FALSE(confirm(true, "Czy skasowac ?"));
    console.press({key::enter});
    EXPECT_FALSE(confirm(false, "Czy skasowac ?"));
    // The letter moves to the button that begins with it, so Enter then gives yes against the
    // default.
    console.type("t").press({key::enter});
    EXPECT_TRUE(confirm(false, "Czy skasowac ?"));

    // The choice starts at 1 and stops at the last button: three steps to the right go to 2, 3 and
    // 3. If it went round, the answer would be 1.
    console.press({key::right, key::right, key::right, key::enter});
    EXPECT_EQ(choose("Co dalej ?", {"Tak", "Nie", "Powrot"}), 3);
    // Captions this long are set one below the other, so Down leads from the first to the second.
    const std::string caption(60, 'x');
    console.look([&] { EXPECT_EQ(row_of(console, "drugi " + caption), row_of(console, "pierwszy " + caption) + 1); })
        .press({key::down, key::enter});
    EXPECT_EQ(choose("Co dalej ?", {"pierwszy " + caption, "drugi " + caption}), 2);
    EXPECT_TRUE(console.finished());
}

TEST(Menu, MovesOverWhatCanBeChosen)
{
    ScriptedConsole console;
    Menu list;
    list.lines = {"Ala", "-----", "Basia", "Zenon", "Celina", "Bogdan"};
    list.enabled = {true, false, true, false};
    list.preselected = 2;
    std::vector<int> seen;
    list.moved = [&](int line) { seen.push_back(line); };
    console.press({key::home, key::down, key::down, key::end, key::down, key::page_up}).type("bb").press({key::enter});
    EXPECT_EQ(list.run(), 6);
    // The start gives 3, Home 1, two steps down 3 and 5, and End 6. Down at the end stays at 6 but
    // is reported again. Page Up leads to 1, and the two letters b to 3, "Basia", and 6, "Bogdan".
    EXPECT_EQ(seen, (std::vector{3, 1, 3, 5, 6, 6, 1, 3, 6}));

    // An end key returns the current line like Enter, and ended_by tells which key it was. Esc
    // returns 0.
    list.end_keys = {key::f4};
    console.press({key::f4});
    EXPECT_EQ(list.run(), 3);
    EXPECT_EQ(list.ended_by, key::f4);
    console.press({key::esc});
    EXPECT_EQ(list.run(), 0);
    EXPECT_TRUE(console.finished());
}

TEST(Menu, ScrollsWithinItsRowsAndStaysWhileAKeyActs)
{
    ScriptedConsole console;
    Menu list;
    for (int i = 1; i <= 50; ++i)
        list.lines.push_back("pozycja " + std::to_string(i) + ".");
    list.row = 3;
    list.last_row = 10;
    list.pressed = [&](int key, int line) {
        // False hands the key back to the menu, without which Enter could not end it. True means
        // that the key has been dealt with and the menu stays.
        if (key != key::del)
            return false;
        EXPECT_TRUE(console.shows("pozycja 50."));
        list.lines.erase(list.lines.begin() + line - 1);
        return true;
    };
    console.press({key::end})
        .look([&] {
            EXPECT_EQ(row_of(console, "pozycja 50."), 9);
            EXPECT_EQ(row_of(console, "pozycja 45."), 4);
            EXPECT_FALSE(console.shows("pozycja 44."));
        })
        .press({key::del, key::enter});
    EXPECT_EQ(list.run(), 49);
}

TEST(HintList, ReachesEveryKeyOfTheStatusLine)
{
    ScriptedConsole console;
    // The hints join keys in several ways, by a slash, a plus or an underscore. F2/F3 makes two
    // lines of the list, and the entry for moving makes none, which leaves the nine keys below.
    const Hints hints{
        "F2/F3-Sl`ownik,Ctrl+F5-Opis,Shift+F6-Druk,Alt_F4-Dane,Ctrl_W-Zapis,Plus-Zaznaczenie,Ctrl+Ins-Kopia,\x18-Ruch,Esc-Koniec"_t};
    const std::vector<int> keys{key::f2,     key::f3,   key::ctrl_f5,  key::shift_f6, key::alt_f4,
                                key::ctrl_w, key::plus, key::ctrl_ins, key::esc};
    // F12 opens the list, and as many steps down as the line's index reach it. Enter closes the
    // list, and read_key returns the chosen key as if it had been pressed.
    for (std::size_t line = 0; line < keys.size(); ++line) {
        console.press({key::f12}).look([&] { EXPECT_TRUE(console.shows("Ctrl+F5     Opis")); });
        for (std::size_t i = 0; i < line; ++i)
            console.press({key::down});
        console.press({key::enter});
        EXPECT_EQ(read_key(), keys[line]);
    }
    // F12 within the list must not open a second one, or a single Esc would leave the first open
    // and Home would not come through.
    console.press({key::f12, key::f12, key::esc, key::home});
    EXPECT_EQ(read_key(), key::home);
}

TEST(Progress, ShowsHowFarAndHearsEsc)
{
    ScriptedConsole console;
    Progress outer{"Przedsiebiorstwa"};
    EXPECT_FALSE(outer.interrupted());
    {
        // The inner progress has no title of its own, so the outer one's must stay on the screen.
        // The first number is greater than the second, and the window has to stand that too.
        Progress inner;
        inner.show(7, 5);
        EXPECT_TRUE(console.shows("Przedsiebiorstwa"));
        // The interruption is noticed without using up the waiting Home, which read_key still gets
        // after the inner progress has ended.
        console.interrupt().press({key::home});
        EXPECT_TRUE(inner.interrupted());
    }
    EXPECT_EQ(read_key(), key::home);
    console.close_terminal();
    EXPECT_THROW(Notice{"Prosze czekac"}, ProgramEnd);
}

TEST(Surroundings, AskForTheTables)
{
    {
        ScriptedConsole console;
        // Enter goes on trying, Esc gives up, and the last Enter closes the report.
        console.press({key::enter, key::esc, key::enter});
        EXPECT_TRUE(table_surroundings().go_on_trying("Rekord jest zajety"));
        EXPECT_FALSE(table_surroundings().go_on_trying("Rekord jest zajety"));
        table_surroundings().report("Brak miejsca");
        EXPECT_EQ(console.messages().back(), "Brak miejsca");
    }
    // The console has been destroyed at the end of the block, and what it had set up for the
    // tables must be gone with it.
    EXPECT_FALSE(table_surroundings().report);
}

TEST(Surroundings, AllowNoOtherWaitInsideAChange)
{
    ScriptedConsole console;
    // One of the two keys must remain. While the change lives, message throws before it reads a
    // key, and just the question about a busy record uses one.
    console.press({key::enter, key::enter});
    const Transaction change;
    EXPECT_THROW(message("Zapisano."), std::logic_error);
    EXPECT_TRUE(table_surroundings().go_on_trying("Rekord jest zajety"));
    EXPECT_FALSE(console.finished());
}

TEST(TextEditor, EditsLongTexts)
{
    ScriptedConsole console;
    std::string text = "jeden\r\ndwa";
    // Enter and the pasted line both break the line, which gives "pol" and "tora". Down leads to
    // the end of "dwa", where Del finds nothing to delete and Backspace takes the "a".
    console.press({key::end, key::enter})
        .type("pol")
        .press({key::pasted_line})
        .type("tora")
        .press({key::down, key::del, key::backspace, key::ctrl_w});
    EXPECT_TRUE(edit_text(text, "Opis"));
    EXPECT_EQ(text, "jeden\r\npol\r\ntora\r\ndw");

    console.type("x").press({key::esc});
    EXPECT_FALSE(edit_text(text, "Opis"));
    // Saving an unchanged text also returns false, so true means that there is something new to
    // store.
    console.press({key::ctrl_w});
    EXPECT_FALSE(edit_text(text, "Opis"));
    EXPECT_EQ(text, "jeden\r\npol\r\ntora\r\ndw");

    // A long paragraph goes on in the next row; the cursor moves through it by rows.
    text = std::string(40, 'a') + " " + std::string(40, 'b');
    // Ins turns on overwriting, so "c" replaces the first "b" of the second row. Up and End lead
    // to the blank after the last "a", which "d" replaces. The length stays 81.
    console.look([&] { EXPECT_EQ(row_of(console, "bbb"), row_of(console, "aaa") + 1); })
        .press({key::down, key::ins})
        .type("c")
        .press({key::up, key::end})
        .type("d")
        .press({key::ctrl_w});
    EXPECT_TRUE(edit_text(text, "Opis"));
    EXPECT_EQ(text, std::string(40, 'a') + "dc" + std::string(39, 'b'));
    EXPECT_TRUE(console.finished());
}

TEST(TextViewer, ReachesEveryPartOfTheText)
{
    ScriptedConsole console;
    // The first line has 213 characters, so "prawy" comes into sight only when End moves the view
    // to the right. It ends in a bare line feed and the others in a pair, and both must be
    // understood.
    std::string text = "poczatek" + std::string(200, '.') + "prawy\n";
    for (int i = 0; i < 100; ++i)
        text += "\tx\r\n";
    text += "dol";
    console.look([&] { EXPECT_TRUE(console.shows("poczatek")); })
        .press({key::end})
        .look([&] { EXPECT_TRUE(console.shows("prawy")); })
        .press({key::home, key::ctrl_page_down})
        .look([&] { EXPECT_TRUE(console.shows("dol")); })
        .press({key::esc});
    view_text(text, "Raport");
    EXPECT_TRUE(console.finished());
}
