/*
 * Checks interest notes, which gather the interest of several marked documents into a single
 * register entry. `Tworz_noty` takes the marked record numbers and gives the record of the note,
 * or 0 when none was issued. The note keeps its details as text, from which `daj_czastki` and
 * `Druk_note` restore the letter later. Scripts are queued before the call that reads them. The
 * last tests try the text format without the register.
 */
#include "settlements/interest/interest_notes.h"

#include "documents/types.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/settings.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/note_printing.h"
#include "settlements/interest/note_tables.h"
#include "settlements/register/register_screen.h"
#include "suite/enterprise_folder.h"
#include "suite/settings/settlement_settings.h"
#include "tables/przelwez.h"
#include "tests/settlements/interest/debts.h"
#include "tests/support/stations.h"

using namespace dorva;
using namespace std::string_literals;

namespace {

// Three invoices that bear 140.65, 19.15 and 9.58.
struct InterestNotes : Debts {
    InterestNotes()
    {
        add_rates();
        qen_data = end_of_october;
        p_graf = false;
        rr_ewid_p = 3;
        for (const auto& [number, value] : {std::pair{"1", 10'000}, {"2", 1000}, {"3", 500}}) {
            invoice(number, value);
            marked.push_back(rozrach.number());
        }
        EXPECT_TRUE(find("1"));
        pay_on({2023, 9, 20}, 4000);
    }

    MarkedDocuments marked;

    ScriptedConsole& issue() { return console.press({key::enter, key::ctrl_w, key::ctrl_w}).answer("Tabela 1"); }
    void issue_unprinted()
    {
        // Leaving the printout does not undo the note. The cursor is then put on it for the test
        // to read.
        issue().press({key::esc});
        ASSERT_TRUE(rozrach.go(Tworz_noty(marked).issued));
    }
    ScriptedConsole& print_to(std::string_view file)
    {
        return console.press({key::ctrl_w})
            .answer("Plik tekstowy")
            .press({key::ctrl_y})
            .type(file)
            .press({key::enter, key::enter});
    }
    static std::string printed(std::string_view file) { return from_utf8(read_file(file).value_or("")); }

    static std::string notes_on_invoices()
    {
        // One semicolon for each invoice that is found: ";;;" means that all three exist and none
        // has a note.
        std::string notes;
        for (const char* number : {"1", "2", "3"})
            notes += find(number) ? trim(rozrach.dok_noty() + trim(rozrach.nr_noty())) + ";" : "";
        return notes;
    }
};

#define EXPECT_HOLDS(text, sought) EXPECT_NE((text).find(sought), std::string::npos) << to_utf8(text)

TEST_F(InterestNotes, AreIssuedShownReprintedAndDeletedInTheRegister)
{
    std::string number;
    console.press({key::ctrl_page_up, key::plus, key::plus, key::ctrl_f7, key::plus, key::plus, key::esc});
    issue();
    print_to("first.txt").look([&] {
        number = "No " + trim(rozrach.nr_dowodu());
        EXPECT_EQ(rozrach.wartosc(), zl(169.38));
        EXPECT_EQ(trim(rozrach.uwagi()), "Na podst. 3 dok.");
        // Added after the first printing, this rate would change interest reckoned anew; the
        // reprint must equal the first letter, so it has to use what the note keeps.
        add_rate({2023, 10, 1}, 50);
    });
    console.press({key::f2});
    sees("Fa  3").press({key::esc, key::f7});
    print_to("again.txt").press({key::esc});
    rozr_ind("s", "     1");

    const RecordNumber note = rozrach.number();
    EXPECT_EQ(notes_on_invoices(), number + ";" + number + ";" + number + ";");
    EXPECT_EQ(Ost_dok_noty(true, "s", "PLN").value().number, 2);
    EXPECT_HOLDS(printed("first.txt"), "| Fa  1                         | 01.08.2023 | 31.08.2023 |          10 000.00 |"
                                       "          10 000.00 |             140.65 |   61|");
    EXPECT_HOLDS(printed("first.txt"), "169 zl` 38 gr"_t);
    EXPECT_EQ(printed("again.txt"), printed("first.txt"));

    ASSERT_TRUE(rozrach.go(note) && kasuj_rekord(rozrach));
    EXPECT_EQ(notes_on_invoices(), ";;;");
}

TEST_F(InterestNotes, KeepTheirPartsWhenNotPrinted)
{
    add(correction("K", -100, "2"), {2023, 10, 10});
    issue_unprinted();
    const NoteParts parts = daj_czastki(rozrach.opis());
    EXPECT_EQ(memo_of(parts), rozrach.opis());
    table::Przelwez demand;
    ASSERT_TRUE(demand.all().first());
    EXPECT_EQ(demand.wartosc(), rozrach.wartosc());
    // 11 500 is the full value of the three invoices, without the payment of 4000 or the
    // correction.
    EXPECT_HOLDS(demand.tytulem(), "do 3 dok. Nie zapl`acono 11 500.00"_t);

    print_to("parts.txt");
    ASSERT_TRUE(Druk_note(rozrach, parts, false));
    const std::string letter = printed("parts.txt");
    // 10 000 for 20 days bears 20.14 + 44.11 = 64.25, then 6000 for 41 days bears 26.47 + 49.93 =
    // 76.40. Together they give the 61 days and 140.65 of the last row.
    for (
        const std::string_view row : {
            "| Fa  1                         | 01.08.2023 | 31.08.2023 |        10000.00 | 20.09.2023 |   20|         4000.00 |           64.25 |",
            "|                               |            |            |         6000.00 | 30.10.2023 |   41|            0.00 |           76.40 |",
            "|                                          Podsumowanie:  |         6000.00 |            |   61|         4000.00 |          140.65 |",
        })
        EXPECT_HOLDS(letter, row);
    EXPECT_HOLDS(letter, replaced(trim(transform(rozrach.wartosc())), ".", " zl` "_t));

    sees("Fa  3").press({key::esc});
    View_note(demand);
}

TEST_F(InterestNotes, CloseTheirTableOnEveryPageOfEveryCopy)
{
    ASSERT_TRUE(write_file(folder_of_enterprise(p_przds()) + "NOTA_ODS.TXT", "#40#1x#99 #65\r\n~~\r\n#63#\r\n~~rest"));
    p_licz_wie = 9;
    rr_notods = 2;
    rr_przelew = 3;
    issue().go_to("Liczba egz").type("2").go_to("Szeroko").type("0");
    print_to("pages.txt");
    Tworz_noty(marked);

    const std::string letter = printed("pages.txt");
    // Splitting gives one piece more than there are matches; the full stop keeps something behind
    // a match at the very end.
    const auto times = [&](std::string_view text) { return split(letter + ".", text).size() - 1; };
    EXPECT_EQ(times("Kowalski                   0,00"), 2u) << to_utf8(letter);
    EXPECT_EQ(times("11 500,00"), 2u);
    EXPECT_EQ(times("|   61| 20.09.2023 |"), 2u);
    // More table heads than copies mean a table that runs over several pages; each head needs its
    // closing line.
    EXPECT_GT(times("| Data dok."), 2u);
    EXPECT_EQ(times("-/"), times("| Data dok."));
    EXPECT_EQ(times("Fa ") + times("rest") + times("#"), 0u);
}

TEST_F(InterestNotes, LeaveOutWhatBearsNothing)
{
    invoice("4", 0.1);
    marked.push_back(rozrach.number());
    ASSERT_TRUE(find("2") && kasuj_rekord(rozrach));
    console.press({key::up, key::up, key::del}).answer("Tak");
    issue();
    is_told("W bazie danych brak dokumentu Fa  2 !");
    sees("Dla dokumentu Fa  4").press({key::enter, key::esc});
    ASSERT_TRUE(rozrach.go(Tworz_noty(marked).issued));
    // Only invoice 1 is left: 2 is gone from the register, 3 was taken off the list and 0.10 bears
    // less than half a grosz.
    EXPECT_EQ(rozrach.wartosc(), zl(140.65));
    EXPECT_TRUE(marked.empty());
    EXPECT_TRUE(find("4") && rozrach.dok_noty.empty());
}

TEST_F(InterestNotes, AreGivenUpWithAllTheirDocuments)
{
    console.press({key::ctrl_page_up}).type("FF").press({key::del}).answer("Tak"); // each letter finds the next one
    // The list loses the deleted document at once. Giving up with f8 then empties it, while
    // leaving with esc, as in the test of the busy document, keeps it.
    console.look([&] { EXPECT_EQ(marked, (MarkedDocuments{1, 2})); }).press({key::f8}).answer("Tak");
    EXPECT_EQ(Tworz_noty(marked).issued, 0u);
    EXPECT_TRUE(marked.empty());
}

TEST_F(InterestNotes, RunToTheDayThatWasTyped)
{
    console.press({key::enter}).type("31082023").press({key::ctrl_w});
    sees("Data naliczania odsetek powina").press({key::enter, key::home}).type("06092023");
    console.press({key::ctrl_w, key::ctrl_w}).answer("Tabela 1").press({key::esc});
    ASSERT_TRUE(rozrach.go(Tworz_noty(marked).issued));
    // 6 days at 12.25 % on 10 000, 1000 and 500. The payment of 20 September falls after the typed
    // day, and the term of 14 days still runs from the day of issue.
    EXPECT_EQ(rozrach.wartosc(), zl(20.14 + 2.01 + 1.01));
    EXPECT_EQ(rozrach.data_plat(), end_of_october + 14);
}

TEST_F(InterestNotes, AreNotWrittenWhileADocumentIsBusy)
{
    // The other station keeps invoice 3 locked until `release`. One busy document stops the whole
    // note: no invoice refers to a note and the number is not used up.
    test::HoldingStation other{[&](const auto& hold) {
        Transaction change;
        return change.lock(rozrach, marked.back()) && hold();
    }};
    issue();
    sees("Dokument Fa  3").press({key::enter, key::esc, key::esc});
    EXPECT_EQ(Tworz_noty(marked).issued, 0u);
    EXPECT_TRUE(other.release());
    EXPECT_EQ(marked.size(), 3u);
    EXPECT_EQ(notes_on_invoices(), ";;;");
    EXPECT_EQ(Ost_dok_noty(true, "s", "PLN").value().number, 1);
}

TEST_F(InterestNotes, DoNotShareANumberThatTwoStationsWereOffered)
{
    const NewNumber offered = Ost_dok_noty(true, "s", "PLN").value();
    // Runs after the number was offered: another note takes it and the counter of the document
    // type moves on, so that the first try fails and the second gets 2.
    console.press({key::enter, key::ctrl_w, key::ctrl_w}).look([&] {
        auto faster = entry("No ", offered.composed(end_of_october), 5);
        faster.kontrahent = "     2";
        add(faster);
        Transaction change;
        table::Dokument type;
        EXPECT_TRUE(find_document_type(type, p_przds(), p_zkld(), "No ") && issue_number(change, type, 1, [] { return false; }) &&
                    change.commit());
    });
    console.answer("Tabela 1");
    sees("jux` istnieje !"_t).press({key::enter, key::ctrl_w, key::ctrl_w}).answer("Tabela 1").press({key::esc});
    ASSERT_TRUE(rozrach.go(Tworz_noty(marked).issued));
    EXPECT_EQ(szabl_num(offered.szablon, rozrach.nr_dowodu()), 2);
    EXPECT_EQ(rozrach.rozr_odn(), "     5");
}

TEST_F(InterestNotes, MayRepeatTheNumberOfAnotherContractorsNote)
{
    const NewNumber offered = Ost_dok_noty(true, "s", "PLN").value();
    // The same entry as in the test above, but the counter of the document type is not moved, so
    // the offered number can still be used for this contractor.
    auto other = entry("No ", offered.composed(end_of_october), 5);
    other.kontrahent = "     2";
    add(other);
    issue_unprinted();
    EXPECT_EQ(szabl_num(offered.szablon, rozrach.nr_dowodu()), offered.number);
}

TEST_F(InterestNotes, ChargeARaisingCorrectionOnce)
{
    const RecordNumber invoice = marked[1];
    add(correction("K", 1000, "2"));
    marked = {invoice, rozrach.number()};
    issue_unprinted();
    // Invoice and correction bear 19.15 each. Marked alone, the invoice counts both as one debt of
    // 2000: 4.03 + 17.64 + 16.64 = 38.31, a grosz more from rounding.
    EXPECT_EQ(rozrach.wartosc(), zl(38.30));
    EXPECT_EQ(totals_of({"s", "     1", rozrach.opis()}).unpaid, zl(2000));
    print_to("parts.txt");
    ASSERT_TRUE(Druk_note(rozrach, daj_czastki(rozrach.opis()), false));
    EXPECT_EQ(split(printed("parts.txt"), "| Kf  K").size(), 2u) << to_utf8(printed("parts.txt"));

    marked = {invoice};
    issue_unprinted();
    EXPECT_EQ(rozrach.wartosc(), zl(38.31)) << "an unmarked correction counts in its invoice";
}

TEST_F(InterestNotes, AreRefusedForAnInvoiceThatGotAnotherSinceItWasMarked)
{
    MarkedDocuments slower;
    ASSERT_TRUE(find("2") && mark_for_note(slower, rozrach));
    issue_unprinted();
    const std::string notes = notes_on_invoices();
    issue();
    sees(notes.substr(0, notes.find(';'))).press({key::enter, key::esc, key::f8}).answer("Tak");
    EXPECT_EQ(Tworz_noty(slower).issued, 0u);
    EXPECT_EQ(notes_on_invoices(), notes);

    // Marking an invoice that has a note asks first; after "Tak" it can be charged again.
    sees("byl`a jux` sporza`dzona nota"_t).answer("Tak");
    ASSERT_TRUE(find("2") && mark_for_note(marked, rozrach));
    issue_unprinted();
    EXPECT_EQ(rozrach.wartosc(), zl(19.15));
}

TEST_F(InterestNotes, AreReprintedWholeWithoutOneOfTheirInvoices)
{
    issue_unprinted();
    const table::Rozrach note{rozrach};
    ASSERT_TRUE(find("1") && kasuj_rekord(rozrach) && zapis_rozr(entry("Fa ", "1", 777))); // a namesake of the next year
    print_to("again.txt");
    ASSERT_TRUE(Druk_note(note, daj_czastki(note.opis()), false));
    const std::string letter = printed("again.txt");
    // The new invoice of 777 is not taken for the old one: its columns stay blank, while days and
    // interest come from the note.
    EXPECT_HOLDS(replaced(letter, " ", ""), "|Fa1||||30.10.2023|61||140.65|");
    EXPECT_HOLDS(letter, "169 zl` 38 gr"_t);
    table::Przelwez demand;
    ASSERT_TRUE(demand.go(2));
    EXPECT_EQ(demand.wartosc(), zl(169.38));
}

TEST_F(InterestNotes, NeedTheirDocumentType)
{
    const std::pair<TextField table::Dokument::*, const char*> faults[]{{&table::Dokument::dewizy, "\"TAK\""},
                                                                        {&table::Dokument::rozrach, "status dla"},
                                                                        {&table::Dokument::oper_kier, "\"zakup\""}};
    // No field is put back, so the faults add up and their order matters: each message must come
    // although the earlier faults are still there.
    for (const auto& [field, told] : faults) {
        {
            Transaction change;
            table::Dokument type;
            ASSERT_TRUE(find_document_type(type, p_przds(), p_zkld(), "Dw ") && change.lock(type));
            type.*field = "0";
            ASSERT_TRUE(change.commit());
        }
        is_told(told);
        EXPECT_FALSE(Ost_dok_noty(true, "z", "EUR"));
    }
    EXPECT_TRUE(Ost_dok_noty(true, "z", "PLN"));
}

TEST(NoteMemo, TakesNoBarInANumberForASeparator)
{
    // The second number is split into two literals because a hex escape would take the digit after
    // it too.
    for (const std::string& number : {"1|2"s, "1\xB3"s + "2", std::string(50, '\xB3')}) {
        const std::string lines = memo_of(NoteLines{{"Fa ", number, {}, {}, round2(1000), round2(900), round2(19.15), 61}});
        ASSERT_EQ(lines_in(lines).size(), 1u);
        EXPECT_EQ(rtrim(lines_in(lines)[0].nr_dowodu), number);
        EXPECT_EQ(lines_in(lines)[0].odsetki, round2(19.15));
        EXPECT_TRUE(daj_czastki(lines).empty());

        const InterestPart part{{{2023, 9, 20}, round2(5), "Kf ", number}, 20, 1.5};
        const std::string parts = memo_of(NoteParts{{"Fa ", number, "     1", {part, part}}, {"Fa ", number, "     1", {}}});
        // Only the first line comes back: the second document has no parts. Neither reader takes
        // the other's lines, so both can be tried on the same text.
        EXPECT_EQ(memo_of(daj_czastki(parts)), parts.substr(0, parts.find('\n') + 1));
        EXPECT_TRUE(lines_in(parts).empty());
    }
    const std::string narrow = replaced(" Fa 7 | 01.08.2023 | 31.08.2023 | 1 000.00 | 900.00 | 19.15 |   61\r\n", "|", "\xB3");
    EXPECT_EQ(lines_in(narrow).at(0).odsetki, round2(19.15));
}

TEST(NoteMemo, ReadsOlderParts)
{
    // Fixed columns without separators. The short line is skipped, and the repeated one gives no
    // second document.
    const std::string line = fit("Fa 7", 53) + "     1" + "20230920" + str(4000, 15, 2) + "   20" + str(64.25, 15, 2);
    const NoteParts read = daj_czastki("short\r\n" + line + "\r\n" + line);
    ASSERT_EQ(read.size(), 1u);
    // The payment of 5 August has no kept part, so its row has 0 days, but it still lowers the
    // debt from 4001 to 4000.
    const auto rows = scal_dane(read[0].parts, {{{2023, 8, 5}, round2(1)}, {{2023, 9, 20}, round2(4000)}}, round2(4001));
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].days, 0);
    EXPECT_EQ(rows[1].to_pay, round2(4000));
    EXPECT_EQ(rows[1].odsetki, round2(64.25));
}

}
