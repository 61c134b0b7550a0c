/*
 * Covers exchange differences between the sale in euro and its payment: their size and sign, their
 * place on the currency attachment, and their way into the revenue book and the journal. A test
 * stores an invoice, queues the choice of rates and calls pay_and_settle(), which pays the
 * document under the cursor `rozrach` and hands the payment to Roznice(). The second fixture adds
 * the questions of the book and the journal, which must be queued in the order in which the
 * screens ask them.
 */
#include "settlements/payments/exchange_differences.h"

#include "currency/rate_entry.h"
#include "settlements/payments/currency_attachment.h"
#include "settlements/payments/payments.h"
#include "suite/settings/settlement_settings.h"
#include "tables/opis.h"
#include "tables/vivuvu.h"
#include "tables/waluty.h"
#include "tests/accounting/posting/journal.h"
#include "tests/settlements/register.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::HasSubstr;

namespace {

// The euro stood at 4.30 on the day before the sale, and at 4.35 on the day before the payment.
struct ExchangeDifferences : Register {
    ExchangeDifferences()
    {
        p_query = 1;
        add_rate({2024, 5, 9}, 4.28, 4.32, 4.30);
        add_rate({2024, 5, 19}, 4.25, 4.40, 4.35);
    }
    static void add_rate(Date day, double buy, double sell, double middle)
    {
        table::Waluty record;
        EXPECT_TRUE(store(record, {{.currency = "EUR", .day = day, .buy = buy, .sell = sell, .middle = middle}}, true));
    }
    static SettlementEntry in_euro(std::string_view symbol, std::string_view number, double value, Date sold = {2024, 5, 10})
    {
        // The zloty value is 0 here; what the document is worth comes from the euro amount and the
        // rate chosen later.
        SettlementEntry document = entry(symbol, number, 0);
        document.waluta = "EUR";
        document.wartosc_n = zl(value);
        document.data_sp = sold;
        return document;
    }
    // Of the document under the cursor `rozrach`.
    static void pay_and_settle(double amount, Date day = {2024, 5, 20})
    {
        Payment payment{.oper_kier = rozrach.oper_kier(), .kontrahent = rozrach.kontrahent(), .data_zapl = day, .waluta = "EUR"};
        payment.zaplaty = {{.document = rozrach.number(), .kwota = zl(amount)}};
        // The payment is stored first, because the differences are those of a payment already in
        // the register.
        ASSERT_TRUE(zapis_zapl(payment));
        Roznice(payment);
    }
    // Takes the proposed rate of the sale, and the one on which the register opens for the payment.
    ScriptedConsole& choose_rates() { return console.press({key::enter, key::enter, key::enter}); }
    static std::string difference(const std::string& paper)
    {
        // Eight is the length of the label "kursowa:"; the amount runs from there to the end of
        // its line.
        const std::string rest = part(paper, paper.find("kursowa:") + 8);
        return trim(first(rest, rest.find_first_of("\r\n")));
    }
};

TEST_F(ExchangeDifferences, AreGainsOrLossesByTheSideAndTheRate)
{
    // With rr_kurs 1 the middle rates count: 1000 x (4.35 - 4.30) is a gain of 50 on the
    // receivable Fe and a loss on the payable Fw. With 2 the payment takes the selling rate for
    // Fe, 1000 x (4.40 - 4.30) = 100, and the buying rate for Fw, 1000 x (4.30 - 4.25) = 50, a
    // gain since less is paid. `stored` tells which rate was kept: 3 middle, 2 selling, 1 buying.
    const struct {
        std::string_view symbol;
        int rr_kurs, stored;
        std::string_view difference;
    } cases[]{{"Fe ", 1, 3, "50.00"}, {"Fw ", 1, 3, "-50.00"}, {"Fe ", 2, 2, "100.00"}, {"Fw ", 2, 1, "50.00"}};
    for (const auto& one : cases) {
        rr_kurs = one.rr_kurs;
        // The setting doubles as the number, so that no two invoices of one symbol share it.
        ASSERT_TRUE(zapis_rozr(in_euro(one.symbol, str(one.rr_kurs), 1000)));
        print_to_file(choose_rates());
        pay_and_settle(1000);
        const std::string paper = printed();
        EXPECT_EQ(difference(paper), one.difference);
        EXPECT_THAT(squeezed(paper), HasSubstr("|15.05.2024|EUR|1000.00|4.3000|15.05.2024|4300.00|"));
        ASSERT_TRUE(payments_of(rozrach, platnosc).first());
        EXPECT_EQ(platnosc.kurs_walut(), one.stored);
    }
}

TEST_F(ExchangeDifferences, OnTheAttachmentAreThoseOfThePayments)
{
    SettlementEntry lowering = in_euro("Kf ", "K1", -200);
    lowering.dokument_r = "Fe ";
    lowering.nr_dow_r = "1";
    // find() stands last because it leaves the cursor on Fe 1, which both payments below need.
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)) && zapis_rozr(lowering) && find("1", "Fe "));
    choose_rates(); // no attachment yet
    pay_and_settle(700);
    pay(100); // without a rate

    console.type("Kowalski").press({key::enter});
    sees("Kontrahent: Kowalski   Nazwa: Kowalski").press({key::enter, key::enter});
    print_to_file(console).press({key::esc});
    zal_dew("s");
    const std::string paper = printed();
    // The correction leaves 800. Of these, 700 gain 700 x 0.05 = 35.00 and are worth 700 x 4.35 =
    // 3045.00; the 100 paid without a rate count in euro and add nothing in zloty.
    EXPECT_EQ(difference(paper), "35.00");
    EXPECT_THAT(squeezed(paper), HasSubstr("Suma:800.003045.00"));
}

TEST_F(ExchangeDifferences, OnTheAttachmentShowAllDecimalsOfASmallRate)
{
    add_rate({2024, 5, 13}, 0, 0, 0.012144);
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 100'000, {2024, 5, 14})));
    choose_rates();
    pay_and_settle(1);
    print_to_file(console);
    zal_dew(rozrach);
    // Four decimals, as in 4.3000 above, would leave 0.0121.
    EXPECT_THAT(squeezed(printed()), HasSubstr("|0.012144|"));
}

TEST_F(ExchangeDifferences, OnTheAttachmentTakeNoRateOfAnotherCurrency)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)));
    print_to_file(choose_rates());
    pay_and_settle(1000);
    EXPECT_EQ(difference(printed()), "50.00");
    table::Waluty rate; // the next one gets its number
    // Record 2 is the rate of 19 May, which the payment was settled at. The koruna rate that takes
    // its number must not be used in its place.
    ASSERT_TRUE(rate.go(2) && erase_record(rate));
    ASSERT_TRUE(store(rate, {{.currency = "CZK", .day = {2024, 5, 19}, .buy = 0.17, .sell = 0.17, .middle = 0.17}}, true));
    print_to_file(console);
    zal_dew(rozrach);
    EXPECT_EQ(difference(printed()), "0.00");
}

TEST_F(ExchangeDifferences, NeedTheDateOfTheSaleAndTwoRates)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000, {})));
    console.answer("Nie");
    pay_and_settle(1);

    console.answer("Tak").type("10052024").press({key::enter});
    sees("09.05.2024").press({key::ctrl_w, key::esc}).answer("Tak"); // one rate is not enough
    pay_and_settle(1);
    // The typed date of the sale is kept even though the choice of rates was given up.
    EXPECT_EQ(rozrach.data_sp(), (Date{2024, 5, 10}));
    EXPECT_TRUE(rozrach.id_kurs.empty());

    // Has a middle rate alone, while rr_kurs 2 asks for the selling one.
    add_rate({2024, 5, 24}, 0, 0, 4.5);
    rr_kurs = 2;
    choose_rates();
    sees("Kurs waluty EUR wynosi zero !").press({key::enter});
    pay_and_settle(1, {2024, 5, 25});

    rr_kurs = 1;
    choose_rates();
    sees("Wartos`c` ro`x`nic kursowych wynosi zero !"_t).press({key::enter});
    // Sale and payment share the rate of 9 May, so there is no difference. Three payments of 1
    // have gone before, which leaves 997 of the 1000.
    pay_and_settle(997, {2024, 5, 10});
}

// Of an invoice of 1000 EUR, of which each 100 EUR gain 5.00.
struct PostedDifferences : ExchangeDifferences {
    PostedDifferences()
    {
        _brv_vivuvu = true;
        p_vivuvu = true;
        Journal::add<table::Opis>({{"opis", "   1"}, {"rok", ""}, {"opis_zdarz", "Kursy"}});
        EXPECT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)));
    }
    // The amount, the description, the proposed column and the detail.
    ScriptedConsole& fills_entry() { return console.press({key::enter, key::enter, key::enter, key::enter}); }
    // Queues the keys and then the message with the booked amount, so it has to be called before
    // pay_and_settle().
    void books(const std::string& amount)
    {
        fills_entry();
        is_told("Zaksie`gowano kwote`:  "_t + amount);
    }
    void posts(const std::string& number, const std::string& symbol = "Fe")
    {
        console.answer(symbol);
        sees("Podaj numer dekretu FK:").type(number).press({key::enter});
        console.press({key::enter, key::enter, key::esc}); // the event, its detail, no lines by hand
    }
    // On the account of the contractor.
    void settles_and_posts(const std::string& number)
    {
        choose_rates().press({key::enter}); // the proposed symbol
        sees("Podaj numer dekretu FK:").type(number).press({key::enter});
        console.press({key::enter, key::enter, key::enter, key::esc}); // no schema, the event, its detail, no lines by hand
    }
    static void keep_journal_by_hand()
    {
        Journal::keep_full_accounts();
        rr_fk = 3;
        rr_dodfk = true;
    }
};

TEST_F(PostedDifferences, GoToTheBookAsRevenueWhenTheyAreGains)
{
    choose_rates();
    sees("ro`x`nice` kursowa` (5.00) ?"_t).press({key::enter});
    books("5.00");
    pay_and_settle(100);
    table::Vivuvu entry;
    ASSERT_TRUE(entry.all().first());
    EXPECT_EQ(entry.uslugi(), zl(5)) << "they are no sales";
}

TEST_F(PostedDifferences, OfInterestAreNotInTheBookWhichHasItAtTheRateOfItsPayment)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Do ", "1", 100)));
    choose_rates();
    pay_and_settle(50);
    // These 50 euro gain as well, but no question of the book is queued for the symbol Do and no
    // entry is made.
    EXPECT_EQ(table::Vivuvu{}.count(), 0u);
}

TEST_F(PostedDifferences, KeepTheirSignInTheJournalAndHaveNoCurrencyAmount)
{
    keep_journal_by_hand();
    choose_rates().answer("Tak");
    books("5.00");
    posts("R001");
    pay_and_settle(100);
    EXPECT_THAT(Journal::documents(), ElementsAre("Fe R001: 201 w 5.00"));
    table::FkPoz line;
    ASSERT_TRUE(line.go(1));
    EXPECT_EQ(line.wart_w_dew(), zero_zl);
}

TEST_F(PostedDifferences, LieOnTheSideThatTheirSignTells)
{
    Journal::keep_full_accounts();
    rr_fk = 1;
    rr_ksieg = 3;
    // At this rate a receivable paid on 22 May loses 0.05 per euro against the 4.30 of the sale;
    // one paid on 20 May gains as much.
    add_rate({2024, 5, 21}, 4.22, 4.28, 4.25);
    for (const auto& [symbol, day, number] :
         {std::tuple{"Fe ", 20, "R1"}, {"Fe ", 22, "R2"}, {"Fw ", 20, "R3"}, {"Fw ", 22, "R4"}}) {
        ASSERT_TRUE(zapis_rozr(in_euro(symbol, number, 1000)));
        settles_and_posts(number);
        pay_and_settle(100, {2024, 5, day});
    }
    // Gains lie on side w of account 201 and losses on m. A payable gains when the euro falls, so
    // R4 lies where R1 does. The typed number is followed by 24, which makes R1 into R124.
    EXPECT_THAT(Journal::documents(),
                ElementsAre("Bw R124: 201 w 5.00", "Bp R224: 201 m 5.00", "Bp R324: 201 m 5.00", "Bw R424: 201 w 5.00"));
}

}
