/*
 * Checks the letters that demand interest or the payment of single documents, and the templates
 * they are printed from. The tests store invoices, link an interest document to them where needed,
 * queue the console's keys and then call wezwanie, r_wezwanie or a neighbouring routine. What
 * matters is that the printed text and the register agree: the right invoice is named, only the
 * unpaid rest is asked for, and a letter that was not printed leaves no entry.
 */
#include "tests/settlements/demands/overdue.h"

#include "platform/print/job.h"
#include "settlements/demands/demands.h"
#include "settlements/demands/registration.h"
#include "settlements/demands/templates.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/payments/payments.h"

using namespace dorva;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct Demands : Overdue {
    // The cursor `rozrach` then stands on the interest document.
    void charge_interest(std::string_view base, std::string_view memo = {})
    {
        // The interest document is added first and gets its link to the invoice in a change of its
        // own, which needs the lock before any field is set. The day count that the letter prints
        // later comes from the text of the note.
        add(entry("Oo ", "9", 12.34), {2023, 8, 20});
        Transaction change;
        ASSERT_TRUE(change.lock(rozrach));
        rozrach.dokument_r = "Fa ";
        rozrach.nr_dow_r = base;
        rozrach.uwagi = "Dok. odsetek dla 61 dni";
        rozrach.odsetki = memo;
        ASSERT_TRUE(change.commit());
    }

    // Reads the entry with record number 1, so it serves tests in which the entry of interest was
    // registered first.
    static std::string first_title()
    {
        table::Przelwez entry;
        entry.go(1);
        return trim(entry.tytulem());
    }
};

}

TEST_F(Demands, OfInterestNameTheInvoice)
{
    owes("1", "1", 100);
    charge_interest("1");
    print();
    // The cursor is still on the interest document, as charge_interest() left it, and the call
    // works on that record.
    wezwanie(rozrach);
    EXPECT_THAT(pages(), ElementsAre(AllOf(HasSubstr("dnia 20.08.2023"), HasSubstr("Fa  1 z dnia 01.08.2023"),
                                           HasSubstr(": 61\n"), HasSubstr("12.34 PLN"), Not(HasSubstr("#")))));
    EXPECT_THAT(registered(), ElementsAre("3 s 1 12.34 PLN"));
    EXPECT_EQ(first_title(),
              "Za odsetki: Oo  9 data ods.: 31.08.2023 do dok.: Fa  1 data dok.: 01.08.2023 data plat.: 31.08.2023");

    // The same link is also shown on its own, as a message that Enter closes.
    console.press({key::enter});
    podl_odsetki(rozrach);
    EXPECT_THAT(console.messages().back(), HasSubstr("dokumentu: Fa  1 z dnia 01.08.2023 !"));
}

TEST_F(Demands, OfInterestAskOnlyForWhatIsStillUnpaid)
{
    owes("1", "1", 100);
    charge_interest("1");
    // 12.34 less 2.34 leaves 10.00 to demand. Once that is paid too, the user is told so, and the
    // register keeps its single entry.
    pay(2.34);
    print();
    wezwanie(rozrach);
    EXPECT_THAT(pages(), ElementsAre(HasSubstr("w kwocie 10.00 PLN")));
    pay(10);
    is_told("zapl`acony"_t);
    wezwanie(rozrach);
    EXPECT_THAT(registered(), ElementsAre("3 s 1 10.00 PLN"));
}

TEST_F(Demands, OfInterestNeverNameAnotherInvoice)
{
    owes("1", "1", 100);
    owes("2", "2", 100);
    // The interest is charged to contractor 1, while invoice 2 belongs to contractor 2. A matching
    // number is not enough, so the invoice counts as not found.
    charge_interest("2");
    console.press({key::enter});
    wezwanie(rozrach);
    EXPECT_THAT(console.messages(), ElementsAre("Brak dokumentu podstawowego dla odsetek !"));
}

TEST_F(Demands, RepeatALineForTheDocumentsOfAPayment)
{
    const std::vector paid{owes("1", "1", 1), owes("1", "2", 2), owes("1", "3", 3)};
    charge_interest("", "Fa 1, Fa 2, Fa 3");
    // The first line has room for two documents, so it is printed twice for three. On the second
    // pass the comma and the place without a document are dropped, and text from the double tilde
    // on is not printed.
    write_file("wezwanie.txt", "#07#08,#07#08 lost\r\nno code\r\nhidden#77 #11#00\r\n~~notes");
    print();
    wezwanie(rozrach, paid);
    EXPECT_THAT(pages(), ElementsAre("Fa 1,Fa 2\nFa 3\n\n       12.34\n"));
    // The title has room for one document and names the last of the three.
    EXPECT_THAT(first_title(), HasSubstr("do dok.: Fa  3 "));

    sees("Fa 1, Fa 2, Fa 3").press({key::esc});
    podl_odsetki(rozrach);
}

TEST_F(Demands, OfCollectiveInterestListTheDocumentsThatBoreIt)
{
    add_rates();
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = end_of_october, .marked = true};
    // Each invoice is paid in full, but 0.01 is too little to bear interest. The letter must
    // therefore name invoices 2 and 3 and leave out the first.
    for (const auto& [number, amount] : {std::pair{"1", 0.01}, {"2", 100}, {"3", 100}})
        payment.zaplaty.push_back({owes("1", number, amount), zl(amount)});
    // The payment is stored before interest is worked out on it.
    ASSERT_TRUE(zapis_zapl(payment));
    console.answer("Tabela 1").press({key::ctrl_w}).answer("Tak");
    print();
    EXPECT_TRUE(odsetki_(payment));
    EXPECT_THAT(pages(), ElementsAre(AllOf(HasSubstr("Fa  2 z dnia 01.08.2023"), HasSubstr("Fa  3 z dnia 01.08.2023"),
                                           Not(HasSubstr("Fa  1")), Not(HasSubstr("Oo  2")))));
}

TEST_F(Demands, OfOneDocumentReadLikeThoseOfABatch)
{
    const RecordNumber invoice = owes("1", "1", 100);
    pay(40);
    demand({invoice});
    // The batch letter carries today's date and the single one 31.08.2023. With that date
    // exchanged, the two texts must be identical.
    const std::string of_batch = replaced(pages().at(0), Date::today().text(), "31.08.2023");

    console.answer("Plik tekstowy").press({key::enter}).answer("Tak");
    // The date offered is 14 days after 31.08.2023. An earlier day than the letter's own,
    // 30.08.2023, is refused with a message, and the form waits for another.
    sees("14.09.2023").go_to("  Podaj").type("30082023").press({key::ctrl_w});
    is_told("musi by").go_to("  Podaj").type("31122030").press({key::ctrl_w, key::enter});
    r_wezwanie(rozrach);
    EXPECT_THAT(pages(), ElementsAre(of_batch));
    // Both ways ask for 100 - 40 = 60.
    EXPECT_THAT(registered(), ElementsAre("2 s 1 60.00 PLN", "2 s 1 60.00 PLN"));
}

TEST_F(Demands, KeepWhatWasPrintedBeforeTheUserGaveUp)
{
    const std::vector documents{owes("1", "1", 10), owes("2", "2", 20)};
    to_file().press({key::ctrl_w});
    // The form for the second document is given up after the first letter has been accepted. The
    // first letter stays in the printout and in the register.
    sees("28.09.2023").press({key::esc, key::enter});
    r_wezwanie(rozrach, documents);
    EXPECT_THAT(registered(), ElementsAre("2 s 1 10.00 PLN"));
    EXPECT_EQ(first_title(), "Za dok.: Fa  1 data dok.: 01.08.2023 data plat.: 31.08.2023");
}

TEST_F(Demands, AreRegisteredUpToAnInterruption)
{
    to_file();
    print_and_register([&](PrintJob& job, RegisterEntries& entries) {
        for (const char* contractor : {"     1", "     2"}) {
            job.line("letter");
            // The entry is added only after its letter's line has gone to the job. The
            // interruption set in the first pass stops the second before it gets here, so
            // contractor 2 is not registered.
            entries.push_back({registered::demand, "s", contractor, due, zl(5), "PLN", ""});
            console.interrupt().press({key::enter});
        }
    });
    EXPECT_THAT(pages(), ElementsAre(HasSubstr("przerwany")));
    EXPECT_THAT(registered(), ElementsAre("2 s 1 5.00 PLN"));
}

TEST_F(Demands, ShareATemplateThatIsCopiedAndEditedInTheMenu)
{
    const std::vector documents{owes("1", "1", 10), owes("2", "2", 20)};
    // With this setting the template is picked from a menu, where it can also be copied and
    // edited.
    rr_wezwani = 2;
    write_file("rozrwezw.txt", to_utf8(display(read_file("rozrwezw.txt").value()))); // as another editor has left it
    console.answer("Tak").press({key::down, key::f4}).type("Spo`z`niona zapl`ata "_t).press({key::ctrl_w, key::enter});
    to_file().press({key::ctrl_w, key::enter});
    r_wezwanie(rozrach, documents, false);
    // The menu's keys are queued once for two documents, so both letters have to use the edited
    // copy. The further text on the second page shows that the rest of the template was kept.
    EXPECT_THAT(pages(), ElementsAre(HasSubstr("Spo`z`niona"_t), AllOf(HasSubstr("Spo`z`niona"_t), HasSubstr("ZAPL`ATY"_t))));
    EXPECT_THAT(document_templates.existing(), ElementsAre("rozrwezw.txt", "rozrwez1.txt"));

    // The copy is deleted after a confirmation, and Esc then leaves the menu with nothing chosen,
    // which choose() gives back as 0.
    console.press({key::del}).answer("Tak").press({key::esc});
    EXPECT_EQ(document_templates.choose(2), 0);
    EXPECT_THAT(document_templates.existing(), ElementsAre("rozrwezw.txt"));
}

TEST_F(Demands, WithoutATemplateSaySoAndAreNotRegistered)
{
    owes("1", "1", 100);
    charge_interest("1");
    remove_files("wezwanie.txt");
    print();
    wezwanie(rozrach);
    // The printout is not empty: it holds the message in place of the letter. So the register
    // can't go by whether something was printed, and neither this nor the refusal below may add an
    // entry.
    EXPECT_THAT(pages(), ElementsAre("Brak pliku tekstowego o nazwie: wezwanie.txt !\n"));
    rr_wezwani = 2;
    to_file().press({key::esc, key::enter});
    wezwanie(rozrach);
    EXPECT_THAT(pages(), ElementsAre("Zrezygnowano z wydruku pliku !\n"));
    EXPECT_EQ(registered(), Lines{});
}

TEST_F(Demands, EmptyFormHasBlanksForCodes)
{
    write_file("wzor.txt", "a#01b\r\n~~c");
    print();
    Wzor_Druk("wzor.txt");
    // The code gives way to three blanks, as wide as itself, which keeps the form's layout.
    EXPECT_THAT(pages(), ElementsAre("a   b\n"));
}
