/*
 * Drives a Browse through a scripted console and compares the screen and the current record with
 * what is expected. Keys and looks are queued in order and nothing happens until the screen runs;
 * a look then sees what the keys before it have left. Looks thus run after the loops that queue
 * them, and what they capture by reference must live until the end of the test. Rows come from a
 * range of a table or from a plain list in memory.
 */
#include "tests/screen/fixture.h"

#include <vector>

namespace dorva::test {
namespace {

class BrowseTest : public ScreenTest {
protected:
    BrowseTest()
    {
        list.column("Name", person.name);
        list.column("Number", person.number);
    }
    // Keys left over fail the test, as they show that the screen was left before the script was
    // through.
    void run(Browse& shown)
    {
        Screen screen{shown, "Persons", "Esc-Koniec"};
        screen.run();
        EXPECT_TRUE(console.finished());
    }

    Browse list{person};
};

TEST_F(BrowseTest, CutsALongTextToKeepAnAmountInTheFirstView)
{
    add({"Nowak"});
    // Sixty characters with a Z at the end, so the whole text is found on the screen only if
    // nothing was cut off.
    const std::string number = std::string(59, 'n') + "Z";
    list.column("Invoice", [&] { return number; });
    list.column("To pay", [] { return Money::from_grosze(123456); }).in_first_view();
    list.show(person.by_name.range("A"));
    console.look([&] { EXPECT_TRUE(console.shows("1 234.56") && console.shows("nn\x1A")); });
    // Two steps reach the Invoice column, which is then shown in full; one more reaches the
    // amount.
    console.press({key::right, key::right}).look([&] { EXPECT_TRUE(console.shows(number)); });
    console.press({key::right}).look([&] { EXPECT_TRUE(console.shows("1 234.56")); }).press({key::esc});
    run(list);
}

TEST_F(BrowseTest, MovesThroughAllRows)
{
    Lines names;
    // Counting from 101 gives names of equal length, so their order as text is that of their
    // numbers; P10 would come before P2.
    for (int i = 1; i <= 40; ++i)
        names.push_back("P" + std::to_string(100 + i));
    add(names);
    // A row behind the range: paging down has to stop at person 40 and not run into it.
    add({"other firm"}, "B");
    list.show(person.by_name.range("A"));

    const std::vector<int> downs(20, key::down);
    // The numbers are those of persons, 16 to a page. Page Down moves cursor and page by 16, from
    // 3 with top 1 to 19 with top 17. After that the top stops at 25, since 25 to 40 fill the
    // page, and the cursor at 40.
    const struct {
        std::initializer_list<int> keys;
        int current, top, bottom;
    } steps[] = {
        {{}, 1, 1, 16},
        {{key::up}, 1, 1, 16},
        {{key::down, key::down}, 3, 1, 16},
        {{key::page_down}, 19, 17, 32},
        {{key::page_down}, 35, 25, 40},
        {{key::page_down}, 40, 25, 40},
        {{key::down}, 40, 25, 40},
        {{key::page_up}, 24, 9, 24},
        {{key::up}, 23, 9, 24},
        {{key::ctrl_page_up}, 1, 1, 16},
        {{key::page_up}, 1, 1, 16},
        {{key::ctrl_page_down}, 40, 25, 40},
        {{key::up, key::up, key::up, key::up, key::up, key::up, key::up, key::up}, 32, 25, 40},
    };
    const auto name = [](int number) { return "P" + std::to_string(100 + number); };
    for (const auto& step : steps)
        console.press(step.keys).look([&] {
            EXPECT_EQ(trim(person.name()), name(step.current));
            EXPECT_EQ(rows(5, 5), name(step.top));
            EXPECT_EQ(rows(20, 20), name(step.bottom));
            EXPECT_EQ(console.colours(5 + step.current - step.top)[2], 'P'); // the cursor
        });
    console.press({key::esc});
    run(list);
}

// What the user types, and where that takes him.
TEST_F(BrowseTest, SearchesAsTheUserTypes)
{
    // Capitals sort before small letters, which gives KOWALCZYK, Kot, Kowalski, while the search
    // takes either case.
    add({"Adam", "KOWALCZYK", "Kowalski", "Kot", "Lis", "L`uk"_t, "Zys"});
    list.show(person.by_name.range("A"), "Wg nazwy");

    // Each step goes on from the one before: first the text, then the key unless it is 0.
    // Backspace shortens the text but leaves the cursor on a row that fits: at kowal it stays on
    // Kowalski, though KOWALCZYK comes earlier, and the c then goes back to that one.
    const struct {
        Text typed;
        int then;
        Text found, caption;
    } steps[] = {
        {"k"_t, 0, "KOWALCZYK"_t, "Wg nazwy: k"_t},
        {"owals"_t, 0, "Kowalski"_t, "Wg nazwy: kowals"_t},
        {"xa"_t, key::backspace, "Kowalski"_t, "Wg nazwy: kowalsx"_t},
        {""_t, key::backspace, "Kowalski"_t, "Wg nazwy: kowals"_t},
        {""_t, key::backspace, "Kowalski"_t, "Wg nazwy: kowal"_t},
        {"c"_t, 0, "KOWALCZYK"_t, "Wg nazwy: kowalc"_t},
        {""_t, key::down, "Kot"_t, "Wg nazwy"_t}, // a new search begins here
        {"l`"_t, 0, "L`uk"_t, "Wg nazwy: l`"_t},
        {""_t, key::f10, "Adam"_t, "Wg nazwy"_t},
        {"kr"_t, 0, "Kot"_t, "Wg nazwy: kr"_t}, // the next one
        {""_t, key::f10, "Adam"_t, "Wg nazwy"_t},
        {"zz"_t, 0, "Zys"_t, "Wg nazwy: zz"_t}, // the last one
    };
    for (const auto& step : steps) {
        console.type(step.typed);
        if (step.then)
            console.press({step.then});
        console.look([&] {
            EXPECT_EQ(trim(person.name()), step.found);
            EXPECT_EQ(trim(console.row(23)), step.caption);
        });
    }
    console.press({key::esc});
    run(list);
}

TEST_F(BrowseTest, FindsNumbersWithoutTheirBlanksAndWithDashes)
{
    add(Lines(25, "x"));
    list.show(person.by_number.range("A"), "Wg numeru");
    // Table::number() is the record number, which the field of the same name hides. The typed 2
    // finds the right-aligned "   2".
    console.type("2").look([&] { EXPECT_EQ(person.Table::number(), 2u); });
    // The text is now 2-4 and finds 24. With the 9 it becomes 249, beyond the last number, so the
    // cursor goes to 25.
    console.type("-4").look([&] { EXPECT_EQ(person.Table::number(), 24u); });
    console.type("9").look([&] { EXPECT_EQ(person.Table::number(), 25u); }).press({key::esc});
    run(list);
}

TEST_F(BrowseTest, ShowsASelection)
{
    add({"Adam", "Anna", "Kot", "KOWALSKI", "KOWAL", "Lis"});
    Screen screen{list, "Persons"};
    screen.on({key::f3}, [&] { list.select(); });
    list.show(person.by_name.range("A"), "Wg nazwy");

    const auto shows = [&](Text typed, Text names) {
        return [&, typed, names] {
            EXPECT_EQ(trim(console.row(23)), typed);
            EXPECT_EQ(rows(), names);
        };
    };
    console.press({key::f3}).type("kow").press({key::enter}).look(shows("Wg nazwy: kow"_t, "KOWAL KOWALSKI"_t));
    console.type("als").look([&] { EXPECT_EQ(trim(person.name()), "KOWALSKI"); });
    console.press({key::f10, key::backspace}).look(shows("Wg nazwy: kow"_t, "KOWAL KOWALSKI"_t)); // never below the selection
    // Nothing fits xyz: the second Enter closes the message, and the former selection stays.
    console.press({key::f3}).type("xyz").press({key::enter, key::enter}).look(shows("Wg nazwy: kow"_t, "KOWAL KOWALSKI"_t));
    // The field opens with the old selection and the cursor at its start, so three Dels empty it;
    // an empty selection shows all rows again.
    console.press({key::f3, key::del, key::del, key::del, key::enter});
    console.look(shows("Wg nazwy"_t, "Adam Anna KOWAL KOWALSKI Kot Lis"_t)).press({key::esc});
    screen.run();
    EXPECT_EQ(console.messages(), Lines{"Brak danych spel`niaja`cych podany warunek selekcji !"_t});
}

// A register of two sides: what is typed belongs to one of them.
TEST_F(BrowseTest, SearchesOneSide)
{
    add({"Adam", "Ewa"}, "A");
    add({"Beata", "Ewa"}, "B");
    list.show(person.by_name.range(), "Wg nazwy");
    // Typed text is sought behind the B. So e passes over the Ewa of A, and a, which no name in B
    // begins with, goes to Beata and not to Adam.
    list.search_behind("B");
    console.type("e").look([&] { EXPECT_EQ(person.firm() + trim(person.name()), "BEwa"); });
    console.press({key::backspace}).type("a").look([&] { EXPECT_EQ(trim(person.name()), "Beata"); }).press({key::esc});
    run(list);
}

TEST_F(BrowseTest, ScrollsSideways)
{
    add({"Adam"});
    person.go(1);
    Browse wide{person};
    wide.column("Name", person.name);
    // Three of these columns fit beside the name, so the fourth Right is the first that has to
    // scroll.
    for (int i = 1; i <= 9; ++i)
        wide.column("Heading " + std::to_string(i), [i] { return Money::from_grosze(i * 100'000'000); })
            .picture("999 999 999.99");
    // Entering this column changes the range and its caption while the screen is running.
    wide.column("Remarks", [] { return std::string(200, 'r'); }).entered([&] {
        wide.show(person.by_name.range("A"), "Entered");
    });
    wide.freeze(1);

    const auto headings = [&](Text shown) {
        return [&, shown] { EXPECT_EQ(join(split(trim(part(console.row(3), 2, 76)), " "), ""), shown); };
    };
    console.look(headings("NameHeading1Heading2Heading3"_t));
    console.press({key::right, key::right, key::right}).look(headings("NameHeading1Heading2Heading3"_t));
    console.press({key::right}).look(headings("NameHeading2Heading3Heading4"_t));
    console.press({key::left, key::left, key::left}).look(headings("NameHeading1Heading2Heading3"_t));
    console.press({key::end}).look(headings("NameRemarks"_t)).look([&] { EXPECT_EQ(trim(console.row(23)), "Entered"); });
    console.press({key::home}).look(headings("NameHeading1Heading2Heading3"_t)).press({key::esc});
    run(wide);
}

TEST_F(BrowseTest, ShowsCellsByTheirTypes)
{
    add({"Adam"});
    person.go(1);
    add_bill("1", 1234567);
    Browse types{bill};
    types.column("Amount", bill.amount);
    types.column("Long;heading", [] { return Date{2024, 2, 29}; }).footing([] { return "Sum: 1"; });
    // An empty date still takes up its ten places, as blanks.
    types.column("Empty", [] { return Date{}; });
    types.column("Flag", [] { return true; });
    types.column("Rate", [] { return 23.5; }).picture("99.99 %");
    types.column("Text", [] { return "text"; }).width(3);
    console.look([&] {
        EXPECT_EQ(rtrim(part(console.row(3), 2, 76)), "      Amount   Long         Empty        Flag      Rate   Tex");
        EXPECT_EQ(rtrim(part(console.row(4), 2, 76)), "               heading");
        EXPECT_EQ(rtrim(part(console.row(6), 2, 76)),
                  "1 234 567.00 \xB3 29.02.2024 \xB3            \xB3 Tak  \xB3 23.50 % \xB3 tex");
        EXPECT_EQ(rtrim(part(console.row(20), 2, 76)), "               Sum: 1");
    });
    console.press({key::esc});
    run(types);
}

TEST_F(BrowseTest, WalksAList)
{
    Lines towns{"Gdan`sk"_t, "Krako`w"_t, "Kielce"_t, "L`o`dz`"_t};
    std::size_t position = 2;
    Browse listed{[&] { return towns.size(); }, position};
    listed.column("Town", [&] { return towns[position]; });
    Screen screen{listed, "Towns"};
    // The action just erases; the browse brings position back into the list. Erasing at 2 puts the
    // fourth town there, and erasing that one too leaves two towns, so position becomes 1.
    screen.on({key::del}, [&] { towns.erase(towns.begin() + static_cast<std::ptrdiff_t>(position)); });

    const auto stands_on = [&](Text town) { return [&, town] { EXPECT_EQ(towns[position], town); }; };
    // The towns are not sorted: k finds the first one that fits from the top, at 1, and ki goes on
    // to Kielce at 2.
    console.look(stands_on("Kielce"_t)).type("k").look(stands_on("Krako`w"_t)).type("i").look(stands_on("Kielce"_t));
    console.press({key::del}).look(stands_on("L`o`dz`"_t)).press({key::del}).look(stands_on("Krako`w"_t));
    console.press({key::del, key::del}).look([&] { EXPECT_TRUE(console.shows("Brak danych")); });
    console.press({key::down, key::up, key::page_down, key::ctrl_page_up, key::esc});
    screen.run();
}

TEST_F(BrowseTest, SearchesByColumnAndTellsAll)
{
    add({"Adam", "Ewa", "Jan"});
    Transaction change;
    for (RecordNumber number : {1u, 3u}) {
        ASSERT_TRUE(person.go(number) && change.lock(person));
        person.town = "Stary Sa`cz"_t;
    }
    ASSERT_TRUE(change.commit());
    list.column("Miasto", person.town).hidden();
    list.show(person.by_name.range("A"));
    person.go(1);

    const auto stands_on = [&](Text name) { return [&, name] { EXPECT_EQ(trim(person.name()), name); }; };
    console.look([&] { EXPECT_FALSE(console.shows("Miasto")); });
    console.press({key::ctrl_f3}).look([&] { EXPECT_TRUE(console.shows("Kolumna: Name")) << "under the cursor"; });
    // Left from the first column goes round to the last, Miasto, which can be searched although it
    // is hidden.
    console.press({key::up, key::left, key::enter}); // the last column
    // The text is found inside the field and in either case. The search begins behind the current
    // row, so it passes Adam, who fits too, and Ewa, who has no town.
    console.type("sa`cz"_t).press({key::enter}).look(stands_on("Jan"_t));
    console.press({key::ctrl_f3, key::ctrl_w}).look(stands_on("Adam"_t)); // the same again, round the end
    console.press({key::ctrl_f1}).look([&] { EXPECT_TRUE(console.shows("Miasto: Stary Sa`cz"_t)); });
    console.press({key::esc, key::esc});
    run(list);
}

}
}
