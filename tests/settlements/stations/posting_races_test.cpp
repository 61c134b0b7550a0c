// Another station works while this one waits at a question or form of a posting.
#include "cashbank/documents/sending.h"
#include "cashbank/reports/document_runs.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/settlements/register/posted_documents.h"
#include "tests/support/meanwhile.h"

using test::meanwhile;

namespace {

// The static functions stand for what the other station does. They share one signature, so that a
// test can pair them with document numbers in a list of cases.
struct NewDocument : DocumentPosting {
    static bool deletes(std::string_view number) { return find(number) && kasuj_rekord(rozrach); }
    static bool raises(std::string_view number)
    {
        SettlementEntry raised = entry("Fa ", number, 200);
        raised.data_wpl = raised.data_dok;
        // find has to come first, since it loads into rozrach the record whose number is read; 0
        // is passed when there is no such document.
        raised.replaced = find(number) ? rozrach.number() : 0;
        return zapis_rozr(raised);
    }
    static bool pays(std::string_view number) { return find(number) && (pay(50), true); }
    static bool posts(std::string_view number) { return do_efki(Journal::receivable("Fa ", std::string{number}, 100)).written; }
};

TEST_F(NewDocument, IsNotPostedAsItWasBeforeAnotherStationChangedIt)
{
    const auto enter = [&](std::string_view number, bool (*change)(std::string_view), Text awaited) -> ScriptedConsole& {
        saves({"Fa", number, "", "Kowalski", "100"});
        // The change runs when the awaited text appears, after this lambda has returned, so number
        // and change are captured by value.
        return meanwhile(sees(awaited), [=] { return change(number); });
    };
    for (const auto& [number, change] : {std::pair{"1", &raises}, {"2", &deletes}}) {
        enter(number, change, "Data ksie`gowania"_t).press({key::enter, key::enter, key::enter, key::enter});
        is_told("zmieniono lub skasowano na innym stanowisku");
        dodaj_nowy("s");
    }
    // A payment of 50 changes what is left to pay but not the document, so the posting goes
    // through with the full 100.00.
    enter("6", &pays, "Data ksie`gowania"_t).press({key::enter, key::enter, key::enter, key::enter});
    is_told("Pozycja ksie`gi"_t);
    dodaj_nowy("s");
    EXPECT_THAT(book(), ElementsAre("Fa 6 100.00"));

    keep_journal_instead();
    for (const auto& [number, change] : {std::pair{"3", &raises}, {"4", &deletes}, {"5", &posts}}) {
        enter(number, change, "Opisy zdarzen`"_t).press({key::enter, key::enter});
        is_told("zmieniony na innym stanowisku");
        dodaj_nowy("s");
    }
    // The one entry is the other station's own: 3 and 4 were refused, and 5 was not posted a
    // second time.
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 5: 201 w 100.00"));
}

// Kowalski has paid 100.00 into the cash desk, and has the account 201 in full books.
struct CashMoney : CashDesk {
    CashMoney()
    {
        p_query = 1;
        Journal::keep_full_accounts();
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Kasa"}});
        book({{"Kp", 1, 100}});
    }
    // Runs after the body of each test here, so a refusal that still wrote to the journal fails
    // without a check of its own.
    ~CashMoney() override { EXPECT_THAT(Journal::documents(), ElementsAre()); }

    static std::function<bool()> posts(RecordNumber number)
    {
        // Sets the mark of a posted document but writes no journal entry, which keeps the journal
        // empty for the check in the destructor. The local record leaves the copy held by the
        // waiting station as it was.
        return [=] {
            table::KasaObr posted;
            return posted.go(number) && change_record(posted, [&] { posted.status1 = "T"; });
        };
    }
    void is_refused() // after the event and its detail
    {
        // Queues expectations, so it has to be called at its place in the dialogue and before the
        // posting starts.
        is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter, key::enter});
        is_told("zmieniony na innym stanowisku");
    }
    // Pays 300.00 of an invoice.
    static Payment pays(std::string_view number = "7")
    {
        EXPECT_TRUE(zapis_rozr(entry("Fa ", number, 1000)) && find(number));
        Payment payment{.oper_kier = "s",
                        .kontrahent = "     1",
                        .data_zapl = {2024, 5, 20},
                        .zaplaty = {{.document = rozrach.number(), .kwota = zl(300)}}};
        EXPECT_TRUE(zapis_zapl(payment));
        return payment;
    }
};

TEST_F(CashMoney, IsNotPostedAfterAnotherStationHasPostedIt)
{
    rr_fk = 1;
    meanwhile(console.answer("Fk"), posts(1));
    is_refused();
    // Read before the other station acts, so Przeslij starts from a document that still looks
    // unposted.
    document.go(1);
    Przeslij(kasa, document);
}

TEST_F(CashMoney, IsNotPostedInATotalAfterAnotherStationHasPostedIt)
{
    meanwhile(console.press({key::ctrl_w}), posts(1));
    sees("Data przesl`ania:"_t).press({key::enter}).answer("Kp ").press({key::enter});
    is_refused();
    console.press({key::esc});
    run_on_documents(DocumentRun::post_receipts, kasa, "     1");
}

TEST_F(CashMoney, IsNotPostedInATotalThatLeavesOutOthersWhenItWasPostedDuringTheQuestion)
{
    book({{"Kp", 2, 50}});
    // posts(2) just builds the function; the second pair of parentheses runs it. Receipt 2 is thus
    // posted before the run begins, which brings up the question about sending again.
    ASSERT_TRUE(posts(2)());
    console.press({key::ctrl_w});
    meanwhile(sees("Czy przesl`ac` je ponownie ?"_t), posts(1)).press({key::enter});
    sees("Data przesl`ania:"_t).press({key::enter}).answer("Kp ").press({key::enter});
    is_refused();
    console.press({key::esc});
    kasa.go(1);
    run_on_documents(DocumentRun::post_receipts, kasa, "     1");
}

TEST_F(CashMoney, OfAPaymentIsNotPostedAfterATotalHasContainedIt)
{
    for (const bool while_it_is_printed : {true, false}) {
        const Payment payment = pays(while_it_is_printed ? "7" : "8");
        console.answer("Kasy");
        sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        // Record 1 is the receipt from the constructor, so those of the two payments are 2 and 3.
        // The other station acts at the printing in the first pass and at the question after it in
        // the second.
        if (while_it_is_printed)
            meanwhile(console, posts(2));
        prints_nothing();
        if (!while_it_is_printed)
            meanwhile(console, posts(3));
        sees("Czy przesl`ac` dane do FK ?"_t).press({key::enter}).answer("Kp ").press({key::enter});
        is_refused();
        follow_payment(payment);
    }
}

}
