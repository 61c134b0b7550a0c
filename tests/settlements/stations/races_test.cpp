// Another station works while this one waits at a form or a question.
#include "currency/rate_entry.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/offsets/offset_form.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/payments/payment_register.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/document_form.h"
#include "settlements/register/register_screen.h"
#include "settlements/reports/settled_documents.h"
#include "suite/settings/settlement_settings.h"
#include "tables/waluty.h"
#include "tests/settlements/interest/debts.h"
#include "tests/support/meanwhile.h"
#include "tests/support/records.h"

using namespace dorva;
using test::meanwhile;

namespace {

// Fa 1 of 10,000.00 fell due two months ago.
struct Races : Debts {
    Races()
    {
        add_rates();
        qen_data = end_of_october;
        invoice("1", 10'000);
    }

    // Finds the record again on each call, so a check sees what was last saved. The returned
    // reference is the shared rozrach, which a call for another document moves.
    static table::Rozrach& document(std::string_view number = "1", std::string_view symbol = "Fa ")
    {
        EXPECT_TRUE(find(number, symbol));
        return rozrach;
    }
    static bool pays(Date day, double amount, std::string_view number = "1")
    {
        return find(number) && (pay_on(day, amount), true);
    }
    static bool deletes() { return kasuj_rekord(document()); }
    // Turns payment 1 into a realised one. Both records are locked before either changes, and when
    // a lock fails the result is false and nothing is committed.
    static bool realises_prepayment()
    {
        Transaction change;
        if (!change.lock(document()) || !change.lock(platnosc, 1))
            return false;
        platnosc.forma_zapl = "real. przedpl`aty (02.07.2023)"_t;
        settle(platnosc, rozrach);
        return change.commit();
    }
};

TEST_F(Races, AnEditOpensOnWhatWasSavedWhileItsReservationWasAwaited)
{
    test::HoldingStation other{[](const auto& hold) {
        const Reservation reserved{document()};
        SettlementEntry raised = entry("Fa ", "1", 15'000);
        raised.replaced = rozrach.number();
        raised.data_wpl = raised.data_dok;
        // hold() stands between the reservation and the save, so the invoice is raised to 15,000
        // after the release but while still reserved.
        return reserved && hold() && zapis_rozr(raised);
    }};
    // The other station is released once F4 has met the reservation. The result of release covers
    // its save, so Tak opens the form on 15,000.
    console.press({key::f4}).look([&] { EXPECT_TRUE(other.release()); }).answer("Tak");
    console.go_to("Uwagi").type("pilne").press({key::ctrl_w, key::esc});
    rozr_ind("s");
    EXPECT_EQ(document().wartosc(), zl(15'000));
    EXPECT_EQ(trim(rozrach.uwagi()), "pilne");
}

TEST_F(Races, InterestIsNotChargedOnADeletedInvoice)
{
    console.press({key::ctrl_w}).answer("Tak").answer("Tabela 1").press({key::ctrl_w});
    meanwhile(console, deletes).answer("Tak");
    is_told("Odsetki nie zostal`y zapisane. Dokument Fa  1"_t);
    EXPECT_FALSE(tworz_odsetki(document()));
    EXPECT_FALSE(find("1", "Oo "));
}

TEST_F(Races, AnOffsetIsRefusedOnlyWhenItNoLongerFits)
{
    add(entry("Fo ", "2", 300));
    const auto offsets_after = [&](double paid) -> ScriptedConsole& {
        console.press({key::enter}).type("Km").press({key::enter}).type(str(paid)).press({key::enter});
        for (int side = 0; side < 2; ++side)
            console.type("Kowalski").press({key::enter, key::enter, key::enter, key::enter, key::enter});
        return meanwhile(console.type("100"), [=, this] { return pays(due, paid); }).press({key::ctrl_w});
    };
    // 10,000 - 9000 leaves 1000, so the offset of 100 still fits and 900 remains.
    offsets_after(9000);
    sees("Liczba kopii").press({key::esc});
    kompensaty();
    EXPECT_EQ(to_pay("1"), zl(900));

    // 900 - 850 leaves 50, less than the 100 typed; the offset is refused and the 50 stays.
    offsets_after(850);
    is_told("Kompensata nie zostal`a zapisana. Dokument Fa  1"_t);
    kompensaty();
    EXPECT_EQ(to_pay("1"), zl(50));
}

TEST_F(Races, APrepaymentThatWasRealisedIsNotDeletedAndTheUserIsTold)
{
    prepay(500, {2023, 7, 2});
    // The deletion is confirmed after the other station has settled the 500 against the invoice,
    // so 9500 must remain to pay.
    meanwhile(console.press({key::del}), realises_prepayment).answer("Tak");
    is_told("zrealizowana przez innego"_t);
    is_told("Brak danych !");
    Plat_przej("S", "     1");
    EXPECT_EQ(to_pay("1"), zl(9500));
}

TEST_F(Races, ARemarkOnAPrepaymentDoesNotUndoItsRealisation)
{
    prepay(500, {2023, 7, 2});
    meanwhile(console.go_to("Uwagi").type("zaliczka"), realises_prepayment).press({key::ctrl_w});
    // The payment is loaded before the realisation; saving that old copy whole would turn it back
    // into a prepayment.
    ASSERT_TRUE(platnosc.go(1) && Ed_plat_u(platnosc));
    EXPECT_TRUE(is_realised_prepayment(platnosc));
    EXPECT_EQ(trim(platnosc.uwagi()), "zaliczka");
}

TEST_F(Races, APrepaymentStaysWhenItsDocumentIsPaidAndTheUserIsTold)
{
    prepay(500, {2023, 7, 2});
    // The payment in full leaves nothing for the 500 to settle, so they have to stay a prepayment.
    meanwhile(console, [&] { return pays(due, 10'000); }).answer("Tak").press({key::enter});
    is_told("zostal` zapl`acony na innym stanowisku"_t);
    real_ppl(document(), true);
    EXPECT_TRUE(platnosc.go(1) && is_prepayment(platnosc));
}

TEST_F(Races, NoFormOpensOnAPaymentThatIsGone)
{
    pay_on(due, 100);
    // The payment goes with its deleted invoice, so F4 is pressed on a line whose record no longer
    // exists.
    meanwhile(console, deletes).press({key::f4});
    is_told("Brak danych !");
    podl_plat(document());
}

TEST_F(Races, ASettledDocumentThatIsReopenedStays)
{
    pay_on(due, 10'000);
    console.type("31102023").go_to("Kontrahent:").type("*").press({key::ctrl_w});
    // The -100 reopens the invoice after it was picked as settled, so Tak must remove nothing.
    meanwhile(sees("Fa -1"), [&] { return pays(due, -100); }).answer("Tak");
    is_told("z ewidencji: 0 !");
    Usun_rozr("s");
    EXPECT_EQ(to_pay("1"), zl(100));
}

TEST_F(Races, NoExchangeDifferenceIsTakenFromTheNextHolderOfARatesNumber)
{
    const auto add_rate = [](std::string currency, Date day, double rate) {
        table::Waluty record;
        return store(record, {{.currency = currency, .day = day, .buy = rate, .sell = rate, .middle = rate}}, true);
    };
    // && stores the two rates in this order, on which the lookup of record 2 below depends. The
    // second is for the day before the invoice's sale date.
    ASSERT_TRUE(add_rate("EUR", {2023, 10, 30}, 4.35) && add_rate("EUR", {2023, 7, 31}, 4.30));
    SettlementEntry in_euro = entry("Fe ", "2", 0);
    in_euro.waluta = "EUR";
    in_euro.wartosc_n = zl(1000);
    in_euro.data_sp = Date{2023, 8, 1};
    add(in_euro);
    // The number of the erased rate passes to the USD one; a rate fetched again by number alone
    // would be 4 in the wrong currency.
    meanwhile(console.press({key::enter, key::enter}), [&] {
        table::Waluty rate;
        return rate.go(2) && erase_record(rate) && add_rate("USD", {2023, 7, 31}, 4);
    }).press({key::enter});
    is_told("Wybrany kurs").press({key::esc}).answer("Tak");
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = end_of_october, .waluta = "EUR"};
    payment.zaplaty = {{document("2", "Fe ").number(), zl(400)}};
    ASSERT_TRUE(zapis_zapl(payment));
    Roznice(payment);
    EXPECT_TRUE(document("2", "Fe ").id_kurs.empty());
}

}
