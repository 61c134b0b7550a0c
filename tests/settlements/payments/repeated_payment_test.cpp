/*
 * Plays out what becomes of cash documents and journal postings when a payment is deleted and
 * entered again with another amount, day, invoice, register or contractor. A test saves a payment
 * with zapis_zapl, queues the expected questions and their answers, and then lets follow_payment
 * or Przeslij ask them, so the script has to be complete before that call. What is left in the
 * cash desk or the journal shows whether the old entry was replaced, kept or joined by a new one.
 * The steps share table cursors such as kasa, document and platnosc, and many build on the record
 * that an earlier step left under them.
 */
#include "cashbank/documents/sending.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/prepayments.h"
#include "settlements/payments/repeated_payment.h"
#include "settlements/payments/sent_money.h"
#include "suite/settings/settlement_settings.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// Kowalski has paid 300.00 for Fa 7 into the cash desk. The payment is deleted and entered again in another way, each time with
// the default answers.
struct RepeatedPayment : CashDesk {
    // Leaves Kowalski with three invoices of 2000.00, a second register, and Kp 1/05/24 of 300.00
    // for Fa 7, from which the tests start.
    RepeatedPayment()
    {
        const Temporarily<int> quiet{p_query, 1};
        for (const char* number : {"6", "7", "8"})
            EXPECT_TRUE(zapis_rozr(entry("Fa ", number, 2000)));
        // The answer "Banku" leads to this second register, whose documents are Bp and have their
        // own numbers from 1.
        add_register("b", "Konto");
        enter(paying({{"7", 300}}), "Kasy", as_first);
    }

    // More than one document makes the payment a marked one. A number that is not found gives
    // document 0, as in a prepayment, so a misspelt invoice would not fail here but change the
    // case.
    static Payment paying(const std::vector<std::pair<const char*, double>>& documents, Date day = {2024, 5, 20})
    {
        Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = day, .marked = documents.size() > 1};
        for (const auto& [number, amount] : documents)
            payment.zaplaty.push_back({.document = find(number) ? rozrach.number() : 0, .kwota = zl(amount)});
        return payment;
    }
    // Tells which questions are expected. as_first: no earlier document is offered. as_new: one is
    // offered, and a new document with the next number takes its place. corrected: the old
    // document keeps its number, which happens below when day, register and paid invoice are the
    // same and at most the amount differs.
    enum How { as_first, as_new, corrected };
    // Takes the payment by value, because zapis_zapl writes record numbers into it and the caller
    // may want to enter the same one again.
    void enter(Payment payment, std::string_view place, How how = as_new)
    {
        // A failed ASSERT leaves this method alone, not the test that called it. The constructor
        // can use the check only through such a void method.
        ASSERT_TRUE(zapis_zapl(payment));
        console.answer(place);
        if (how != as_first)
            sees("nie ma swojej zapl`aty"_t).press({key::enter});
        // A corrected document is not made anew, so the form for choosing the paid documents does
        // not come up.
        if (how != corrected)
            sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        prints_nothing();
        follow_payment(payment);
    }
    // Asks for the document without following the payment up, so nothing is booked or replaced.
    // The payment itself stays saved, however, and counts as an existing one in the next call.
    // Returns 0 when nothing is left over.
    static RecordNumber left_over(Payment payment)
    {
        EXPECT_TRUE(zapis_zapl(payment));
        return find_left_over_cash(payment).record;
    }
    static Payment in_advance(double amount, Date day)
    {
        return {.oper_kier = "s", .kontrahent = "     1", .data_zapl = day, .zaplaty = {{.kwota = zl(amount)}}};
    }
    // Removes the payments alone. Their cash documents and postings stay behind, and these are
    // what a repeated payment can take over. It walks with its own cursor, so platnosc is not the
    // one that moves.
    static void delete_payments()
    {
        table::Platnosc payment;
        for (Range all = payment.all(); all.next();)
            delete_payment(payment);
    }
};

TEST_F(RepeatedPayment, TakesThePlaceOfWhatTheDeletedOneHasLeft)
{
    // Two days after the first payment, which is enough for a new document number instead of a
    // corrected one.
    const Date another_day{2024, 5, 22};
    // The cases are a chain: each one deletes the payment of the case before and has to replace
    // the document which that case left. Their order and the numbers in the last column therefore
    // belong together.
    const struct {
        const char* said;
        Payment payment;
        std::string_view place;
        How how;
        const char* document;
    } cases[]{
        {"with another amount", paying({{"7", 250}}), "Kasy", corrected, "Kp 1/05/24 250 NTT"},
        {"on another day", paying({{"7", 250}}, another_day), "Kasy", as_new, "Kp 2/05/24 250 NTT"},
        {"in another register", paying({{"7", 250}}, another_day), "Banku", as_new, "Bp 1/05/24 250 NTT"},
        {"for marked documents", paying({{"6", 100}, {"8", 150}}, another_day), "Banku", as_new, "Bp 2/05/24 250 NTT"},
        {"in advance", in_advance(250, another_day), "Banku", as_new, "Bp 3/05/24 250 NTT"},
        {"in advance again", in_advance(250, another_day), "Banku", corrected, "Bp 3/05/24 250 NTT"},
    };
    for (const auto& [said, payment, place, how, document] : cases) {
        SCOPED_TRACE(said);
        delete_payments();
        enter(payment, place, how);
        // A single element proves both halves: the new document is there, and the old one has
        // gone.
        EXPECT_THAT(documents(), ElementsAre(document));
    }

    set(kasa, "typwycbank", "4"); // what a statement has brought stays
    delete_payments();
    Payment payment = paying({{"7", 250}}, another_day);
    ASSERT_TRUE(zapis_zapl(payment));
    // The cash desk is chosen, but the proposed answer leaves the money in the Bp of the
    // statement. A Kp beside it would count the same 250.00 twice.
    console.answer("Kasy");
    sees("nie ma swojej zapl`aty"_t).press({key::enter});
    follow_payment(payment);
    EXPECT_THAT(documents(), ElementsAre("Bp 3/05/24 250 NTT"));
}

TEST_F(RepeatedPayment, IsKnownInTheJournalFromACollectivePosting)
{
    ASSERT_TRUE(document.all().first());
    mark_as_sent_to_accounting(document.number());
    // In the first round the payment of 300.00 that owns the document is still there, so an equal
    // one is other money and gets no warning. In the second round nobody owns the document any
    // more, and the warning has to come.
    for (const bool is_repeated : {false, true}) {
        if (is_repeated)
            delete_payments();
        Payment payment = paying({{"8", 300}});
        ASSERT_TRUE(zapis_zapl(payment));
        EXPECT_EQ(find_left_over_posting(payment).warning.empty(), !is_repeated);
    }
}

TEST_F(RepeatedPayment, TakesThatPlaceBesideMoneyWhoseDocumentDoesNotNameTheInvoice)
{
    delete_payments();
    book({{"Kp", 9, 500}});
    Payment sent = paying({{"7", 500}}, {2024, 5, 10});
    // The record number is all that ties the 500.00 to its payment, since the document names no
    // invoice. Without regard to it, Kp 9 could pass for left-over money instead of Kp 1.
    sent.cash_document = document.number();
    ASSERT_TRUE(zapis_zapl(sent));
    enter(paying({{"7", 250}}), "Kasy", corrected);
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 250 NTT", "Kp 9/05/24 500 NTN"));
}

TEST_F(RepeatedPayment, TakesThatPlaceBesideMoneyThatNoRegisterHasYet)
{
    delete_payments();
    Payment by_bank = paying({{"8", 100}}); // the statement will bring it
    // Saved but not followed up, so it has no document. Its 100.00 must not be taken as the owner
    // of the 300.00 in Kp 1, which the next payment is to get.
    ASSERT_TRUE(zapis_zapl(by_bank));
    enter(paying({{"7", 250}}), "Kasy", corrected);
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 250 NTT"));
}

TEST_F(RepeatedPayment, IsNoFurtherInstalment)
{
    const RecordNumber first = document.go(1) ? document.number() : 0;
    set(document, "data_ksg", "21.05.2024"); // later than its payment
    // Four equal payments of 300.00, on the next day and in the next week, for the same and for
    // another invoice. The first payment still owns its document, so none of them may claim it.
    for (const Date day : {Date{2024, 5, 21}, Date{2024, 5, 28}})
        for (const char* invoice : {"7", "8"})
            EXPECT_EQ(left_over(paying({{invoice, 300}}, day)), 0) << day.text() << " " << invoice;
    Payment of_another = in_advance(300, {2024, 5, 21});
    // Equal money of another contractor on the next day is no repetition either, as long as the
    // first payment exists.
    of_another.kontrahent = "     2";
    EXPECT_EQ(left_over(of_another), 0);

    delete_payments();
    // The same kind of payment as in the loop above, but now the owner has gone, and the document
    // is found by its amount alone.
    EXPECT_EQ(left_over(paying({{"8", 300}}, {2024, 5, 21})), first);
    book({{"Kp", 9, 300, {2024, 5, 21}}});
    set(document, "status2", "T"); // of another payment, which is there
    // Two documents of 300.00 now face one earlier payment, that for Fa 8, so one document is
    // free. It is the one that names Fa 7.
    EXPECT_EQ(left_over(paying({{"7", 300}}, {2024, 5, 21})), first) << "it names the invoice";
}

TEST_F(RepeatedPayment, StaysInTheDocumentThatItSharesWithOthers)
{
    // Gives Kp 2 with 300.00 + 200.00 = 500.00, beside Kp 1 from the constructor.
    enter(paying({{"6", 300}, {"7", 200}}), "Kasy", as_first);
    for (Payment again : {paying({{"8", 200}}, {2024, 5, 21}), paying({{"8", 150}})}) {
        // The last payment is the part of 200.00 in the first round, and its repetition in the
        // second. The part of 300.00 for Fa 6 is never deleted, so Kp 2 has to stay whole.
        ASSERT_TRUE(platnosc.all().last());
        delete_payment(platnosc);
        ASSERT_TRUE(zapis_zapl(again));
        console.answer("Kasy");
        sees("na kwote` 500.00 nie ma swojej zapl`aty w cal`os`ci"_t).press({key::enter});
        follow_payment(again);
        // With 150.00 instead of 200.00 the document still says 500.00, because it cannot be
        // replaced for one of its parts.
        EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 300 NTT", "Kp 2/05/24 500 NTT"));
    }
}

// On the next day the form proposes another date, and the corrected payment pays another invoice, too.
TEST_F(RepeatedPayment, IsKnownByItsAmountForSomeDays)
{
    delete_payments();
    enter(paying({{"8", 300}}, {2024, 5, 21}), "Kasy");
    EXPECT_THAT(documents(), ElementsAre("Kp 2/05/24 300 NTT"));

    delete_payments();
    // The amount alone links this prepayment to Kp 2, and it becomes Kp 3. The one of 250.00 then
    // has the same day and also pays in advance, so it corrects Kp 3 and uses up no number.
    enter(in_advance(300, {2024, 5, 22}), "Kasy");
    delete_payments();
    enter(in_advance(250, {2024, 5, 22}), "Kasy", corrected);
    EXPECT_THAT(documents(), ElementsAre("Kp 3/05/24 250 NTT"));

    delete_payments();
    enter(in_advance(205, {2024, 5, 23}), "Kasy"); // all prepayments count as if they paid the same invoice
    // Nothing is left over by now, because Kp 4 of 205.00 has replaced Kp 3 and has its own
    // payment. The 300.00 must come in without a question.
    enter(in_advance(300, {2024, 5, 23}), "Kasy", as_first);
    EXPECT_THAT(documents(), ElementsAre("Kp 4/05/24 205 NTT", "Kp 5/05/24 300 NTT"));
}

TEST_F(RepeatedPayment, IsKnownByItsAmountForSomeWeeksWhenNoOtherPaymentHasIt)
{
    const Payment weeks_later = paying({{"8", 300}}, {2024, 6, 10});
    // The first payment still exists, so the document is not free. This call also saves a payment,
    // which is why both have to be deleted before the next check.
    EXPECT_EQ(left_over(weeks_later), 0);
    delete_payments();
    // Three weeks later, and for another invoice, the amount is enough, since no other payment has
    // it. The 1 is the record number of Kp 1.
    EXPECT_EQ(left_over(weeks_later), 1);
    // The payment saved by the line above now has the same 300.00, so the amount no longer tells
    // which one the document belongs to.
    EXPECT_EQ(left_over(weeks_later), 0);

    delete_payments(); // the day of entry was taken for that of the money
    EXPECT_EQ(left_over(in_advance(300, {2024, 5, 10})), 1);

    delete_payments(); // it had the wrong month
    // A whole month later than 20.05.2024, for the same invoice and on the same day of the month.
    EXPECT_EQ(left_over(paying({{"7", 300}}, {2024, 6, 20})), 1);
}

TEST_F(RepeatedPayment, IsKnownByItsInvoiceOnTheNextDay)
{
    delete_payments();
    // The amount differs, 200.00 against 300.00, so here it is the invoice that leads to the old
    // document.
    enter(paying({{"7", 200}}, {2024, 5, 21}), "Kasy");
    EXPECT_THAT(documents(), ElementsAre("Kp 2/05/24 200 NTT"));
}

TEST_F(RepeatedPayment, IsKnownWhenItWasTypedForAnotherContractor)
{
    enter(paying({{"8", 300}}), "Kasy", as_first); // who has paid as much himself
    // Deletes the payment for Fa 7. Kp 2 still has its own payment, so of the two equal documents
    // Kp 1 is the free one.
    ASSERT_TRUE(platnosc.go(1));
    delete_payment();
    Payment payment = in_advance(300, {2024, 5, 28}); // found out in the next week
    payment.kontrahent = "     2";
    ASSERT_TRUE(zapis_zapl(payment));
    console.answer("Kasy");
    // The question names the contractor of the old document, because the new payment belongs to
    // another one. The proposed answer lets Kp 1 go all the same.
    sees("Kontrahent dokumentu: Kowalski").press({key::enter});
    sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
    prints_nothing();
    follow_payment(payment);
    EXPECT_THAT(documents(), ElementsAre("Kp 2/05/24 300 NTT", "Kp 3/05/24 300 NTT"));
    // Record 3 is the new document, and it has to carry the contractor of the new payment, not
    // that of the replaced one.
    EXPECT_TRUE(document.go(3) && document.kontrahent() == "     2");
}

TEST_F(RepeatedPayment, StaysInTheDocumentsOfThePaymentsThatItUnites)
{
    enter(paying({{"6", 200}}), "Kasy", as_first);
    delete_payments();
    // 200.00 and 300.00 were two payments with a document each, and together they make up the new
    // 500.00. Neither document has the whole sum, so both stay and no third one is made.
    Payment both = paying({{"6", 200}, {"7", 300}}, {2024, 5, 21});
    ASSERT_TRUE(zapis_zapl(both));
    console.answer("Kasy");
    sees("Reszte` tej zapl`aty maja` inne dokumenty"_t).press({key::enter});
    follow_payment(both);
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 300 NTT", "Kp 2/05/24 200 NTT"));
}

TEST_F(RepeatedPayment, GetsTheMoneyBackThatTheDeletedOneHasPaidOut)
{
    Payment payment = in_advance(350, {2024, 5, 20});
    payment.oper_kier = "z";
    enter(payment, "Kasy", as_first); // 50.00 are left there
    ASSERT_TRUE(platnosc.go(2));
    // The payment out is deleted, but its Kw still holds the 350.00.
    delete_payment(platnosc);
    payment.data_zapl = {2024, 5, 21};
    // What is left in the cash desk would not cover another 350.00. The old Kw has to give its
    // money back before the new one takes it out.
    enter(payment, "Kasy");
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 300 NTT", "Kw 2/05/24 350 NTT"));
}

TEST_F(RepeatedPayment, ReplacesItsOwnDocumentAndNotAnEqualOneOfThePaidInvoice)
{
    enter(paying({{"8", 300}}), "Banku", as_first);
    ASSERT_TRUE(platnosc.go(1));
    delete_payment();
    // Bp 1 has the same amount and even names Fa 8, but its payment exists. Kp 1, whose payment
    // for Fa 7 was deleted, is the one to go.
    enter(paying({{"8", 300}}), "Kasy");
    EXPECT_THAT(documents(), ElementsAre("Bp 1/05/24 300 NTT", "Kp 2/05/24 300 NTT"));
}

TEST_F(RepeatedPayment, LeavesTheDocumentsOfOtherMoney)
{
    delete_payments();
    const Payment prepayment = in_advance(300, {2024, 5, 20});
    enter(prepayment, "Kasy"); // replaces that of the deleted payment
    ASSERT_TRUE(find("7"));
    console.answer("Tak").press({key::ctrl_w});
    // The payment moves to another day while Kp 2 keeps its own, so the two dates no longer agree.
    // Kp 2 still must not look like left-over money to the payment entered next.
    real_ppl(rozrach, true); // it gets the day of the invoice
    enter(paying({{"8", 300}}), "Kasy", as_first);
    EXPECT_THAT(documents(), ElementsAre("Kp 2/05/24 300 NTT", "Kp 3/05/24 300 NTT"));

    // The money of a deleted payment was given back.
    delete_payments();
    book({{"Kw", 1, 300, {2024, 5, 21}}, {"Kw", 2, 300, {2024, 5, 22}}});
    enter(paying({{"6", 300}}, {2024, 5, 23}), "Kasy", as_first);
    // Both Kp were paid back by a Kw of 300.00 and so have nothing left to take over. They stay:
    // two Kp, two Kw and the new Kp make five.
    EXPECT_EQ(documents().size(), 5u);
}

TEST_F(RepeatedPayment, IsNoPrepaymentAfterOneThatWasUsedInPart)
{
    delete_payments();
    enter(in_advance(500, {2024, 5, 20}), "Kasy");
    console.answer("Tak").press({key::ctrl_w});
    // The new invoice takes 300.00 of the prepayment of 500.00, and the remaining 200.00 become
    // the last payment.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "9", 300)));
    ASSERT_TRUE(platnosc.all().last());
    delete_payment(); // its rest
    Payment rest = in_advance(200, {2024, 5, 20});
    ASSERT_TRUE(zapis_zapl(rest));
    // The document is found for the repeated 200.00, but must not be replaced, or the 300.00 that
    // pay Fa 9 would lose theirs.
    EXPECT_TRUE(find_left_over_cash(rest).stays) << "the document has the money of the invoice, too";

    ASSERT_TRUE(platnosc.all().last());
    delete_payment();
    book({{"Kw", 1, 200, {2024, 5, 21}}}); // it was paid back
    // After the Kw neither the rest nor the full amount of the document is still to be had.
    for (const double amount : {200, 500})
        EXPECT_EQ(left_over(in_advance(amount, {2024, 5, 23})), 0) << amount;
}

// Adds the journal to the setting, so a payment is posted, too. The helpers differ in the
// questions they expect: a new posting, the place of an old one, or a notice that the money is
// posted already.
struct PostedPayment : RepeatedPayment {
    PostedPayment()
    {
        Journal::keep_full_accounts();
        rr_fk = 1;
        rr_na_rozr = true;
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
        // The first payment was entered before posting was switched on. It has used up record 1,
        // so the first payment of a test is record 2. Its Kp 1 stays in the cash desk.
        delete_payments();
    }
    // Answers the questions for a posting of its own. A typed R1 appears in the journal as R124,
    // and R2 as R224.
    void fills_posting(const char* number)
    {
        console.answer("Kp");
        sees("Podaj numer dekretu FK:").type(number).press({key::enter, key::enter, key::enter, key::enter});
        sees("dodatkowy zestaw kont").answer("Nie");
    }
    // Also a check that the payment is taken for new money: a known one would bring another
    // question than the queued one.
    void post(Payment payment, const char* number)
    {
        ASSERT_TRUE(zapis_zapl(payment));
        fills_posting(number);
        follow_payment(payment);
    }
    // The proposed answers put it in the place of that posting.
    void replace(Payment payment, const std::string& posting)
    {
        ASSERT_TRUE(zapis_zapl(payment));
        console.answer("Kp");
        // No number is typed here. The new posting gets that of the old one, so R224 stays R224.
        sees("Dok. Kp  " + posting + " przesl`ano jux` do FK !"_t).press({key::enter, key::enter, key::enter, key::enter});
        sees("dodatkowy zestaw kont").answer("Nie");
        follow_payment(payment);
    }
    // "R124 20.05.2024 Fa 7" for every posting.
    static Lines sources()
    {
        Lines all;
        table::FkNagl header;
        // dok_zewn is not trimmed, so its own blank separates it from the number, as in "Fa 7".
        // The outer trim drops what an empty document or number leaves at the end.
        for (Range headers = header.all(); headers.next();)
            all.push_back(trim(trim(header.nr_dowodu()) + " " + header.data_ksg().text() + " " + header.dok_zewn() +
                               trim(header.nr_zewn())));
        return all;
    }
    // The proposed answer is not to post it.
    void is_known(Payment payment, const char* posting)
    {
        ASSERT_TRUE(zapis_zapl(payment));
        // A part of the text is enough: "Kp R1" also fits a notice about Kp R124.
        sees("W FK jest jux` zapis "_t + posting).press({key::enter});
        follow_payment(payment);
    }
    // That under the cursor goes to the journal alone.
    void post_cash_document()
    {
        console.answer("Fk").press({key::enter, key::enter, key::enter});
        sees("dodatkowy zestaw kont").answer("Nie");
        Przeslij(kasa, document);
    }
    void post_cash_document_in_place_of(const std::string& posting)
    {
        // One enter more than in post_cash_document. The first of them takes the proposal to
        // replace the named posting.
        console.answer("Fk");
        sees("Jego zapis w FK: " + posting).press({key::enter, key::enter, key::enter, key::enter});
        sees("dodatkowy zestaw kont").answer("Nie");
        Przeslij(kasa, document);
    }
};

TEST_F(PostedPayment, ReplacesThePostingOfTheDeletedOne)
{
    // With this value the payments are not asked for a register, and go on to the questions about
    // posting.
    rr_kasa = 3;
    post(paying({{"7", 250}}), "R1");
    // The payment of R1 exists and owns that posting, so the same amount, day and invoice still
    // make a second one.
    post(paying({{"7", 250}}), "R2"); // an equal instalment is other money
    post(paying({{"8", 400}}), "R3");
    // A chain again: each case deletes the payment of the case before, and its posting has to
    // become that of the new payment.
    const struct {
        const char* said;
        Payment payment;
        const char *posting, *source;
    } cases[]{
        {"with another amount on the next day", paying({{"7", 205}}, {2024, 5, 21}), "201 m 205.00", "21.05.2024 Fa 7"},
        {"in the next week", paying({{"7", 205}}, {2024, 5, 28}), "201 m 205.00", "28.05.2024 Fa 7"},
        {"for another invoice", paying({{"8", 205}}, {2024, 5, 28}), "201 m 205.00", "28.05.2024 Fa 8"},
        {"in advance", in_advance(205, {2024, 5, 28}), "201 m 205.00", "28.05.2024 Po"},
        {"in advance with another amount", in_advance(90, {2024, 5, 28}), "201 m 90.00", "28.05.2024 Po"},
    };
    // Record 2 is the payment of R1, yet R224 gets replaced. The two postings are equal, and the
    // payment that remains is covered by R124.
    RecordNumber last = 2;
    for (const auto& [said, payment, posting, source] : cases) {
        SCOPED_TRACE(said);
        ASSERT_TRUE(platnosc.go(last));
        delete_payment();
        replace(payment, "R224");
        ASSERT_TRUE(platnosc.all().last());
        // Every round saves a new payment, and the next round has to delete exactly that one.
        last = platnosc.number();
        EXPECT_THAT(Journal::documents(),
                    ElementsAre("Kp R124: 201 m 250.00", std::string{"Kp R224: "} + posting, "Kp R324: 201 m 400.00"));
        EXPECT_EQ(sources()[1], std::string{"R224 "} + source);
    }
}

TEST_F(PostedPayment, StaysWhenItWasPaidBackByADocumentThatIsStillToBePosted)
{
    rr_kasa = 3;
    post(in_advance(250, {2024, 5, 20}), "R1");
    delete_payments();
    book({{"Kw", 9, 250, {2024, 5, 21}}});
    // The Kw gave the first 250.00 back, though the journal does not know it yet. The new money
    // therefore gets a posting of its own, and R1 stays.
    post(in_advance(250, {2024, 5, 22}), "R2");
    EXPECT_EQ(Journal::documents().size(), 2u);
}

// Their common posting and cash document name no invoice.
TEST_F(PostedPayment, ReplacesThePostingOfDeletedOnesThatWereMarkedTogether)
{
    // Goes through the cash desk and the journal in one run, as rr_kasa is not 3 here. is_first
    // decides whether the old document is offered and whether a number has to be typed for the
    // posting.
    const auto enter_with_cash = [&](Payment payment, std::string_view place, bool is_first) {
        ASSERT_TRUE(zapis_zapl(payment));
        console.answer(place);
        if (!is_first)
            sees("nie ma swojej zapl`aty w rozrachunkach"_t).press({key::enter});
        sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        prints_nothing();
        console.press({key::enter});
        if (is_first)
            sees("Podaj numer dekretu FK:").type("R1").press({key::enter});
        else
            sees("R124 przesl`ano jux` do FK !"_t).press({key::enter});
        console.press({key::enter, key::enter, key::enter});
        sees("dodatkowy zestaw kont").answer("Nie");
        follow_payment(payment);
    };
    // The constructor's Kp 1 has lost its payment and would be offered for the first payment
    // below.
    ASSERT_TRUE(kasa.go(1) && document.go(1) && Dok_Usun(kasa, document));
    enter_with_cash(paying({{"6", 300}, {"7", 200}}, {2024, 5, 16}), "Kasy", true);
    delete_payments();
    enter_with_cash(paying({{"6", 300}, {"7", 200}}, {2024, 5, 28}), "Kasy", false);
    delete_payments();
    enter_with_cash(paying({{"6", 300}, {"7", 200}}, {2024, 5, 16}), "Banku", false);
    // One document is left after three entries, in the other register. The posting has kept its
    // number all along and is back on 16.05.2024.
    EXPECT_THAT(documents(), ElementsAre("Bp 1/05/24 500 TTT"));
    EXPECT_THAT(sources(), ElementsAre("R124 16.05.2024"));
    delete_payments();
    // One invoice instead of two marked ones, and 90.00 instead of 500.00, still replace both the
    // document and the posting.
    enter_with_cash(paying({{"7", 90}}, {2024, 5, 16}), "Banku", false);

    ASSERT_TRUE(kasa.go(2));
    set(kasa, "typwycbank", "4"); // what a statement has brought stays, and so does its posting
    delete_payments();
    Payment smaller = paying({{"7", 50}}, {2024, 5, 16});
    ASSERT_TRUE(zapis_zapl(smaller));
    console.answer("Kasy");
    sees("nie ma swojej zapl`aty w rozrachunkach"_t).press({key::enter});
    sees("W FK jest jux` zapis dokumentu Bp"_t).press({key::enter});
    follow_payment(smaller);
    // The payment is of 50.00, but document and posting stay as the statement brought them, so the
    // journal still says 90.00.
    EXPECT_THAT(Journal::documents(), ElementsAre("Bp R124: 201 m 90.00"));
}

TEST_F(PostedPayment, ReplacesThePostingThatWasTypedForAnotherContractor)
{
    rr_kasa = 3;
    Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    // The contractor is put into a copy, so the same prepayment can be entered for either of them.
    const auto pay = [&](Payment payment, const char* kontrahent, const char* number) {
        payment.kontrahent = kontrahent;
        ASSERT_TRUE(zapis_zapl(payment));
        fills_posting(number);
        follow_payment(payment);
    };
    const Payment wrong = in_advance(250, {2024, 5, 20});
    pay(wrong, "     1", "R1");
    pay(wrong, "     2", "R2"); // has paid the same on that day

    // Other money of Kowalski, which does not go to the settlements.
    book({{"Kp", 9, 400, {2024, 5, 20}}});
    post_cash_document();
    // The amount and day of Kp 9 are the same, but its contractor is another and its document
    // still exists, so a posting of its own is expected.
    pay(in_advance(400, {2024, 5, 20}), "     2", "R3");

    ASSERT_TRUE(platnosc.go(2) && platnosc.kontrahent() == "     1");
    delete_payment();
    Payment corrected = wrong;
    corrected.kontrahent = "     2";
    // R2 fits better at first sight, with the same contractor, day and amount. But its payment
    // exists, so R124 is the one that is free and moves to account 202.
    replace(corrected, "R124");
    EXPECT_EQ(Journal::documents().size(), 4u);
    EXPECT_THAT(Journal::documents(), Contains("Kp R124: 202 m 250.00"));
}

TEST_F(PostedPayment, IsNotTakenForOneThatWasCorrectedBefore)
{
    rr_kasa = 3;
    post(paying({{"7", 250}}), "R1");
    delete_payments();
    Payment corrected = paying({{"7", 205}}, {2024, 5, 21});
    ASSERT_TRUE(zapis_zapl(corrected));
    // Escape leaves the correction unposted. R1 keeps its 250.00, while the payment that has
    // followed it is of 205.00.
    sees("Wybierz symbol dok."_t).press({key::esc});
    follow_payment(corrected);
    // The deleted payment already has its successor, so a second one must not be offered R1.
    post(paying({{"7", 100}}, {2024, 5, 22}), "R2"); // R1 may still wait to be corrected
}

TEST_F(PostedPayment, IsPostedAfterAnEqualOneThatWasMovedToAnotherDay)
{
    rr_kasa = 3;
    post(paying({{"7", 250}}, {2024, 5, 10}), "R1");
    delete_payments();
    replace(paying({{"7", 250}}, {2024, 5, 20}), "R124");
    // R124 belongs to the payment of 20 May by now. One of the same amount a week later is the
    // next instalment.
    post(paying({{"7", 250}}, {2024, 5, 27}), "R2");
}

TEST_F(PostedPayment, IsPostedBesideEqualMoneyThatHasPaidNoDocument)
{
    rr_kasa = 3;
    Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    book({{"Kp", 9, 250, {2024, 5, 14}}});
    post_cash_document();
    post(paying({{"7", 70}}, {2024, 5, 14}), "R1");
    ASSERT_TRUE(Dok_Usun(kasa, document)); // a transfer order may have none either
    // A posting of 250.00 from the day before is there, without payment or document. That alone
    // must not make this money, or the 250.00 six days later, a repetition.
    Payment of_another = in_advance(250, {2024, 5, 15});
    of_another.kontrahent = "     2";
    post(of_another, "R2");
    post(paying({{"7", 250}}, {2024, 5, 20}), "R3");
    EXPECT_EQ(Journal::documents().size(), 4u);
}

TEST_F(PostedPayment, IsNotPostedAgainWhenItWasPostedTogetherWithOthers)
{
    rr_kasa = 3;
    Payment both = paying({{"6", 300}, {"7", 200}});
    ASSERT_TRUE(zapis_zapl(both));
    fills_posting("R1");
    follow_payment(both);
    // zapis_zapl has written the record numbers into the payment. The last one is the part of
    // 200.00.
    ASSERT_TRUE(platnosc.go(both.zaplaty.back().record));
    delete_payment();
    // R124 also holds the 300.00 for Fa 6, so it cannot be replaced for one part, and posting
    // 200.00 anew would count them twice.
    is_known(paying({{"8", 200}}), "Kp R1");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 201 m 500.00"));

    post(paying({{"8", 50}}), "R2"); // both are united
    delete_payments();
    // 500.00 from R1 and 50.00 from R2 make 550.00, so the sum of both postings reveals the
    // payment.
    is_known(paying({{"7", 550}}, {2024, 5, 22}), "Kp R1");
}

TEST_F(PostedPayment, IsNotPostedAgainFromItsCashDocument)
{
    Payment payment = paying({{"7", 250}});
    ASSERT_TRUE(zapis_zapl(payment));
    console.answer("Kasy").press({key::enter});
    prints_nothing();
    fills_posting("R1");
    follow_payment(payment);

    // Record 1 is the constructor's document, which this payment took over and corrected to
    // 250.00.
    ASSERT_TRUE(document.go(1));
    console.press({key::enter});
    // The document has gone both ways with its payment. Sending it once more may bring these two
    // notices, but no second posting.
    sees("przesl`any do modul`u FK"_t).press({key::enter});
    sees("przesl`any do rozrachunko`w"_t).press({key::enter});
    Przeslij(kasa, document);
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 201 m 250.00"));
}

TEST_F(PostedPayment, ReplacesThePostingOfADeletedCashDocumentThatNamesNoInvoice)
{
    for (const int number : {9, 10}) { // the second one is further money of that day
        book({{"Kp", number, number * 10.0}});
        post_cash_document();
        Payment payment = paying({{"7", number * 10.0}}, {2024, 5, 10});
        // The link to the cash document is needed, as neither the document nor its posting names
        // Fa 7.
        payment.cash_document = document.number();
        ASSERT_TRUE(zapis_zapl(payment));
    }
    ASSERT_TRUE(platnosc.all().last());
    delete_payment();
    ASSERT_TRUE(Dok_Usun(kasa, document));

    book({{"Kp", 11, 205}});
    // Kp 9 still has its document and payment, so the posting of Kp 10 is the free one, although
    // its amount was 100.00 and not 205.00.
    post_cash_document_in_place_of("Kp 10/05/24");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp 9/05/24: 201 m 90.00", "Kp 11/05/24: 201 m 205.00"));
}

TEST_F(PostedPayment, ReplacesThePostingOfACashDocumentThatWasTypedForAnotherContractor)
{
    Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    const auto type = [&](int number, const char* contractor) { book({{"Kp", number, 90, {2024, 5, 10}, contractor}}); };
    type(9, "     1");
    post_cash_document();
    ASSERT_TRUE(Dok_Usun(kasa, document));
    type(10, "     2");
    // Amount and day agree and the document has gone, so another contractor does not hide the
    // posting. It moves from account 201 to 202.
    post_cash_document_in_place_of("Kp 9/05/24");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp 10/05/24: 202 m 90.00"));

    type(11, "     1"); // equal money, while the other document is there
    post_cash_document();
    EXPECT_EQ(Journal::documents().size(), 2u);

    table::FkNagl posted;
    for (Range all = posted.all(); all.next();)
        set(posted, "data_zewn", "10.05.2024"); // as that of a transfer order, which has no cash document yet
    ASSERT_TRUE(Dok_Usun(kasa, document));
    type(12, "     2");
    // The document of Kp 11 was deleted just as that of Kp 9 before. With a date in data_zewn,
    // however, its posting is not taken for left over, and a third one is added.
    post_cash_document();
    EXPECT_EQ(Journal::documents().size(), 3u);
}

TEST_F(PostedPayment, ReplacesThePostingOfMarkedDocumentsWithAnotherAmountOrDay)
{
    rr_kasa = 3;
    post(paying({{"6", 300}, {"7", 200}}), "R1");
    delete_payments();
    // Marked documents are posted as one sum, so 500.00 becomes 300.00 + 150.00 = 450.00 under the
    // same number.
    replace(paying({{"6", 300}, {"7", 150}}), "R124");
    delete_payments();
    replace(paying({{"6", 300}, {"7", 150}}, {2024, 5, 28}), "R124");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 201 m 450.00"));
}

TEST_F(PostedPayment, LeavesWhatWasTypedInTheJournal)
{
    rr_kasa = 3;
    post(paying({{"7", 250}}), "R1");
    delete_payments(); // that of the bank's statement is typed later
    // From here on the posting counts as typed in the journal. It may be pointed out, but not
    // offered for replacement.
    Journal::set<table::FkNagl>(1, "typ_ksg", "f");
    post(paying({{"8", 100}}), "R2");
    is_known(paying({{"7", 250}}), "Kp R124");

    delete_payments();
    Journal::set<table::FkNagl>(2, "typ_ksg", "f");
    // 250.00 + 100.00 = 350.00: the two typed postings together are recognised, and both must keep
    // their amounts.
    is_known(paying({{"7", 250}, {"8", 100}}), "Kp R124"); // one transfer, typed as two
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 201 m 250.00", "Kp R224: 201 m 100.00"));
}

TEST_F(PostedPayment, ReplacesThatPostingFromItsCashDocumentWhenItWasLeftOutBefore)
{
    rr_kasa = 3;
    post(paying({{"7", 250}}), "R1");
    delete_payments();
    Payment corrected = paying({{"7", 205}});
    ASSERT_TRUE(zapis_zapl(corrected));
    // The correction stays out of the journal, so R124 is still there with 250.00 when its cash
    // document arrives.
    sees("Wybierz symbol dok."_t).press({key::esc});
    follow_payment(corrected);

    book({{"Kp", 9, 205, {2024, 5, 20}}});
    set(document, "status2", "T");
    set(document, "dok_zewn", "Fa");
    // The document has the 205.00 of the correction, not the amount of the posting. The posting
    // then goes by the name of the document, which the next step relies on.
    post_cash_document_in_place_of("Kp R124");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp 9/05/24: 201 m 205.00"));

    delete_payments(); // the document had the wrong day, and is typed again
    ASSERT_TRUE(Dok_Usun(kasa, document));
    book({{"Kp", 10, 205, {2024, 5, 22}}});
    post_cash_document_in_place_of("Kp 9/05/24");
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp 10/05/24: 201 m 205.00"));
}

TEST_F(PostedPayment, IsNoEqualMoneyOfOtherWeeksThatWentToTheJournalAlone)
{
    // The day also serves as the number, so Kp 21/05/24 is the document of 21 May.
    for (const int day : {7, 14, 21}) {
        book({{"Kp", day, 250, {2024, 5, day}}});
        post_cash_document();
    }
    EXPECT_EQ(Journal::documents().size(), 3u);

    ASSERT_TRUE(Dok_Usun(kasa, document)); // the last one had the wrong day
    book({{"Kp", 28, 250, {2024, 5, 28}}});
    // Of three equal postings, that of the deleted document is replaced. The other two still have
    // theirs.
    post_cash_document_in_place_of("Kp 21/05/24");
    EXPECT_EQ(Journal::documents().size(), 3u);
}

TEST_F(PostedPayment, ReplacesThePostingOfACashDocumentThatPaidItsInvoiceInTheWrongMonth)
{
    const auto type = [&](int number, Date day) {
        book({{"Kp", number, 250, day}});
        // The first pair names the type, which allows bare braces for the others.
        for (const auto& [field, value] : {std::pair{"dok_zewn", "Fa"}, {"nr_zewn", "7"}, {"data_zewn", "15.05.2024"}})
            set(document, field, value);
    };
    type(9, {2024, 6, 20});
    post_cash_document();
    ASSERT_TRUE(Dok_Usun(kasa, document));
    type(10, {2024, 5, 20});
    // The days are a month apart, but amount and invoice are the same, and the document of the old
    // posting has gone.
    post_cash_document_in_place_of("Kp 9/05/24");
    type(11, {2024, 6, 20}); // the next instalment
    // Now Kp 10 exists and owns the posting, so the same amount a month later is posted anew.
    post_cash_document();
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp 10/05/24: 201 m 250.00", "Kp 11/05/24: 201 m 250.00"));
}

TEST_F(PostedPayment, IsNotPostedAgainFromTheDocumentOfAStatement)
{
    rr_kasa = 3;
    post(paying({{"7", 250}}), "R1");

    book({{"Kp", 9, 250, {2024, 5, 22}}});
    console.press({key::enter});
    // The statement brings the same money two days after the payment. Journal and settlements each
    // report it, and the proposed answers add nothing to either.
    sees("W FK jest jux` zapis Kp R1"_t).press({key::enter});
    sees("jest jux` zapl`ata Fa  7 z dnia 20.05.2024"_t).press({key::enter});
    Przeslij(kasa, document);
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 201 m 250.00"));
}

TEST_F(PostedPayment, IsNotPostedAgainWhenItsCashDocumentWentToTheJournalAlone)
{
    rr_kasa = 3;
    book({{"Kp", 9, 250, {2024, 5, 18}}}); // two days before the payment
    post_cash_document();
    // The posting came from the document and not from a payment, and must still be found, or the
    // 250.00 would be posted twice.
    is_known(paying({{"7", 250}}), "Kp 9/05/24");
    EXPECT_EQ(Journal::documents().size(), 1u);
}

TEST_F(PostedPayment, IsKnownWhenTheJournalNamesNoContractor)
{
    rr_kasa = 3;
    // The schema below uses account 100 on both lines, so the postings hold no contractor to
    // compare.
    rr_na_rozr = false;
    Journal::add_account("100");
    Journal::add_schema("r", "Kp ", "Wplaty", {{1, "100", "Wn"}, {3, "100", "Wn"}});
    // Hides the method of the same name, because this schema asks fewer questions. Without a
    // number it expects the place of R224.
    const auto post = [&](Payment payment, const char* number) {
        ASSERT_TRUE(zapis_zapl(payment));
        console.answer("Kp");
        if (number)
            sees("Podaj numer dekretu FK:").type(number).press({key::enter});
        else
            sees("Dok. Kp  R224 przesl`ano jux` do FK !"_t).press({key::enter});
        console.press({key::enter, key::enter});
        follow_payment(payment);
    };
    post(paying({{"7", 250}}), "R1");
    post(paying({{"7", 250}}), "R2");
    delete_payments();
    // Both postings of 250.00 are free, and the later one is replaced.
    post(paying({{"7", 205}}), nullptr);
    EXPECT_THAT(Journal::documents(), ElementsAre("Kp R124: 100 w 250.00", "Kp R224: 100 w 205.00"));

    book({{"Kp", 9, 250, {2024, 5, 22}}});
    // R124 is still left with 250.00, so a document of that amount two days later has to bring a
    // warning.
    EXPECT_FALSE(find_posted_already(kasa, document).warning.empty());

    // A cash document that names no invoice is known by its own name.
    book({{"Kp", 10, 90, {2024, 5, 23}}});
    console.answer("Fk").press({key::enter, key::enter});
    Przeslij(kasa, document);
    is_known(paying({{"8", 90}}, {2024, 5, 24}), "dokumentu Kp  10/05/24");
}

}
