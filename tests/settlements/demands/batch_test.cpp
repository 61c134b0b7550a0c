/*
 * Checks demand letters made for many documents at once, from the choice of overdue documents to
 * the printed pages and the register entries. Each test sets up debts, queues all the keys and
 * answers that the dialogue will read, and only then calls g__wezw, druk_przel, r_wezwanie or
 * g_wezwanie. Because the keys are read in the order queued, a dialogue that asks one question
 * more or less goes astray. Results are read back through pages(), registered() and the console's
 * messages.
 */
#include "tests/settlements/demands/overdue.h"

#include "settlements/demands/demanded_documents.h"
#include "settlements/demands/demands.h"
#include "tests/print/printout.h"

using namespace dorva;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::SizeIs;

namespace {

struct Batches : Overdue {
    ScriptedConsole& open_on(std::string_view day) { return console.type(day).press({key::enter}); }
    // Queues one whole run from the list: start, agreement, printout to a file, and Enter for the
    // message that follows. Callers add the keys for what comes after, such as Esc to leave.
    ScriptedConsole& run()
    {
        console.press({key::ctrl_w});
        agree();
        return print().press({key::enter});
    }
};

}

TEST_F(Batches, PrintAndRegisterALetterPerContractorAndCurrency)
{
    owes("2", "4", 40);
    owes("1", "2", 1200.5);
    // The payment goes to the invoice just added, where owes() has left the cursor, so 1200.50
    // comes down to 1000.50.
    pay(200);
    owes("1", "3", 30, "EUR");
    owes("1", "1", 100);
    owes("1", "paid", 5);
    pay(5);
    add(entry("Fo ", "payable", 7));
    open_on("31082023");
    run().press({key::esc});
    g__wezw("s");

    // Contractor 1 gets two letters, because EUR and PLN are not added up: 30.00 EUR, and 100.00 +
    // 1000.50 = 1100.50 PLN. The paid invoice and the payable one bring no entry.
    EXPECT_THAT(registered(), ElementsAre("2 s 1 30.00 EUR", "2 s 1 1100.50 PLN", "2 s 2 40.00 PLN"));
    ASSERT_THAT(pages(), SizeIs(3));
    EXPECT_THAT(pages()[1],
                AllOf(HasSubstr("Kowalski"), HasSubstr("1 100.50 PLN w terminie do dnia 31.12.2030."), Not(HasSubstr("#"))));
    EXPECT_THAT(
        pages()[1],
        HasSubstr("| Fa  1                         | 01.08.2023 | 31.08.2023 |          100.00 |          100.00 |  PLN   |\n"
                  "| Fa  2                         | 01.08.2023 | 31.08.2023 |         1200.50 |         1000.50 |  PLN   |\n"
                  "|---------------------------------------------------------+-----------------+-----------------+--------|\n"
                  "|                                                  Suma:  |         1300.50 |         1100.50 |  PLN   |\n"));
    table::Przelwez entry;
    // The second entry belongs to the PLN letter of contractor 1, the same one as on the second
    // page.
    ASSERT_TRUE(entry.go(2));
    EXPECT_EQ(entry.data(), (Date{2030, 12, 31}));
    // The entry keeps each document with its dates, value, amount to pay and currency. The
    // template's name stands once, after the first document.
    EXPECT_EQ(entry.opis(), "Fa 1                        2023080120230831         100.00         100.00PLNrozrwezw.txt\r\n"
                            "Fa 2                        2023080120230831        1200.50        1000.50PLN\r\n");
    // A demand leaves the debt as it was.
    EXPECT_EQ(to_pay("2"), zl(1000.5));
}

TEST_F(Batches, LeaveOutWhatIsNotDueYet)
{
    owes("1", "1", 100);
    // The invoices fall due on 31.08.2023, so a list made for the day before has nothing to
    // demand.
    open_on("30082023").press({key::ctrl_w});
    agree().press({key::enter, key::enter, key::esc});
    g__wezw("s");
    EXPECT_EQ(registered(), Lines{});
    EXPECT_EQ(console.messages().back(), "Nie wydrukowano x`adnego wezwania."_t);
}

TEST_F(Batches, DemandWhatIsToPayWhenTheLettersArePrinted)
{
    owes("1", "1", 100);
    owes("2", "2", 200);
    open_on("31082023").press({key::ctrl_w});
    // These payments come after the user has agreed but before anything is printed. Contractor 1
    // then owes nothing and gets no letter, and contractor 2 is asked for 200 - 50 = 150.
    agree().look([] {
        find("1");
        pay(100);
        find("2");
        pay(50);
    });
    print().press({key::enter, key::esc});
    g__wezw("s");
    EXPECT_THAT(registered(), ElementsAre("2 s 2 150.00 PLN"));
    EXPECT_EQ(console.messages().back(), "Wydruk wezwan` zostal` zakon`czony."_t);
}

TEST_F(Batches, DemandNothingThatIsNotOwed)
{
    MarkedDocuments documents;
    for (const auto& [contractor, number, paid] :
         {std::tuple{"1", "open", 0}, {"1", "paid", 100}, {"1", "credit", 130}, {"2", "overpaid", 130}}) {
        documents.push_back(owes(contractor, number, 100));
        pay(paid);
    }
    demand(documents);
    EXPECT_THAT(registered(), ElementsAre("2 s 1 70.00 PLN"));
    // The overpayment is named since it lowers the sum. The word that must be missing is also part
    // of "overpaid", so this covers both of the other documents.
    EXPECT_THAT(pages(), ElementsAre(AllOf(HasSubstr("credit"), Not(HasSubstr("paid")))));

    // A settled and an overpaid document leave nothing to ask for, whether the letters are started
    // from the batch or through r_wezwanie. The register must still hold only the earlier entry.
    demand({documents[1], documents[3]});
    EXPECT_EQ(console.messages().back(), "Brak danych do wydruku.");
    print();
    r_wezwanie(rozrach, {documents[1], documents[3]});
    EXPECT_EQ(console.messages().back(), "Brak danych do wydruku.");
    EXPECT_THAT(registered(), SizeIs(1));
}

TEST_F(Batches, FollowTheMarksAndOptionsOfEachRun)
{
    owes("2", "1", 10);
    owes("1", "2", 20);
    owes("1", "3", 30);
    open_on("31082023").press({key::f2}).answer("Wg nazwy").press({key::f8, key::space, key::ctrl_w});
    console.press({key::f7, key::ctrl_page_up, key::ins, key::ins, key::enter});
    run().press({key::f7, key::ctrl_page_down, key::ins, key::enter});
    run().press({key::esc});
    g__wezw("s");
    // Contractor 1's two invoices are registered as 20.00 and 30.00 here, not as one letter for
    // 50.00.
    EXPECT_THAT(registered(), ElementsAre("2 s 1 20.00 PLN", "2 s 1 30.00 PLN", "2 s 2 10.00 PLN"));
}

TEST_F(Batches, NeverJoinTheTwoSides)
{
    // The number has to be kept now, because adding the next document moves the cursor. Both
    // belong to contractor 1 in the same currency, yet they must give two entries and not a sum of
    // 30.00.
    const RecordNumber receivable = owes("1", "1", 10);
    add(entry("Fo ", "2", 20));
    demand({receivable, rozrach.number()});
    EXPECT_THAT(registered(), ElementsAre("2 s 1 10.00 PLN", "2 z 1 20.00 PLN"));
}

TEST_F(Batches, RegisterNothingThatWasNotPrinted)
{
    const MarkedDocuments documents{owes("1", "1", 10)};
    // Three runs end without a letter: at a printer that fails, at Esc in place of the print keys,
    // and at a template that is gone. The file is removed last so that it can't be the cause of
    // the first two.
    const InstalledPrinter broken{1};
    agree().answer("Drukarka").press({key::enter});
    druk_przel(documents);
    agree().press({key::esc});
    druk_przel(documents);
    remove_files("rozrwezw.txt");
    agree().press({key::enter, key::enter});
    druk_przel(documents);
    EXPECT_THAT(console.messages().back(), HasSubstr("Na dysku nie znaleziono pliku:"));
    EXPECT_EQ(registered(), Lines{});
}

TEST_F(Batches, AskOnceWhetherToRegister)
{
    const MarkedDocuments documents{owes("1", "1", 10), owes("2", "2", 20)};
    // With this setting the user is asked about registration. The answer is queued once for two
    // letters and ahead of the print keys, so a question for each letter would take a key meant
    // for the printout. "Nie" adds nothing and "Tak" adds both, which makes two entries.
    rr_ewid_p = 2;
    for (const char* answer : {"Nie", "Tak"}) {
        agree().answer("Tak").answer(answer);
        print();
        druk_przel(documents);
    }
    EXPECT_THAT(registered(), SizeIs(2));
}

TEST_F(Batches, CloseATableAtTheEndOfAPageAndHeadItAgain)
{
    write_file("rozrwezw.txt", "#05 #77 #1.\r\n  #15#00\r\n#07#08;\r\n");
    // Ten lines are too few for the letter with five documents, so the table has to go on to a
    // second page.
    p_licz_wie = 10;
    MarkedDocuments documents;
    for (const char* number : {"1", "2", "3", "4", "5"})
        documents.push_back(owes("1", number, 10));
    demand(documents);
    const Lines first = split(pages()[0], "\n"), second = split(pages()[1], "\n");
    // Codes that the letter doesn't know, or that are cut short, stay in the text as they are.
    EXPECT_EQ(first[0], "Kowalski #77 #1.");
    // The first page ends with the bottom border of the table, and the second repeats the heading
    // before the fifth document. Sum and closing list are sought in both pages joined, wherever
    // the break falls.
    EXPECT_THAT(first.back(), testing::MatchesRegex("  \\\\-+/"));
    EXPECT_EQ(second[1], first[2]);
    EXPECT_THAT(second[3], HasSubstr("Fa  5"));
    EXPECT_THAT(join(pages(), ""), AllOf(HasSubstr("50.00"), HasSubstr("Fa 1;\n"), HasSubstr("Fa 5;\n")));
}

TEST_F(Batches, OverdueListPrintsOneLetterForTheMarkedDocuments)
{
    for (const char* number : {"1", "2", "3"})
        owes("1", number, 10);
    // Two of the three documents are marked, so the letter asks for 20.00 and not 30.00.
    console.press({key::enter, key::plus, key::plus, key::f6});
    agree().answer("Tak");
    print().press({key::esc});
    EXPECT_TRUE(g_wezwanie("s"));
    EXPECT_THAT(registered(), ElementsAre("2 s 1 20.00 PLN"));
}

TEST_F(Batches, OverdueListTellsWhyItIsEmpty)
{
    owes("1", "1", 10);
    console.press({key::enter, key::enter}).type("30082023").press({key::enter, key::enter, key::esc});
    // Three calls share the keys queued above. The first two each end with a message, for payables
    // that don't exist and for a day before the due date; the third is left with Esc, returns
    // false and adds no message.
    EXPECT_TRUE(g_wezwanie("z"));
    EXPECT_TRUE(g_wezwanie("s"));
    EXPECT_FALSE(g_wezwanie("s"));
    EXPECT_THAT(console.messages(), ElementsAre(HasSubstr("(zobowia`zania)"_t), HasSubstr("30.08.2023 !")));
}

TEST(DemandMemo, ReadsBothLayoutsAndNothingElse)
{
    const DemandedDocument document{"Fa ", "7/23", {2023, 8, 1}, {2023, 8, 31}, round2(-12.5), round2(3), "EUR"};
    const std::string written = DemandMemo{{document}, "rozrwez3.txt"}.text();
    // The older layout has no gap between the kind and the number and names no template, so the
    // template can only come from the newer line.
    const std::string older = "Fa7/23           2023080120230831         -12.50           3.00EUR";
    // The document stands in the text three times and is expected twice. The last copy is the only
    // one with no line end after it, and the opening note must not be taken for a document.
    const DemandMemo memo = DemandMemo::read("uwagi\r\n" + written + "\r\n" + older + "\r\n" + older);
    EXPECT_EQ(memo.documents, (DemandedDocuments{document, document}));
    EXPECT_EQ(memo.template_file, "rozrwez3.txt");
}
