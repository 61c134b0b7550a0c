/*
 * Drives the screen of the register, rozr_ind, through a scripted console. Keys, answers and
 * checks are queued first; they are played when rozr_ind is called, and an Esc at the end of the
 * script lets it return. The screen shares the global records rozrach and kontrahe with the tests,
 * which read there what is under the cursor. The settings rr_order and rr_zapldok choose the view
 * and the documents listed, so they are set before the call. The rules for marking are also tested
 * directly, without the screen.
 */
#include "settlements/register/register_screen.h"

#include "tests/settlements/interest/debts.h"

#include "platform/console/dialog.h"
#include "settlements/register/marked_documents.h"
#include "suite/settings/settlement_settings.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

using namespace dorva;

namespace {

// The documents are known by one letter.
class RegisterScreen : public Register {
protected:
    RegisterScreen()
    {
        p_query = 1;
        Debts::add_rates();
    }

    // Leaves rozrach on the new document, so a pay() that follows pays this one. The amount is
    // given in the currency as well, as a foreign document is registered with that: "EUR" and 30
    // make 30 EUR.
    static void add(std::string_view symbol, std::string_view number, double value, Date due,
                    std::string_view contractor = "     1", std::string_view currency = "PLN")
    {
        auto document = entry(symbol, number, value);
        document.kontrahent = contractor;
        document.data_plat = due;
        document.waluta = currency;
        document.wartosc_n = document.wartosc;
        ASSERT_TRUE(zapis_rozr(document));
    }

    // What stands in a column, counted from 0, in these rows of the screen.
    std::string cells(std::size_t column, int top = 5, int bottom = 20) const
    {
        // Splits a row at the vertical lines of the frame. Column 0 is the third part, as two come
        // before it. Blank cells and rows with too few lines are skipped, so the result tells the
        // order of the entries but not their rows.
        Lines found;
        for (int row = top; row <= bottom; ++row)
            if (const Lines parts = split(console.row(row), "\xB3"); parts.size() > column + 2 && !blank(parts[column + 2]))
                found.push_back(trim(parts[column + 2]));
        return join(found, " ");
    }
    std::string documents() const { return cells(2); }
    // In the view by contractors the documents stand in the lower pane, from row 15, one column
    // further left.
    std::string documents_of_contractor() const { return cells(1, 15, 20); }

    // One date is fixed and long gone, the other moves with today, so that a document due then
    // does not become overdue as time passes.
    const Date past{2024, 5, 20}, future = Date::today() + 10;
};

TEST_F(RegisterScreen, ShowsOneSideOrBoth)
{
    add("Fa ", "A", 100, past);
    add("Fo ", "B", 100, past);
    console.look([&] {
        EXPECT_EQ(documents(), "Fa  A Fo  B");
        EXPECT_TRUE(console.shows("Do zapl`aty"_t)) << "amounts are seen at once, names to the left";
    });
    // The check reads rozrach, which the screen keeps on the document under its cursor.
    console.type("2024").look([&] { EXPECT_EQ(rozrach.dokument(), "Fa "); });
    console.press({key::f10}).type("2024").look([&] { EXPECT_EQ(rozrach.dokument(), "Fo "); }).press({key::esc});
    rozr_ind();

    console.look([&] { EXPECT_EQ(documents(), "Fo  B"); }).press({key::esc});
    // "z" shows the liabilities alone, so Fa A is not listed.
    rozr_ind("z");
}

TEST_F(RegisterScreen, CutsALongNumberToShowWhatIsToPay)
{
    add("Fa ", std::string(40, 'n'), 1'234'567, past);
    // The amount to pay has to stay visible beside a number of forty characters, in the list of
    // receivables as in that of both sides.
    for (const std::string_view side : {"s", ""}) {
        console.look([&] { EXPECT_TRUE(console.shows("Do zapl`aty"_t) && console.shows("1 234 567.00")); }).press({key::esc});
        rozr_ind(side);
    }
}

TEST_F(RegisterScreen, ListsContractorsWithTheirDocuments)
{
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, past, "     2");
    add("Fa ", "C", 100, past, "     2");
    // The cursor is on B when the view changes to contractors, so it opens on Nowak and not on the
    // first one.
    console.press({key::down, key::f9, '6', key::enter});
    console.look([&] {
        EXPECT_EQ(cells(0, 5, 10), "Kowalski Nowak");
        EXPECT_EQ(trim(kontrahe.skrot()), "Nowak") << "the contractor of the document that was under the cursor";
        EXPECT_EQ(documents_of_contractor(), "Fa  B Fa  C");
    });
    console.press({key::up}).look([&] { EXPECT_EQ(documents_of_contractor(), "Fa  A"); });
    // In the lower pane F9 reorders the documents of the contractor, and his list stays. In the
    // upper pane the same keys go back to the plain list, where the cursor keeps the document C.
    console.press({key::down, key::tab, key::down, key::f9, '2', key::enter});
    console.look([&] { EXPECT_EQ(documents_of_contractor(), "Fa  B Fa  C"); });
    console.press({key::tab, key::f9, '2', key::enter}).look([&] {
        EXPECT_EQ(documents(), "Fa  A Fa  B Fa  C");
        EXPECT_EQ(trim(rozrach.nr_dowodu()), "C");
    });
    console.press({key::esc});
    rozr_ind("s");
}

TEST_F(RegisterScreen, EditsAndCopiesTheDocumentUnderTheCursor)
{
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 200, past);
    // The last document, B, is edited from 200 to 250.
    console.press({key::ctrl_page_down, key::enter}).go_to("Wartos`c` w zl`"_t).type("250").press({key::ctrl_w});
    // The copy starts with the values of B, so its number is cleared before "C" is typed. B must
    // keep its 250 when the copy is saved with 70.
    console.press({key::ctrl_ins}).go_to("Numer dokumentu").press({key::ctrl_y}).type("C");
    console.go_to("Wartos`c` w zl`"_t).type("70").press({key::ctrl_w, key::esc});
    rozr_ind("s");
    EXPECT_EQ(to_pay("A"), zl(100));
    EXPECT_EQ(to_pay("B"), zl(250));
    EXPECT_EQ(to_pay("C"), zl(70));
}

TEST_F(RegisterScreen, DeletesNothingThatWasPaidMeanwhile)
{
    add("Fa ", "A", 1000, past);
    // Another station holds A and pays it in full when released. That happens while the question
    // about deleting is on the screen.
    test::HoldingStation other{[](const auto& hold) { return hold() && find("A") && (pay(1000), true); }};
    console.press({key::del}).look([&] { EXPECT_TRUE(other.release()); }).answer("Tak");
    // The "Tak" was given for an unpaid document, so it is refused. The second Del finds the
    // payment and warns of it; at the end A is still there, with nothing to pay.
    is_told(changed_meanwhile).press({key::del});
    is_told("Jego zapl`aty zostana` usunie`te."_t).press({key::esc});
    rozr_ind("s");
    EXPECT_EQ(to_pay("A"), zero_zl);
}

TEST_F(RegisterScreen, FindsADateAsItIsShownOrAsYearMonthDay)
{
    add("Fa ", "A", 100, {2024, 6, 1});
    add("Fa ", "B", 100, {2024, 6, 2});
    add("Fa ", "C", 100, {2024, 6, 3});
    console.press({key::f9, '3', key::enter}); // the cursor goes to the column of the due date
    // The checks run later, inside rozr_ind, when the variables of this loop are gone. So the
    // expected number is copied into the check.
    for (const auto& [typed, found] : {std::pair{"20240603", "C"}, {"02.06.2024", "B"}})
        console.press({key::ctrl_f3, key::ctrl_y}).type(typed).press({key::enter}).look([number = found] {
            EXPECT_EQ(trim(rozrach.nr_dowodu()), number);
        });
    console.press({key::esc});
    rozr_ind("s");
}

TEST_F(RegisterScreen, HasTheDescriptionsOfAContractorAndTheColoursOfBothPanes)
{
    add("Fa ", "A", 100, past);
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    change(kontrahe, {{"blok_opis", "Tylko gotowka"}});
    rr_order = 6;
    // Opens a window with a key, looks for the text and closes it with Esc, so the script goes on
    // in the same pane.
    const auto opens = [&](int pressed, Text text) {
        console.press({pressed}).look([this, text] { EXPECT_TRUE(console.shows(text)) << text; }).press({key::esc});
    };
    opens(key::ctrl_q, "Tylko gotowka"_t);
    opens(key::ctrl_k, "Niewiarygodny"_t);
    // The description is written from the pane of contractors. Tab then goes to the documents,
    // where the same Ctrl+K explains other colours.
    console.press({key::ctrl_f5}).type("Dzwonic rano").press({key::ctrl_w, key::tab});
    opens(key::ctrl_k, "Dokumenty przeterminowane"_t);
    console.press({key::esc});
    rozr_ind("s");
    EXPECT_EQ(trim(kontrahe.opis()), "Dzwonic rano");
}

TEST_F(RegisterScreen, ShowsAndColoursDocumentsByTheirState)
{
    // A is overdue, B is not due yet, C is paid in full, D is overpaid by 20, and E corrects the
    // paid C, so its -10 waits to be given back. Status 2 leaves out D and E as well as C: it
    // lists what is still to be paid. Status 3 keeps just the overdue A.
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, future);
    add("Fa ", "C", 100, past);
    pay(100);
    add("Fa ", "D", 100, past);
    pay(120);
    ASSERT_TRUE(zapis_rozr(correction("E", -10, "C")));
    const struct {
        int status;
        std::string_view documents;
    } cases[]{{1, "Fa  A Fa  B Fa  C Fa  D Kf  E"}, {2, "Fa  A Fa  B"}, {3, "Fa  A"}};
    // Both views have to filter alike. The view by contractors opens on the current record of
    // kontrahe, which is therefore found first.
    for (const auto& [status, listed] : cases) {
        rr_zapldok = status;
        rr_order = 2;
        console.look([&] { EXPECT_EQ(documents(), listed); }).press({key::esc});
        rozr_ind("s");
        rr_order = 6;
        ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
        console.look([&] { EXPECT_EQ(documents_of_contractor(), listed); }).press({key::esc});
        rozr_ind("s");
    }

    rr_zapldok = 1;
    rr_order = 2;
    // The cursor goes to the last row, E, so that its highlight does not hide the colours of A to
    // D in rows 5 to 8. These four have four different states, and so four colours.
    console.press({key::ctrl_page_down}).look([&] {
        std::string colours;
        for (int row = 5; row < 9; ++row)
            colours += console.colours(row)[6];
        EXPECT_EQ(colours, "aopg");
        EXPECT_EQ(cells(0, 5, 8), mark_sign() + " " + mark_sign());
    });
    console.press({key::esc});
    rozr_ind("s");
}

TEST_F(RegisterScreen, OffersADocumentWhenThereIsNone)
{
    // Makes a check to be run later. The text is copied, since the parameter is gone by then.
    const auto shown = [&](Text text) { return [&, text] { EXPECT_TRUE(console.shows(text)) << text; }; };
    console.look(shown("Rejestr rozrachunko`w (zobowia`zania) jest pusty !"_t)).press({key::esc});
    rozr_ind("z");

    // A view without documents stays, so that another one can be chosen.
    add("Fa ", "A", 100, future);
    // A is due in the future, so the list of overdue documents is empty until the user asks for
    // all of them.
    rr_zapldok = 3;
    console.look(shown("Brak danych"_t));
    console.press({key::alt_f7}).answer("Wszystkie").look([&] { EXPECT_EQ(documents(), "Fa  A"); }).press({key::esc});
    rozr_ind();

    // The pane of a contractor gives the focus back.
    rr_zapldok = 1;
    rr_order = 6;
    // Nowak has no documents, so Tab opens the form of a new one for him. After Esc the arrow must
    // move among the contractors again, to Kowalski with his A.
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     2"));
    console.press({key::tab}).look(shown("Kontrahent: Nowak"_t)).press({key::esc, key::up});
    console.look([&] { EXPECT_EQ(documents_of_contractor(), "Fa  A"); }).press({key::esc});
    rozr_ind();
}

TEST_F(RegisterScreen, AsksBeforeADocumentIsDeleted)
{
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, past);
    // Enter takes the proposed answer, which deletes nothing. After "Tak" the last row is gone,
    // and the cursor has to move to A.
    console.press({key::ctrl_page_down, key::del, key::enter}).look([&] { EXPECT_EQ(documents(), "Fa  A Fa  B"); });
    console.press({key::del}).answer("Tak").look([&] {
        EXPECT_EQ(documents(), "Fa  A");
        EXPECT_EQ(trim(rozrach.nr_dowodu()), "A");
    });
    console.press({key::esc});
    rozr_ind();
}

TEST_F(RegisterScreen, MarksOverdueDocumentsForDemands)
{
    // The demands are made for the day `past`. B is paid and D falls due a day later, so neither
    // is listed.
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, past);
    pay(100);
    add("Fe ", "C", 30, past - 1, "     2", "EUR");
    add("Fa ", "D", 50, past + 1);
    add("Fa ", "E", 7, past);
    console.look([&] { EXPECT_EQ(documents(), "Fa  A Fa  E Fe  C"); });
    // Checks the sums, kept apart by currency, and the count of signs in the column of marks.
    const auto marked = [&](std::string_view sum, std::size_t count) {
        return [&, sum, count] {
            EXPECT_TRUE(console.shows(sum)) << console.row(1);
            EXPECT_EQ(split(cells(0), " ").size(), count);
        };
    };
    // Plus marks A, 100. Ctrl+Plus adds the rest: 30 EUR from C, and 100 + 7 PLN.
    console.press({key::plus})
        .look(marked("[100.00 PLN]", 1))
        .press({key::ctrl_plus})
        .look(marked("[30.00 EUR + 107.00 PLN]", 3));
    // A second Plus on A takes its mark back, so 7 PLN stays. The cursor has then moved on to E,
    // which the next window names.
    console.press({key::up, key::plus}).look(marked("[30.00 EUR + 7.00 PLN]", 2));
    console.press({key::ctrl_f5}).look([&] { EXPECT_TRUE(console.shows("Dok.: Fa -E")); }).press({key::esc});
    console.press({key::ins, key::del, key::enter, key::ctrl_minus}).look([&] { EXPECT_EQ(cells(0), ""); });
    console.press({key::esc});
    rr_order = 2;
    rozr_ind("s", {}, past);

    ASSERT_TRUE(find("D"));
    // With 250 documents marked another one is refused; Enter closes the message, and the count
    // stays.
    MarkedDocuments full(250);
    console.press({key::enter});
    EXPECT_FALSE(mark_for_demand(full, rozrach));
    EXPECT_EQ(full.size(), 250u);
}

TEST_F(RegisterScreen, MarksDocumentsForOneNote)
{
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, past);
    add("Fe ", "C", 100, past, "     1", "EUR");
    add("Oo ", "D", 100, past);
    add("No ", "E", 100, past);
    add("Fo ", "F", 100, past);
    add("Fa ", "G", 100, past);
    pay(100);

    MarkedDocuments marked;
    // The first mark decides the currency of the note, so the EUR document below is refused for
    // its currency.
    ASSERT_TRUE(find("A") && mark_for_note(marked, rozrach));
    const struct {
        std::string_view number, symbol;
        Text reason;
    } refused[]{
        {"C", "Fe ", "Wybrana waluta to: PLN !"_t},
        {"D", "Oo ", "Pozycja jest dokumentem odsetek !"_t},
        {"E", "No ", "Pozycja jest dokumentem noty odsetkowej !"_t},
        {"F", "Fo ", "Pozycja nie jest dokumentem nalex`nos`ci"_t},
        {"G", "Fa ", "Pozycja jest cal`kowicie zapl`acona !"_t},
    };
    // mark_for_note judges the record it is given, so rozrach is moved to the document first.
    // Enter closes the message with the reason.
    for (const auto& [number, symbol, reason] : refused) {
        ASSERT_TRUE(find(number, symbol));
        console.press({key::enter});
        mark_for_note(marked, rozrach);
        EXPECT_NE(console.messages().back().find(reason), std::string::npos) << console.messages().back();
    }
    EXPECT_EQ(marked.size(), 1u);

    ASSERT_TRUE(find("A"));
    // A is marked already, so another call asks whether to take the mark off. The Enter answers
    // the first call with the proposed denial, the "Tak" is kept for the second.
    console.press({key::enter}).answer("Tak");
    mark_for_note(marked, rozrach);
    EXPECT_EQ(marked.size(), 1u) << "stays when the question is denied";
    mark_for_note(marked, rozrach);
    EXPECT_TRUE(marked.empty());
}

TEST_F(RegisterScreen, KeepsWhatIsMarkedForANote)
{
    add("Fa ", "A", 100, past);
    add("Fa ", "B", 100, past, "     2");
    rr_order = 6;
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1"));
    // Plus marks the document in the lower pane, and Del on it is refused. The N and the sum stay;
    // the N goes when the cursor visits the other contractor and comes back.
    console.press({key::tab, key::plus, key::del, key::enter}).look([&] {
        EXPECT_NE(console.messages().back().find("Operacja nie jest mox`liwa !"_t), std::string::npos);
        EXPECT_EQ(cells(0, 15, 20), mark_sign() + " N");
        EXPECT_TRUE(console.shows("[100.00 PLN]"));
    });
    // The marks are those of one contractor.
    console.press({key::tab, key::down, key::up}).look([&] { EXPECT_EQ(cells(0, 15, 20), mark_sign()); }).press({key::esc});
    rozr_ind("s");
}

}
