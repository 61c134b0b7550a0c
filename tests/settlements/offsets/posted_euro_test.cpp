/*
 * Checks that amounts in euro reach the journal in zloty, for offsets, exchange differences,
 * receipts and split payments. Each test adds a posting schema and the rate it needs, queues the
 * answers, calls the screen or the payment step, and compares documents(), which gives an entry as
 * symbol, number and account lines with w or m for the side. Payments have to be stored with
 * zapis_zapl() before Roznice() or follow_payment() takes them up.
 */
#include "settlements/offsets/offset_form.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/registers.h"
#include "currency/rate_entry.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/register/registration.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/waluty.h"
#include "tests/accounting/posting/journal.h"

namespace {

// Full books, and a sale and a purchase of 100 euro. The euro stood at 4.30 on the day before them.
struct PostedEuro : Journal {
    PostedEuro()
    {
        p_query = 1;
        rr_na_rozr = false;
        add<table::Kontrahe>({{"kontrahent", "     1"}, {"skrot", "Kowalski"}});
        add_rate({2024, 5, 1}, 4.3);
        // Both invoices have the number 1; the tests tell them apart by the side, s for Fe and z
        // for Fw.
        for (const char* symbol : {"Fe ", "Fw "}) {
            SettlementEntry invoice;
            invoice.dokument = symbol;
            invoice.nr_dowodu = "1";
            invoice.kontrahent = "     1";
            invoice.waluta = "EUR";
            invoice.wartosc_n = zl(100);
            invoice.data_sp = invoice.data_dok = invoice.data_plat = {2024, 5, 2};
            EXPECT_TRUE(zapis_rozr(invoice));
        }
        // Switched on after the invoices are stored, so that the journal holds just what a test
        // posts itself.
        _brv_fk = true;
        p_fk = true;
    }
    // Sets the middle rate alone; tests that need buying and selling rates store the record
    // themselves.
    static void add_rate(Date day, double middle)
    {
        EXPECT_TRUE(store(waluty, {{.currency = "EUR", .day = day, .middle = middle}}, true));
    }
};

TEST_F(PostedEuro, OffsetsAreInZlotyAndGoWithoutAQuestion)
{
    add_schema("r", "Km", "Kompensata", {{1, "100", "Wn"}, {1, "700", "Ma"}});
    add_rate({2024, 5, 14}, 4.4);
    console.go_to("Dokument kompensaty:").type("Km").go_to("Numer kompensaty:").type("7").press({key::enter});
    console.type("Kowalski").press({key::enter, key::f2, key::enter}).press({key::enter, key::enter, key::enter});
    console.type("Kowalski").press({key::enter, key::f2, key::enter, key::ctrl_w, key::esc}); // no copies
    console.answer("Tak");                                                                    // the rate of the day before
    is_told("Faktury").press({key::enter});
    kompensaty();
    // 100 euro at the 4.40 of 14 May, not at the 4.30 that held for the invoices.
    EXPECT_THAT(documents(), ElementsAre("Km 7: 100 w 440.00, 700 m 440.00"));
}

// The user picks the symbol, whose schema tells a gain from a loss.
TEST_F(PostedEuro, ExchangeDifferencesAreThoseOfTheAmountPaid)
{
    rr_kurs = 1;
    rr_fk = 2;
    // The accounts are swapped in the schema for a loss, so both entries come out with a positive
    // 2.00, which is 40 x (4.35 - 4.30).
    add_schema("r", "Pk", "Zysk", {{1, "100", "Wn"}, {1, "700", "Ma"}});
    add_schema("r", "Bp", "Strata", {{1, "700", "Wn"}, {1, "100", "Ma"}});
    add_rate({2024, 5, 14}, 4.35);
    for (const auto& [side, difference, symbol] : {std::tuple{"s", "2.00", "Pk"}, {"z", "-2.00", "Bp"}}) {
        // Each side has one invoice, so the side is enough to find it.
        ASSERT_TRUE(rozrach.by_number.seek(p_przds, p_zkld, side));
        Payment payment{.oper_kier = side, .kontrahent = "     1", .data_zapl = {2024, 5, 15}, .waluta = "EUR"};
        payment.zaplaty = {{.document = rozrach.number(), .kwota = zl(40)}};
        ASSERT_TRUE(zapis_zapl(payment));
        console.press({key::enter, key::enter, key::enter}); // both rates
        sees("do FK (" + std::string{difference} + ") ?").answer("Tak").answer(symbol);
        enters_number("9");
        is_told("Faktury").press({key::enter});
        Roznice(payment);
    }
    EXPECT_THAT(documents(), ElementsAre("Pk 9/24: 100 w 2.00, 700 m 2.00", "Bp 9/24: 700 w 2.00, 100 m 2.00"));
}

TEST_F(PostedEuro, ReceiptsAreInZlotyAtTheSellingRateOfTheDayBefore)
{
    rr_kurs = 1;
    rr_fk = 2;
    rr_na_rozr = true;
    // One line is enough here: the entry gets its other side, account 201, without the schema.
    add_schema("r", "Bp", "Wplata", {{1, "100", "Wn"}});
    ASSERT_TRUE(store(waluty, {{.currency = "EUR", .day = {2024, 5, 14}, .buy = 4.25, .sell = 4.35, .middle = 4.3}}, true));
    ASSERT_TRUE(rozrach.by_number.seek(p_przds, p_zkld, "s"));
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 15}, .waluta = "EUR"};
    payment.zaplaty = {{.document = rozrach.number(), .kwota = zl(40)}};
    ASSERT_TRUE(zapis_zapl(payment));
    sees("Czy przesl`ac` dane do FK ?"_t).answer("Tak").answer("Tak").answer("Bp");
    enters_number("9");
    is_told("Faktury").press({key::enter});
    sees("Czy naliczac` odsetki"_t).answer("Nie");
    sees("Kurs waluty wg dnia zapl`aty"_t).press({key::esc}).answer("Tak"); // no exchange differences
    follow_payment(payment);
    // 40 euro at the selling rate of 4.35; the buying rate would give 170.00 and the middle one
    // 172.00.
    EXPECT_THAT(documents(), ElementsAre("Bp 9/24: 100 w 174.00, 201 m 174.00"));
}

// It is posted with the payment, or later from its bank document.
TEST_F(PostedEuro, TheVatOfASplitPaymentIsInZlotyToo)
{
    rr_kurs = 1;
    rr_fk = 2;
    _brv_rozrach = true;
    // The line with 3 brings the whole payment and the one with 6 its VAT: 40 x 4.35 = 174.00 and
    // 8 x 4.35 = 34.80.
    add_schema("r", "Bpd", "Wplata", {{3, "100", "Wn"}, {6, "700", "Ma"}});
    ASSERT_TRUE(store(waluty, {{.currency = "EUR", .day = {2024, 5, 14}, .buy = 4.25, .sell = 4.35, .middle = 4.3}}, true));
    table::Kasa bank;
    auto added = detached(bank);
    added.typ = "b";
    added.skrot = added.nazwa = "Euro";
    added.waluta = "EUR";
    ASSERT_TRUE(Zastap(true, added, bank) && rozrach.by_number.seek(p_przds, p_zkld, "s"));
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 15}, .waluta = "EUR", .split_pay = true};
    payment.zaplaty = {{.document = rozrach.number(), .kwota = zl(40), .kw_podatku = zl(8)}};
    ASSERT_TRUE(zapis_zapl(payment));
    console.press({key::enter, key::enter, key::ctrl_w, key::ctrl_w, key::ctrl_w}).type("0").press({key::enter}); // no copies
    sees("Czy przesl`ac` dane do FK ?"_t).answer("Tak").answer("Tak").answer("Bpd");
    enters_number("9");
    is_told("Faktury").press({key::enter});
    sees("Czy naliczac` odsetki"_t).answer("Nie").press({key::esc}).answer("Tak"); // no exchange differences
    follow_payment(payment);

    table::KasaObr receipt;
    // The first record is the bank document that came into being along with the payment.
    ASSERT_TRUE(receipt.go(1));
    console.answer("Fk").answer("Tak").answer("Tak");
    is_told("Faktury").press({key::enter});
    // Posts the same receipt a second time, now from the bank's side, and must reach the same
    // figures. Hence two equal entries, whose numbers are left out of the comparison.
    Przeslij(bank, receipt);
    EXPECT_THAT(documents(),
                ElementsAre(testing::EndsWith("100 w 174.00, 700 m 34.80"), testing::EndsWith("100 w 174.00, 700 m 34.80")));
}

}
