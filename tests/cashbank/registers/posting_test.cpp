/*
 * Checks how a payment from the settlements becomes a cash document: choosing the register,
 * picking a type, passing the form and printing or declining the receipt. Most tests alter the
 * shared payment, script the console and then call inkasuj(), while two go through zapl_rozr() and
 * zaplac(), which start from invoices. The results are read back from documents(), balance() and
 * the invoices themselves. A script has to be laid before its call and in the order in which the
 * questions appear.
 */
#include "cashbank/registers/posting.h"

#include "cashbank/documents/document_list.h"
#include "platform/console/keyboard.h"
#include "settlements/payments/payment_allocation.h"
#include "settlements/payments/payments.h"
#include "tests/cashbank/cash_desk.h"

namespace {

struct Posting : CashDesk {
    // A receipt of 100 for invoice Fa 7 into a cash desk. Tests change single fields and often
    // post the same object again, so earlier changes remain in force for later calls.
    CashPosting payment{.typ = "k",
                        .oper_kier = "s",
                        .data_dok = {2024, 5, 20},
                        .kontrahent = "     1",
                        .kwota = zl(100),
                        .dok_zewn = "Fa",
                        .nr_zewn = "7",
                        .data_zewn = {2024, 5, 15}};

    // The proposed type from the list, then the three stages.
    ScriptedConsole& accepts_form()
    {
        sees("Wybierz dok. zapl`aty"_t).press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        return prints_nothing();
    }
    void add_invoice(std::string_view number, double value)
    {
        // p_query is 1 only while the invoice is stored and gets its former value back at the end
        // of the function. The closing find() leaves rozrach on the new invoice, which callers
        // rely on.
        const Temporarily<int> quiet{p_query, 1};
        ASSERT_TRUE(zapis_rozr(entry("Fa ", number, value)) && find(number));
    }
};

TEST_F(Posting, OfAPaidInvoiceAddsTheFirstRegisterAndPrintsTheReceipt)
{
    // Without the one register of the fixture, posting has to offer to add a register before it
    // can go on.
    ASSERT_TRUE(Usun_poz(kasa));
    add_invoice("7", 1230);
    console.answer("Zerazad").press({key::enter, key::ctrl_w}).answer("Nie");
    sees("Zapl`ate` o wartos`ci 1 230.00 przesl`ac` do:"_t).answer("Kasy");
    sees("Brak zdefiniowanych kas o walucie PLN !").answer("Tak").type("Nowa").press({key::enter}).type("Kasa nowa");
    console.go_to("Otwarcie:").type("100").press({key::ctrl_w, key::enter});
    console.press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
    sees("Liczba kopii").press({key::enter});
    print_to_file(console);
    // No amount is given here, yet the question shows 1 230.00, the value of the one invoice.
    PaymentEntry typed{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    EXPECT_TRUE(zapl_rozr(typed));

    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 1230 NTT"));
    // The fixture's register is gone, so kasa is first moved to the new one: opening 100 + 1230 =
    // 1330.
    EXPECT_TRUE(kasa.all().first() && balance() == "1330");
    EXPECT_THAT(printed(), testing::AllOf(HasSubstr("tysia`c dwies`cie trzydzies`ci 00/100"_t), HasSubstr("P R Z Y J M I E"),
                                          HasSubstr("zapl`ata za Fa -7 (15.05.2024)"_t), HasSubstr("| Kowalski   ")));
    is_told("Fa -7 ");
    document.go(1);
    // Goes the other way, from the cash document back to the invoice it paid.
    show_rozrach(document);
}

TEST_F(Posting, OfATransferIsLeftToTheStatementsWhenEveryBankTakesThem)
{
    payment.typ = "";
    // Looks at which button is preselected while the question waits, then cancels, so nothing is
    // posted and the next case starts from the same state.
    const auto proposes = [&](std::string_view button) {
        console.look([button] {
            const console::Choices* buttons = console::awaited_choices();
            EXPECT_TRUE(buttons && trim(buttons->texts()[buttons->current]) == button) << button;
        });
        console.answer("Rezygnacja");
        EXPECT_FALSE(inkasuj(payment));
    };
    add_register("b", "PKO");
    set(kasa, "typwycbank", "4");
    // The bank has statements set up, but without proposes_bank the cash desk remains the
    // proposal.
    proposes("Kasy");
    payment.proposes_bank = true;
    // The only bank in PLN receives its transfers from statements, so the proposal is to post
    // nothing. The bank in EUR added next does not alter this, because its currency differs. ING,
    // a PLN bank without such a setting, turns the proposal to a bank.
    proposes("Rezygnacja");
    add_register("b", "Euro", 0, "EUR");
    proposes("Rezygnacja");
    add_register("b", "ING");
    proposes("Banku");

    payment.typ = "b"; // no question about the statements follows
    // Naming a bank as the target outright allows the posting even into the one that has
    // statements.
    sees("Wybierz bank").type("PKO").press({key::enter});
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
}

TEST_F(Posting, NamesItselfInTheListedDocumentsWhoseAmountIsFixed)
{
    std::vector<RecordNumber> paid;
    add_invoice("6", 10);
    // The record number has to be taken now, because adding the second invoice moves rozrach on.
    paid.push_back(rozrach.number());
    add_invoice("7", 90);
    console.answer("Kasy").press({key::enter, key::up});
    console.type("21").press({key::ctrl_w, key::ctrl_w, key::ctrl_w}); // the item before the symbol is the date
    prints_nothing();
    // The payment names invoice 7, and paid adds the record of invoice 6. Both must end up bearing
    // the same cash document.
    EXPECT_TRUE(zaplac({.oper_kier = "s",
                        .kontrahent = "     1",
                        .dokument = "Fa ",
                        .nr_dowodu = "7",
                        .data_dok = {2024, 5, 15},
                        .data_zapl = {2024, 5, 20},
                        .kwota = zl(90),
                        .zaplaty = &paid})
                    .in_cash_register);
    // Type, number and date are joined into one text: "Kp ", "1/05/24" and "21.05.2024". The date
    // is the one typed in the form, not the 20th from the payment.
    for (const char* number : {"6", "7"})
        EXPECT_TRUE(find(number) &&
                    rozrach.dok_zewn() + trim(rozrach.nr_zewn()) + rozrach.data_zewn().text() == "Kp 1/05/2421.05.2024");
    // The receipt leads back to both invoices, one after the other.
    sees("Fa -6 ");
    is_told("Fa -7 ");
    document.go(1);
    show_rozrach(document);
}

TEST_F(Posting, ChecksDateAmountTypeAndNumber)
{
    book({{"Kp", 1, 1}});
    console.press({key::esc}).type("Kw").press({key::enter}); // a payout's type is not accepted for a receipt
    // The 19th is refused because the document to be paid is dated the 20th, and the 20th itself
    // passes. Of the amounts, 100.01 exceeds the payment of 100, whereas a smaller 60 is accepted.
    console.answer("Kp").press({key::page_up}).type("19").press({key::enter, key::enter, key::enter});
    is_told("musi byc` wie`ksza lub ro`wna"_t)
        .press({key::home})
        .type("20")
        .press({key::enter})
        .type("100.01")
        .press({key::enter});
    is_told("Niepoprawna").type("60").press({key::enter, key::enter}).type("1").press({key::enter});
    // Number 1 belongs to the receipt booked at the start, so 16 is typed instead. The balance
    // ends at 100 + 1 + 60 = 161.
    is_told("zostal` jux` wprowadzony"_t).type("16").press({key::enter, key::ctrl_w});
    prints_nothing();
    const auto posted = inkasuj(payment);
    EXPECT_TRUE(posted && posted->dokument == "Kp " && posted->numer == 16);
    EXPECT_EQ(balance(), "161");
}

TEST_F(Posting, NeedsATypeOfItsDirection)
{
    table::Dokument type;
    // Takes the settlement mark from all types that receive money, which leaves none that a
    // receipt could use.
    for (Range all = type.all(); all.next();)
        if (type.oper_kier() == "s")
            set(type, "rozrach", "0");
    is_told("Przesyl` do kasy nie jest mox`liwy !"_t);
    EXPECT_FALSE(inkasuj(payment));
    EXPECT_EQ(balance(), "100");
}

TEST_F(Posting, ReplacesAnEarlierDocumentButNotByARefund)
{
    payment.przes1_fk = true;
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    payment.kwota = zl(80);
    // The same invoice comes again with 80. The replacement keeps number 1 and passes without the
    // form, so only the print question is scripted.
    sees("Dok. Fa 7 przesl`ano do kasy !"_t);
    sees("Stary zapis: Kp 1/05/24 z dnia 20.05.2024 na kwote` 100.00"_t).answer("Zasta`pienie"_t);
    prints_nothing();
    EXPECT_TRUE(inkasuj(payment));
    // A negative amount becomes a payout of 30 with its own number, and no replacement is offered.
    // The balance is 100 + 80 - 30 = 150.
    payment.kwota = zl(-30);
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 80 NTT", "Kw 1/05/24 30 TTT"));
    EXPECT_EQ(balance(), "150");
}

TEST_F(Posting, ReplacesNoDocumentOfANamesakeOfAnotherYear)
{
    payment.data_zewn = {2023, 5, 15};
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    // The invoice has the same symbol and number but another year, so this posting goes through
    // the form and creates receipt 2.
    payment.data_zewn = {2024, 5, 15};
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    // Now the 2024 invoice has an earlier document, receipt 2. Only that one becomes 80, and
    // receipt 1 keeps its 100.
    payment.kwota = zl(80);
    console.answer("Zasta`pienie"_t);
    prints_nothing();
    EXPECT_TRUE(inkasuj(payment));
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 100 NTT", "Kp 2/05/24 80 NTT"));
}

TEST_F(Posting, OfASplitPrepaymentGoesToTheChosenBank)
{
    add_register("b", "Alfa");
    add_register("b", "Beta");
    payment.typ = "";
    payment.dok_zewn = "Po";
    payment.split_pay = true;
    payment.kw_podatku = zl(18.7);
    // The target is left open in the payment, but a split payment goes straight to the choice of a
    // bank. Typing B moves to Beta.
    sees("Wybierz bank o walucie PLN").type("B").press({key::enter, key::enter});
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    EXPECT_EQ(balance(), "100 VAT 18.7");
    // For a prepayment the number 7 of the payment is not carried into the document.
    EXPECT_TRUE(document.go(1) && document.dokument() == "Bp " && document.nr_zewn.empty());
    EXPECT_EQ(trim(document.tresc()), "przedpl`ata"_t);

    // The refund lowers both balances: 100 - 40 = 60 and 18.7 - 7.5 = 11.2.
    payment.kwota = zl(-40);
    payment.kw_podatku = zl(-7.5);
    console.type("B").press({key::enter, key::enter});
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    EXPECT_EQ(balance(), "60 VAT 11.2") << "a refund takes its VAT out";
}

TEST_F(Posting, InACurrencyOffersOnlyItsTypes)
{
    add_register("k", "Euro", 0, "EUR");
    payment.waluta = "EUR";
    // The list is narrowed twice: Kp is missing because of its currency, and Kwd because it pays
    // out.
    console.look([&] { EXPECT_TRUE(console.shows("Kpd") && !console.shows("Kp ") && !console.shows("Kwd")); });
    // Leaving the list and the form must leave no document behind. The same payment can be posted
    // afterwards.
    console.press({key::esc, key::esc}).answer("Nie");
    EXPECT_FALSE(inkasuj(payment));
    EXPECT_THAT(documents(), ElementsAre());
    accepts_form();
    EXPECT_TRUE(inkasuj(payment));
    EXPECT_EQ(balance(), "100");
}

TEST_F(Posting, IsRefused)
{
    // Each case pairs a change that makes the payment unacceptable with the message expected. An
    // empty text means that the refusal comes without one.
    const std::pair<std::function<void(CashPosting&)>, Text> cases[]{
        {[](CashPosting& p) { p.czy_przeslac = 2; }, {}},
        {[](CashPosting& p) { p.waluta = "E"; }, "symbol waluty"_t},
        {[](CashPosting& p) { p.oper_kier = "i"; }, "kierunek operacji"_t},
        {[](CashPosting& p) { p.kwota = {}; }, "wynosi zero"_t},
    };
    for (const auto& [spoil, told] : cases) {
        // A fresh copy for each case keeps the faults from adding up, so every refusal has a
        // single cause.
        CashPosting spoilt = payment;
        spoil(spoilt);
        if (!told.empty())
            is_told(told);
        EXPECT_FALSE(inkasuj(spoilt));
    }
    // There is no register in USD. Declining to add one refuses the payment.
    payment.waluta = "USD";
    console.answer("Nie");
    EXPECT_FALSE(inkasuj(payment)) << "no register is added";
}

}
