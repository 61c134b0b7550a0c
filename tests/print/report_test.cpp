/*
 * Runs whole reports by scripted keys and compares the saved text file with a drawn table; layouts
 * and conditions are also checked directly. In the report tests the keys are queued first and a
 * call to print or run then consumes them, so their order must follow the dialog's screens. Where
 * a printout is wanted, save_and_leave is queued last and printed reads the file afterwards. The
 * records come from test::Books, and the expected sums rest on its figures.
 */
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/ini.h"
#include "platform/print/internal/report_layouts.h"
#include "platform/print/internal/report_parts.h"
#include "platform/print/settings.h"

#include "tests/print/invoices.h"
#include "tests/print/printout.h"

namespace dorva {
namespace {

class ReportTest : public testing::Test {
protected:
    // What follows Ctrl+W: into the proposed file, and out of the dialog.
    void save_and_leave()
    {
        // These calls just queue input; nothing happens until a report runs. The look in between
        // is carried out when the script reaches it, while the message about the saved file is on
        // the screen.
        console_.press({key::ctrl_w}).answer("Plik tekstowy").press({key::ctrl_w});
        console_.look([&] { EXPECT_TRUE(console_.shows("Wydruk zapisano") && console_.shows(main_folder())); });
        console_.press({key::enter, key::esc});
    }
    static std::string printed()
    {
        const std::string text = replaced(read_file("WYDRUKI\\Wykaz faktur.txt").value_or("-"), "\r\n", "\n");
        // The leading newline matches the one after R"( in the expected texts, and a page break
        // becomes a line that can be seen there. A missing file shows up as "-".
        return '\n' + replaced(text, "\f", "(nowa strona)\n");
    }

    MainFolder folder_;
    ScriptedConsole console_;
    test::Books books_;
};

TEST_F(ReportTest, PrintsWhatTheUserMakesByKeys)
{
    Report report{".fak", {"Wykaz faktur", "P: Firma"}};
    books_.describe(report);
    console_
        .press({key::f2, key::down, key::enter})                    // by contractor
        .press({key::ctrl_page_down, key::ins})                     // copies too,
        .press({key::up, key::up, key::left, key::left, key::left}) // in the first place
        .type("rodz")                                               // only sales
        .press({key::enter, key::enter})
        .type("kontr") // to a contractor from the list
        .press({key::enter, key::f2, key::enter})
        .look([&] { EXPECT_TRUE(console_.shows("zawiera C`wikl`a"_t)); });
    save_and_leave();
    // These names are the columns the dialog starts with; the keys above add Kopie and move it to
    // the front. The sales are FV/001 and FV/002, and the contractor condition leaves the second.
    report.print({"Numer dokumentu", "Kontrahent", "Wartos`c` dokumentu"_t});
    EXPECT_EQ(printed(), R"(
Wykaz faktur                                   Str. 1
P: Firma
Warunki: Rodzaj równe Sprzedaż; Kontrahent zawiera Ćwikła
┌───────┬───────────┬───────────────────┬──────────────┐
│ Kopie │ Numer     │ Kontrahent        │      Wartość │
│       │ dokumentu │                   │    dokumentu │
├───────┼───────────┼───────────────────┼──────────────┤
│     1 │ FV/002    │ Ćwikła sp. z o.o. │ 1 234 567.89 │
├───────┼───────────┼───────────────────┼──────────────┤
│ Razem │           │                   │ 1 234 567.89 │
└───────┴───────────┴───────────────────┴──────────────┘
Wydruk z systemu DORVA
)");
}

TEST_F(ReportTest, PrintsDetailsLineByLineWithTotalsOverAPageBreak)
{
    // Of 13 lines the first page uses 11: two of title, four of table heading, three rows, the
    // bottom rule and the closing line. That moves FZ/017 to page two.
    const Temporarily page_length{p_licz_wie, 13};
    Report report{".fak", {"Wykaz faktur"}};
    books_.describe(report);
    books_.describe_payments(report);
    save_and_leave();
    report.print({"Numer dokumentu", "Wartos`c` dokumentu"_t, "Data zapl`aty"_t, "Kwota zapl`acona"_t}, [](Lines& title) {
        title.push_back("Stan na dzien`: 31.03.2024"_t);
        return true;
    });
    // FV/001 takes two lines for its payments, but its amount is printed and added once, so the
    // total is 1 235 818.39 and not 1 236 818.39.
    EXPECT_EQ(printed(), R"(
Wykaz faktur                                Str. 1
Stan na dzień: 31.03.2024
┌───────────┬──────────────┬────────────┬───────────┐
│ Numer     │      Wartość │ Data       │     Kwota │
│ dokumentu │    dokumentu │ zapłaty    │ zapłacona │
├───────────┼──────────────┼────────────┼───────────┤
│ FV/001    │     1 000.00 │ 20.01.2024 │    400.00 │
│           │              │ 03.02.2024 │    600.00 │
│ FV/002    │ 1 234 567.89 │ 15.03.2024 │     10.00 │
└───────────┴──────────────┴────────────┴───────────┘
Wydruk z systemu DORVA
(nowa strona)
Wykaz faktur                                Str. 2
Stan na dzień: 31.03.2024
┌───────────┬──────────────┬────────────┬───────────┐
│ Numer     │      Wartość │ Data       │     Kwota │
│ dokumentu │    dokumentu │ zapłaty    │ zapłacona │
├───────────┼──────────────┼────────────┼───────────┤
│ FZ/017    │       250.50 │            │           │
├───────────┼──────────────┼────────────┼───────────┤
│ Razem     │ 1 235 818.39 │            │  1 010.00 │
└───────────┴──────────────┴────────────┴───────────┘
Wydruk z systemu DORVA
)");
}

TEST_F(ReportTest, KeepsLayoutsAndTellsWhatTheListNoLongerKnows)
{
    // A call builds a new Report, so choices reach a later call through the saved layout. With
    // false, the list lacks a column that the layout names.
    const auto make = [&](bool with_copies) {
        Report report{".fak", {"Wykaz faktur"}};
        report.order("Numeru", [&] { return books_.invoices.by_number.range(); });
        report.column("Numer", books_.invoices.number);
        report.column("Data", books_.invoices.date);
        if (with_copies)
            report.column("Kopie", books_.invoices.copies);
        report.print({"Numer"});
    };
    // The date from 30 January on, two copies at least, both columns printed.
    console_.press({key::down, key::enter})
        .type("30012024")
        .press({key::ctrl_w, key::ins, key::ins, key::enter, key::up, key::space})
        .press({key::down})
        .type("2")
        .press({key::ctrl_w, key::f3, key::enter})
        .type("Moje")
        .press({key::enter, key::esc});
    make(true);

    // Picks the saved layout. FV/002 passes the date but has one copy, and FV/001 fails both
    // conditions, so FZ/017 remains.
    console_.press({key::f3, key::down, key::enter});
    save_and_leave();
    make(true);
    EXPECT_EQ(printed(), R"(
Wykaz faktur          Str. 1
Warunki: Data od 30.01.2024; Kopie co najmniej 2
┌────────┬────────────┬───────┐
│ Numer  │ Data       │ Kopie │
├────────┼────────────┼───────┤
│ FZ/017 │ 31.01.2024 │     2 │
├────────┼────────────┼───────┤
│ Razem  │            │     2 │
└────────┴────────────┴───────┘
Wydruk z systemu DORVA
)");

    // The unknown column and its condition are dropped together with one message, which the second
    // Enter answers.
    console_.press({key::f3, key::down, key::enter, key::enter, key::esc});
    make(false);
    EXPECT_EQ(console_.messages().back(),
              "Ukl`ad \"Moje\" zapisano w innej wersji programu.\n"
              "Pominie`to to, czego lista jux` nie zna:\nKolumna: Kopie\nWarunek: Kopie co najmniej"_t);

    // Deleting asks for confirmation; afterwards no layout may be left under the key.
    console_.press({key::f3, key::down, key::del}).answer("Tak").press({key::esc, key::esc});
    make(true);
    EXPECT_EQ(saved_layouts(report::Parts{.key = ".fak", .title = {}, .columns = {}, .orders = {}}), Lines{});
}

// Both columns are headed Kwota, so the heading alone cannot tell which one a saved entry means.
// The settings are all on the second, index 1; a lookup that stopped at the first match would give
// them to index 0.
TEST_F(ReportTest, LayoutsTellColumnsOfTheSameHeadingApart)
{
    const report::Column amount{"Kwota", {}, zero_zl, nullptr};
    const report::Parts parts{.key = ".fak", .title = {}, .columns = {amount, amount}, .orders = {{"Numeru", {}}}};
    const report::Condition filled{report::Condition::Test::at_least, round2(5), zero_zl};
    // conditions and totalled run parallel to columns, with an empty entry where a column has no
    // condition; printed holds indexes into columns.
    ASSERT_TRUE(write_layout(parts, {.name = "Moje", .printed = {1}, .conditions = {{}, filled}, .totalled = {false, true}}));

    const report::Layout read = read_layout(parts, "Moje").value();
    EXPECT_EQ(read.printed, std::vector<std::size_t>{1});
    EXPECT_EQ(read.totalled, (std::vector{false, true}));
    EXPECT_TRUE(!read.conditions[0] && read.conditions[1]);
}

// Text is compared without regard to case or outer spaces. A blank bound of between leaves that
// side open, so 31 January to no date takes in 1 March, but an amount of 0 is a real bound and
// keeps out 0.01. An upper text bound also takes in a word that starts with it: A to Ć holds for
// Ćwikła but not for Dąb.
TEST(ReportCondition, HoldsByTheTypeOfItsColumn)
{
    using report::Condition;
    using Test = Condition::Test;
    const auto text = [](const std::string& value) { return PrintValue{value}; };
    const auto amount = [](int grosze) { return PrintValue{Money::from_grosze(grosze)}; };
    const PrintValue no_date{Date{}}, january{Date{2024, 1, 31}}, march{Date{2024, 3, 1}};
    struct Case {
        Condition condition;
        PrintValue value;
        bool holds;
    };
    const Case cases[]{
        {{Test::contains, text("z`ol`"_t)}, text("C`WIKL`A"_t), false},
        {{Test::contains, text("wikl` "_t)}, text("C`WIKL`A"_t), true},
        {{Test::begins, text("c`w"_t)}, text("  C`wikl`a"_t), true},
        {{Test::equals, text("ab")}, text("AB   "), true},
        {{Test::between, text("A"), text("C`"_t)}, text("C`wikl`a"_t), true},
        {{Test::between, text("A"), text("C`"_t)}, text("Da`b"_t), false},
        {{Test::between, text("D"), text("")}, text("C`wikl`a"_t), false},
        {{Test::between, no_date, january}, march, false},
        {{Test::between, january, no_date}, march, true},
        {{Test::between, amount(0), amount(0)}, amount(1), false},
        {{Test::at_most, amount(0)}, amount(-1), true},
        {{Test::at_least, amount(100)}, amount(100), true},
        {{Test::differs, amount(100)}, amount(100), false},
        {{Test::empty}, no_date, true},
        {{Test::filled}, text("  "), false},
    };
    // The pointer difference gives the index of the failing case.
    for (const Case& example : cases)
        EXPECT_EQ(example.condition.holds(example.value), example.holds) << &example - cases;
}

TEST_F(ReportTest, WorksOnEveryMarkedRecordOnce)
{
    Report report{".wdz", {"Kasowanie faktur"}};
    books_.describe(report);
    Lines met;
    console_.press({key::f7, key::ctrl_page_up, key::ins, key::ins, key::enter, key::ctrl_w, key::esc});
    // The inner function runs with the invoices cursor on a marked record. It erases that record
    // in the middle of the walk, and still the next one must be neither skipped nor met twice.
    report.run([&](const Report::Each& each) {
        each([&] {
            met.push_back(trim(books_.invoices.number()));
            Transaction change;
            // The lock comes before the erase, and a failed ASSERT_TRUE leaves just this inner
            // function, not the test.
            ASSERT_TRUE(change.lock(books_.invoices));
            change.erase(books_.invoices);
            ASSERT_TRUE(change.commit());
        });
    });
    // Ins pressed twice from the top marks the first two by number, so FZ/017 is the one record
    // left.
    EXPECT_EQ(met, (Lines{"FV/001", "FV/002"}));
    EXPECT_EQ(books_.invoices.count(), 1U);
}

}
}
