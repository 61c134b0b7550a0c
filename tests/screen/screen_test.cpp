/*
 * Drives whole screens: panes that depend on each other, actions tied to keys, hints, offers for
 * empty lists and the ways to leave. An action changes records or moves a cursor, and the screen
 * then has to draw the rows again and find the current one. Keys and looks are queued first and
 * used up by screen.run, so a look sees the state after the keys before it.
 */
#include "tests/screen/fixture.h"

#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"

namespace dorva::test {
namespace {

// Persons, and below them the bills of the one under the cursor.
class TwoPanes : public ScreenTest {
protected:
    TwoPanes()
    {
        persons.column("Name", person.name);
        // Moving the cursor gives the lower pane a new range. The number is right-aligned to four
        // characters in both tables, so it serves as the key as it stands.
        persons.moved([&] { bills.show(bill.by_person.range(person.number)); });
        bills.column("Amount", bill.amount);
        add({"Adam", "Ewa", "Jan"});
        for (int zloty : {10, 20})
            add_bill("1", zloty);
        add_bill("3", 30);
        persons.show(person.by_name.range("A"), "Wg nazwy");
        screen.panes({&persons, &bills});
    }

    // The lines given include frame and headings: the rows begin two lines further down, at 5 and
    // 13.
    Browse persons{person, 3, 8}, bills{bill, 11, 16};
    Screen screen{persons, "Persons", "Ins-Add"};
};

TEST_F(TwoPanes, FollowEachOther)
{
    const auto look = [&](Text names, Text amounts) {
        return [&, names, amounts] {
            EXPECT_EQ(rows(5, 8), names);
            EXPECT_EQ(rows(13, 16), amounts);
        };
    };
    bills.hints("Tab-Persons");
    console.look(look("Adam Ewa Jan"_t, "10.00 20.00"_t));
    console.press({key::down}).look(look("Adam Ewa Jan"_t, ""_t)).look([&] { EXPECT_TRUE(screen.focused(persons)); });
    console.press({key::up, key::tab, key::down}).look([&] {
        EXPECT_EQ(bill.amount(), Money::from_grosze(2000));
        EXPECT_TRUE(console.row(24).find("Tab") != std::string::npos);
        // The bills are shown without a caption, so this line goes blank once they have the focus.
        EXPECT_EQ(trim(console.row(23)), "");
        EXPECT_EQ(console.colours(5)[2], 'p'); // marked, but without the cursor
        EXPECT_EQ(console.colours(14)[2], 'P');
    });
    console.press({key::tab}).type("j").look(look("Adam Ewa Jan"_t, "30.00"_t)).press({key::esc});
    EXPECT_EQ(screen.run(), key::esc);
}

TEST_F(TwoPanes, AnEmptyPaneOffersAndSendsBack)
{
    int asked = 0;
    // The first time nothing is added and the focus goes back to the persons; the second time the
    // new bill keeps it.
    screen.on({key::ins}, [&] {
        if (++asked == 2)
            add_bill("2", 40);
    });
    // The condition ties the offer to the focus: merely moving to Ewa, who has no bills, does not
    // ask.
    screen.when_empty(key::ins, [&] { return screen.focused(bills); });
    console.press({key::down, key::tab}).look([&] {
        EXPECT_EQ(asked, 1);
        EXPECT_TRUE(screen.focused(persons));
    });
    console.press({key::tab}).look([&] {
        EXPECT_EQ(asked, 2);
        EXPECT_TRUE(screen.focused(bills));
        EXPECT_EQ(rows(13, 16), "40.00");
    });
    console.press({key::esc});
    screen.run();
}

TEST_F(TwoPanes, ChangeTheirLayout)
{
    Browse all{person};
    all.column("All", person.name);
    screen
        .on({key::f9},
            [&] {
                // This list and persons share one table, so its current record carries over when
                // the panes are exchanged.
                all.show(person.by_number.range("A"));
                screen.panes({&all});
            })
        .on({key::f8}, [&] {
            screen.panes({&persons, &bills});
        });
    console.press({key::down, key::down, key::f9}).look([&] {
        EXPECT_EQ(rows(), "Adam Ewa Jan");
        EXPECT_EQ(trim(person.name()), "Jan"); // the current record stays
    });
    console.press({key::up, key::f8}).look([&] {
        EXPECT_EQ(rows(13, 16), "");
        EXPECT_EQ(trim(person.name()), "Ewa");
    });
    console.press({key::esc});
    screen.run();
}

class ScreenLoop : public ScreenTest {
protected:
    ScreenLoop() { list.column("Name", person.name); }

    Browse list{person};
    Screen screen{list, "Persons", "Esc-Koniec"};
};

// Actions only move cursors and change records; the screen finds its way back.
TEST_F(ScreenLoop, ShowsWhatAnActionLeft)
{
    add({"Adam", "Beata", "Ewa", "Jan", "Lis"});
    const auto rename = [&](Text name) {
        return [&, name] {
            Transaction change;
            ASSERT_TRUE(change.lock(person));
            // The name is part of the order, so the record changes its row: Beata, the second,
            // becomes Zofia, the last.
            person.name = name;
            ASSERT_TRUE(change.commit());
        };
    };
    screen.on({key::del}, [&] { erase(person); });
    screen.on({key::f2}, rename("Zofia"_t)).on({key::f3}, [&] {
        Transaction change;
        ASSERT_TRUE(change.lock(person));
        person.firm = "B"; // leaves the range
        ASSERT_TRUE(change.commit());
    });
    // Beata has been renamed by the time F4 is pressed, so this seek fails and the screen has to
    // go back to Jan.
    screen.on({key::f4}, [&] { person.by_name.seek("A", "Beata"); });
    // One leaves the table without a current record, the other closes it; after both the list has
    // to return to its row.
    screen.on({key::f5}, [&] { person.leave(); }).on({key::f6}, close_tables);
    list.show(person.by_name.range("A"));

    const struct {
        int key;
        Text current, all;
    } steps[] = {
        {key::down, "Beata"_t, "Adam Beata Ewa Jan Lis"_t},
        {key::f2, "Zofia"_t, "Adam Ewa Jan Lis Zofia"_t}, // the cursor goes with its record
        {key::up, "Lis"_t, "Adam Ewa Jan Lis Zofia"_t},
        {key::f3, "Zofia"_t, "Adam Ewa Jan Zofia"_t}, // what followed
        {key::del, "Jan"_t, "Adam Ewa Jan"_t},        // nothing followed: the last
        {key::f4, "Jan"_t, "Adam Ewa Jan"_t},         // the action found nothing
        {key::f5, "Jan"_t, "Adam Ewa Jan"_t},
        {key::f6, "Jan"_t, "Adam Ewa Jan"_t},
        {key::del, "Ewa"_t, "Adam Ewa"_t},
        {key::del, "Adam"_t, "Adam"_t},
    };
    for (const auto& step : steps)
        console.press({step.key}).look([&] {
            EXPECT_EQ(trim(person.name()), step.current) << step.all;
            EXPECT_EQ(rows(), step.all);
        });
    console.press({key::del}).look([&] { EXPECT_TRUE(console.shows("Brak danych")); }).press({key::down, key::esc});
    screen.run();
}

TEST_F(ScreenLoop, TellsOfTheKeysThatDoSomething)
{
    add({"Adam", "Beata"});
    int edited = 0;
    // An entry has a hint, keys, a condition and an action. While the condition is false the hint
    // is missing and the key does nothing: F4 is pressed on Adam and on Beata, yet edited ends at
    // 1. The entry without keys is a hint alone.
    screen.offer({{"F4-Edit", {key::f4}, [&] { return trim(person.name()) == "Adam"; }, [&] { ++edited; }}, {"F3-Find", {}}});
    list.show(person.by_name.range("A"));
    const auto hints = [&](Text text) { return [&, text] { EXPECT_EQ(trim(first(console.row(24), 70)), text); }; };
    console.press({key::f4}).look(hints("F4-Edit F3-Find Esc-Koniec"_t));
    console.press({key::down, key::f4}).look(hints("F3-Find Esc-Koniec"_t)).press({key::esc});
    screen.run();
    EXPECT_EQ(edited, 1);
}

TEST_F(ScreenLoop, AnActionEndsASearch)
{
    add({"Adam", "Beata"});
    list.show(person.by_name.range("A"), "Wg nazwy");
    // Even an action that does nothing ends the search; otherwise the typed text would become
    // BeAd.
    screen.on({key::f4}, [] {});
    console.type("Be").press({key::f4}).type("Ad").look([&] { EXPECT_EQ(list.typed(), "Ad"); }).press({key::esc});
    screen.run();
}

TEST_F(ScreenLoop, ShowsWhatOthersChange)
{
    add({"Adam", "Ewa", "Jan"});
    // A second cursor on the same table plays the part of another user.
    Person other{person};
    int deleted = 0;
    screen.on({key::del}, [&] { ++deleted; });
    list.show(person.by_name.range("A"));

    console.look([&] { other.go(3), erase(other); }).idle().look([&] { EXPECT_EQ(rows(), "Adam Ewa"); });
    // The record is gone by the time that the user wants to delete it: not the next one instead.
    console.look([&] { other.go(1), erase(other); }).press({key::del}).look([&] {
        EXPECT_EQ(rows(), "Ewa");
        EXPECT_EQ(deleted, 0);
    });
    // A change to another row does not hold up the key: Ewa is still there, so the action runs.
    console.look([&] { add({"Lis"}); }).press({key::del}).look([&] { EXPECT_EQ(deleted, 1); }).press({key::esc});
    screen.run();
}

TEST_F(ScreenLoop, LeavesWhenItMay)
{
    const auto leaves_by = [&](int key) {
        console.press({key});
        return screen.run();
    };
    for (int key : {key::esc, key::ctrl_w, key::ctrl_enter})
        EXPECT_EQ(leaves_by(key), key);

    // These keys leave only when there is a row to choose, so on the empty list it takes Esc to
    // end the run.
    screen.ends_on({key::enter, key::f4});
    console.press({key::enter}); // there is nothing to choose
    EXPECT_EQ(leaves_by(key::esc), key::esc);
    add({"Adam"});
    list.show(person.by_name.range("A"));
    EXPECT_EQ(leaves_by(key::f4), key::f4);

    screen.may_leave([] { return !confirm(false, "Czy kontynuowac` przegla`d ?"_t); });
    // The question is whether to go on, and it opens on No. Left and Enter say yes, so the screen
    // stays; after Ctrl+W a plain Enter says no, and that key is returned.
    console.press({key::esc, key::left, key::enter, key::ctrl_w, key::enter});
    EXPECT_EQ(screen.run(), key::ctrl_w);
}

TEST_F(ScreenLoop, AnEmptyListOffersOnceAndLeaves)
{
    int asked = 0;
    bool add_one = false;
    const auto offer = [&] {
        ++asked;
        if (add_one)
            add({"Adam"});
    };
    list.show(person.by_name.range("A"));
    screen.when_empty(offer);
    // No key is queued: the offer brings no row, and the run ends by itself as if by Esc.
    EXPECT_EQ(screen.run(), key::esc);
    EXPECT_EQ(asked, 1);

    add_one = true;
    console.look([&] { EXPECT_EQ(rows(), "Adam"); }).press({key::esc});
    screen.run();
    EXPECT_EQ(asked, 2);
}

TEST_F(ScreenLoop, DrawsDetailsOfTheCurrentRecord)
{
    add({"Adam", "Ewa"});
    Browse upper{person, 3, 9};
    upper.column("Name", [&] {
        // The copy has a position of its own, so leaving its record does not disturb the row being
        // drawn.
        Person{person}.leave();
        return person.name();
    });
    Screen screen{upper, "Persons"};
    screen.details([&](Window& panel) {
        panel.print(13, 5, "Name: " + person.name());
        // This goes on the window itself and not on the panel, and it has to be gone once the
        // cursor moves to Ewa.
        if (trim(person.name()) == "Adam")
            screen.window().print(0, 1, "[the first]", Colour::field);
        person.leave(); // looked something up
    });
    console.look([&] {
        EXPECT_TRUE(console.shows("Name: Adam"));
        EXPECT_TRUE(console.shows("[the first]"));
    });
    console.press({key::down}).look([&] {
        EXPECT_TRUE(console.shows("Name: Ewa"));
        EXPECT_FALSE(console.shows("[the first]"));
    });
    console.press({key::esc});
    screen.run();
}

TEST_F(ScreenLoop, EditsACellInPlace)
{
    add_bill("1", 10);
    Browse bills{bill};
    const std::vector<const Field*> fields{&bill.person, &bill.amount}; // as a sheet of many columns has them
    // field is captured by value because the loop variable is gone by the time the colour is asked
    // for.
    for (const Field* field : fields)
        bills.column(field->name(), *field).colour([&, field] { return field == &bill.amount ? Colour::note : Colour::plain; });
    Screen screen{bills, "Bills"};
    screen.on({key::enter, Screen::any_character}, [&] {
        // The changes go into a copy, whose own field is looked up by name, since the pointers in
        // fields lead to bill. The record is locked and written only after edit_cell returns true,
        // so Esc leaves the amount at 25.
        auto edited = detached(bill);
        Field& field = *edited.field(fields[static_cast<std::size_t>(bills.current_column())]->name());
        // The first function refuses amounts below zero; the second is what F2 does, here putting
        // in 7.
        if (!edit_cell(
                bills, field, [&] { return edited.amount() >= zero_zl; }, [&] { edited.amount = round2(7); }))
            return;
        Transaction change;
        ASSERT_TRUE(change.lock(bill));
        bill.take(edited);
        ASSERT_TRUE(change.commit());
    });
    console.look([&] { EXPECT_NE(console.colours(5).find("nnnnn"), std::string::npos); });
    console.press({key::right}).type("25").press({key::enter}).look([&] { EXPECT_TRUE(console.shows(" 25.00")); });
    console.press({key::enter, '3', key::esc}).look([&] { EXPECT_EQ(bill.amount(), round2(25)); });
    console.press({key::enter, key::f2, key::enter}).look([&] { EXPECT_EQ(bill.amount(), round2(7)); });
    // In a text the typed character replaces just the one under the cursor, so "   1" becomes "9
    // 1", whereas typing 25 replaced the whole amount.
    console.press({key::left}).type("9").press({key::enter}).look([&] { EXPECT_EQ(bill.person(), "9  1"); });
    console.press({key::esc});
    screen.run();
}

}
}
