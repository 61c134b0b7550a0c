/*
 * Pays one payable of 1230 through zapl_rozr() and checks that the transfer file, the register of
 * transfers, the payment and the document agree. The fixture registers the payable and leaves
 * `document` standing on it. Each test queues its console script before the call and looks at the
 * tables after it.
 */
#include "platform/console/keyboard.h"
#include "settlements/payments/payment_allocation.h"
#include "settlements/register/registration.h"
#include "suite/parameters.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"
#include "tests/cashbank/suppliers.h"

namespace dorva {
namespace {

struct Paying : Suppliers {
    Paying()
    {
        rr_kasa = 2;
        rr_przel_f = 2;
        SettlementEntry payable;
        payable.dokument = "Fo ";
        payable.nr_dowodu = "12/2024";
        // Contractor numbers are right-aligned to six characters; `typed` below has to carry the
        // same text to find this payable.
        payable.kontrahent = "     1";
        payable.wartosc = round2(1230);
        payable.data_dok = {2024, 5, 2};
        payable.data_plat = {2024, 5, 29};
        EXPECT_TRUE(zapis_rozr(payable));
        EXPECT_TRUE(document.all().first());
    }

    PaymentEntry typed{.oper_kier = "z", .kontrahent = "     1", .data_zapl = {2024, 5, 15}};
    table::Rozrach document;
    table::Platnosc payment;
};

TEST_F(Paying, HasOneAmountInFileRegisterAndPayment)
{
    console.answer("Przelewy").press({key::enter}).go_to("Kwota:").type("1000.01").press({key::enter, key::esc});
    zapl_rozr(typed);

    // The same 1000.01 appears as 100001 hundredths in the file, beside a reference made of the
    // document's kind and number joined by a hyphen.
    expect_in(read_file("PRZELEWY\\przelew.txt").value_or(""), {",100001,", "Fo -12/2024"});
    table::Przelwez entry;
    ASSERT_TRUE(payment.all().first() && entry.by_reference.seek(p_przds, p_zkld, payment.odnosnik));
    EXPECT_EQ(payment.kwota(), round2(1000.01));
    EXPECT_EQ(entry.wartosc(), payment.kwota());
    // `document` was read before the payment, so its row has to be read again: 1230 - 1000.01
    // leaves 229.99.
    document.refresh();
    EXPECT_EQ(document.do_zaplaty(), round2(229.99));
}

TEST_F(Paying, NamesTheFileThatMustNotBeSentWhenThePaymentIsRefused)
{
    console.answer("Przelewy").press({key::enter});
    // The callback runs in the middle of the script, when the transfer is already begun but the
    // payment is not yet confirmed. Only 30 is then left to pay, so the payment is refused
    // although its order already stands in the file; hence the warning not to send it.
    console.look([&] { // as if another station had paid meanwhile
        Transaction change;
        ASSERT_TRUE(change.lock(document));
        document.do_zaplaty = round2(30);
        ASSERT_TRUE(change.commit());
    });
    accept().press({key::enter});
    is_told("Nie wysyl`aj do banku pliku przelew.txt !"_t).press({key::esc});
    zapl_rozr(typed);
    EXPECT_EQ(payment.count(), 0u);
}

TEST_F(Paying, IsRecordedAndProposedToTheBankWhenItsOrderIsGivenUp)
{
    _brv_rozrach = true;
    rr_kasa = 1;
    console.answer("Zerazad").press({key::enter, key::ctrl_w}).answer("Tak").press({key::esc});
    // The null check comes first, so a screen that awaits no choice fails the test instead of
    // being dereferenced.
    sees("przesl`ac` do:"_t).look([] {
        const console::Choices* buttons = console::awaited_choices();
        EXPECT_TRUE(buttons && trim(buttons->texts()[buttons->current]) == "Banku");
    });
    // Both the printed order and its destination are given up, yet one payment must be recorded.
    console.answer("Rezygnacja");
    zapl_rozr(typed);
    EXPECT_EQ(payment.count(), 1u);
}

}
}
