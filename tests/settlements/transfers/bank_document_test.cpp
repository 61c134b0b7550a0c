/*
 * Checks the way between settlements and bank documents in both directions: zapl_rozr, pisz_przel
 * and dr_przel start from a payment or a transfer and can create a bank document, while Przeslij
 * takes an existing payout and turns it into payments. The helpers queue keys and expected texts
 * in the order of the dialogue, so they have to run before the operation under test. Results are
 * read back from the documents, payments, balance and journal.
 */
#include "cashbank/documents/sending.h"
#include "cashbank/home_banking/transfer_file.h"
#include "cashbank/transfers/transfer_order.h"
#include "settlements/payments/payment_allocation.h"
#include "suite/settings/settlement_settings.h"
#include "suite/settings/transfer_settings.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// A bank account that opens with 2000.00.
struct BankDocument : CashDesk {
    BankDocument()
    {
        p_query = 1;
        add_register("b", "PKO", 2000);
        table::Zaklad own;
        table::Kontrahe supplier;
        // The member transfer is usable here although it is declared last, because default member
        // initialisers run before the constructor's body.
        EXPECT_TRUE(own.by_symbol.seek(p_przds, p_zkld) && supplier.by_number.seek(p_przds, transfer.kontrahent));
        for (const auto& [field, value] : {std::pair{"bank", "PKO"}, {"konto", "83101010230000261395100000"}}) {
            set(own, field, value);
            set(supplier, field, value);
        }
    }
    ~BankDocument() override { pro.release(); }

    // The proposed type of document, then the three stages of its form.
    ScriptedConsole& goes_to_the_bank()
    {
        console.answer("Banku").press({key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w});
        return prints_nothing();
    }

    // "Fo 300 VAT 0" for every payment.
    static Lines payments()
    {
        Lines all;
        for (Range each = platnosc.all(); each.next();)
            all.push_back(trim(platnosc.dokument()) + " " + str(platnosc.kwota()) + " VAT " + str(platnosc.kw_podatku()));
        return all;
    }
    // Types 500.00 for an invoice of 300.00, carries the excess over, and changes the amount of the order.
    ScriptedConsole& orders_instead(std::string_view amount)
    {
        rr_kasa = 2;
        // The 200.00 typed above the invoice carry 50 - 30 = 20 of VAT; the amount given to the
        // order then decides where that excess goes.
        auto invoice = entry("Fo ", "1", 300);
        invoice.kw_podatku = zl(30);
        EXPECT_TRUE(zapis_rozr(invoice));
        console.answer("Zerazad").answer("Nie").press({key::enter}).go_to("Kwota  zapl`acona:"_t).type("500");
        console.go_to("Kwota podatku:").type("50").press({key::ctrl_w}).answer("Przenies`c`"_t).answer("Tak");
        console.go_to("Podaj kwote`:"_t).type(amount).press({key::ctrl_w});
        return print_to_file(console);
    }
    // A payout of 1000.00 goes to the settlements, where invoices of 300.00 and 500.00 wait.
    ScriptedConsole& sends_payout()
    {
        EXPECT_TRUE(zapis_rozr(entry("Fo ", "1", 300)) && zapis_rozr(entry("Fo ", "2", 500)));
        book({{"Bw", 1, 1000, {2024, 5, 20}}});
        return console.answer("Rozrachunki");
    }
    ScriptedConsole& marks_both()
    {
        return sends_payout().answer("Zerazad").press({key::plus, key::enter, key::ctrl_w}).answer("Nie").answer("Nie");
    }

    PaymentEntry split{.oper_kier = "z", .kontrahent = "     1", .data_zapl = {2024, 5, 20}, .split_pay = true};
    Transfer transfer{.kontrahent = "     1", .kwota = zl(77.7), .wybor = Transfer::Purpose::prepayment};
};

TEST_F(BankDocument, OfAPaidInvoiceIsMadeOnceForTheAmountOfTheOrder)
{
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "7", 1230)));
    // The order is lowered from 1230 to 1000.01 and the bank document follows the order: 2000.00 -
    // 1000.01 = 999.99.
    console.answer("Przelewy").press({key::enter}).go_to("Podaj kwote`:"_t).type("1000.01").press({key::ctrl_w});
    print_to_file(console);
    goes_to_the_bank().press({key::esc});
    PaymentEntry typed{.oper_kier = "z", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    zapl_rozr(typed);
    EXPECT_THAT(printed(), HasSubstr("1 000 zl` 01 gr"_t));
    EXPECT_THAT(documents(), ElementsAre("Bw 1/05/24 1000.01 NTT"));
    EXPECT_EQ(balance(), "999.99");
}

TEST_F(BankDocument, ARaisedOrderTakesTheRestWithItsVat)
{
    orders_instead("500");
    EXPECT_TRUE(zapl_rozr(split));
    // The excess joins the invoice's payment, 300 + 200 with VAT 30 + 20, and nothing is left for
    // a prepayment.
    EXPECT_THAT(payments(), ElementsAre("Fo 500 VAT 50"));
}

TEST_F(BankDocument, ALoweredOrderAddsToTheRest)
{
    orders_instead("250").answer("Przedpl`ata"_t);
    EXPECT_TRUE(zapl_rozr(split));
    // The 50 taken off the invoice join the excess: 50 + 200 = 250. The VAT is not divided anew:
    // 30 stays and 20 goes along.
    EXPECT_THAT(payments(), ElementsAre("Fo 250 VAT 30", "Pl 250 VAT 20"));
}

TEST_F(BankDocument, GetsNoOrderForItsRestByDefault)
{
    marks_both();
    // Enter alone takes the default answer, after which the prepayment form must open for 1000 -
    // 300 - 500 = 200.
    sees("drukowac` polecenie przelewu ?"_t).press({key::enter});
    sees("Kwota wpl`acona:"_t).press({key::ctrl_w});
    Przeslij(kasa, document);
    EXPECT_THAT(payments(), ElementsAre("Fo 300 VAT 0", "Fo 500 VAT 0", "Pl 200 VAT 0"));
}

TEST_F(BankDocument, GetsItsPrepaymentAfterAnAbandonedOrder)
{
    // Esc leaves the order that Tak opened; the remaining 200.00 must still become a prepayment.
    marks_both().answer("Tak").press({key::esc});
    sees("Kwota wpl`acona:"_t).press({key::ctrl_w});
    Przeslij(kasa, document);
    EXPECT_THAT(payments(), ElementsAre("Fo 300 VAT 0", "Fo 500 VAT 0", "Pl 200 VAT 0"));
}

TEST_F(BankDocument, OffersTheRestThatItsTransfersLeave)
{
    sends_payout().answer("Przelewy").press({key::enter}).answer("Tak").press({key::ctrl_w});
    print_to_file(console).press({key::enter}); // the order for a further invoice opens at once, with that invoice's amount
    sees("Na kwote`:"_t);
    // The second invoice stays unpaid because its order is left with Esc, so what remains is 1000
    // - 300 = 700 and not 200.
    sees("500.00").press({key::esc, key::esc});
    sees("pozostal`a kwota: 700.00"_t).answer("Przedpl`ata"_t);
    Przeslij(kasa, document);
    EXPECT_THAT(payments(), ElementsAre("Fo 300 VAT 0", "Pl 700 VAT 0"));
}

TEST_F(BankDocument, OfATransferIsLeftToTheStatementByDefault)
{
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "7", 1230)));
    set(kasa, "typwycbank", "4");
    console.answer("Przelewy").press({key::enter, key::ctrl_w});
    print_to_file(console);
    // Enter on the proposed Rezygnacja creates no bank document, so the list below stays empty
    // although the order was printed.
    sees("Rezygnacja").press({key::enter, key::esc});
    PaymentEntry typed{.oper_kier = "z", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    zapl_rozr(typed);
    printed();
    EXPECT_THAT(documents(), ElementsAre());
}

TEST_F(BankDocument, OfATransferInAFileIsStillToBeSentToSettlements)
{
    console.press({key::ctrl_w});
    goes_to_the_bank();
    EXPECT_TRUE(pisz_przel(transfer, {.czy_kasabank = true}));
    // The second letter is N here but T after zapl_rozr has paid an invoice: this transfer has not
    // reached the settlements.
    EXPECT_THAT(documents(), ElementsAre("Bw 1/05/24 77.7 NNT"));
}

TEST_F(BankDocument, OfAPrintedOrderIsFollowedByThePostingToTheSuppliersAccount)
{
    Journal::keep_full_accounts();
    console.press({key::ctrl_w});
    print_to_file(console);
    goes_to_the_bank();
    sees("Czy przesl`ac` kwote` 77.70 do FK ?"_t).answer("Tak").press({key::enter, key::enter});
    // The missing schemas and the two Esc do not stop the posting; the entry 201 w 77.70 is still
    // expected.
    is_told("Brak zdefiniowanych schemato`w"_t).press({key::esc});
    is_told("Szczego`l`owa cze`s`c` opisu"_t).press({key::esc});
    EXPECT_TRUE(dr_przel(transfer, {.do_kasy = true}));

    // The first letter is T once the amount has been posted to the journal; without that step it
    // is N, as in the test above.
    EXPECT_THAT(documents(), ElementsAre("Bw 1/05/24 77.7 TNT"));
    EXPECT_TRUE(document.go(1) && document.tresc().starts_with("Realizacji"));
    EXPECT_THAT(Journal::documents(), ElementsAre(HasSubstr("201 w 77.70")));
}

}
