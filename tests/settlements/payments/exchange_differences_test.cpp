#include "settlements/payments/exchange_differences.h"

#include "accounting/posting/book.h"
#include "currency/rate_entry.h"
#include "settlements/payments/currency_attachment.h"
#include "settlements/payments/left_over_differences.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/payments_of_document.h"
#include "settlements/register/document_form.h"
#include "settlements/register/left_over_postings.h"
#include "settlements/register/removal.h"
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
        ASSERT_TRUE(zapis_zapl(payment));
        Roznice(payment);
    }
    // Takes the proposed rate of the sale, and the one on which the register opens for the payment.
    ScriptedConsole& choose_rates() { return console.press({key::enter, key::enter, key::enter}); }
    static std::string difference(const std::string& paper)
    {
        const std::string rest = part(paper, paper.find("kursowa:") + 8);
        return trim(first(rest, rest.find_first_of("\r\n")));
    }
};

TEST_F(ExchangeDifferences, AreGainsOrLossesByTheSideAndTheRate)
{
    const struct {
        std::string_view symbol;
        int rr_kurs, stored;
        std::string_view difference;
    } cases[]{{"Fe ", 1, 3, "50.00"}, {"Fw ", 1, 3, "-50.00"}, {"Fe ", 2, 2, "100.00"}, {"Fw ", 2, 1, "50.00"}};
    for (const auto& one : cases) {
        rr_kurs = one.rr_kurs;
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

TEST_F(ExchangeDifferences, TakeTheRateOfTheDayItselfWhenTheLastOneBeforeIsOld)
{
    add_rate({2024, 6, 10}, 4.45, 4.55, 4.50);
    add_rate({2024, 6, 11}, 4.55, 4.65, 4.60);
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000, {2024, 6, 10})));
    print_to_file(choose_rates());
    pay_and_settle(1000, {2024, 6, 12});
    EXPECT_EQ(difference(printed()), "100.00");
}

TEST_F(ExchangeDifferences, TakeNoRateOfAnotherTimeUnasked)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)));
    choose_rates();
    sees("Czy podany kurs jest nadal aktualny ?").press({key::enter, key::enter, key::ins});
    console.type("20062024").press({key::enter}).type("4.35").press({key::enter}).type("4.45").press({key::enter, key::ctrl_w});
    print_to_file(console.press({key::enter}));
    pay_and_settle(1000, {2024, 6, 20});
    EXPECT_EQ(difference(printed()), "100.00");
}

TEST_F(ExchangeDifferences, OnTheAttachmentAreThoseOfThePayments)
{
    SettlementEntry lowering = in_euro("Kf ", "K1", -200);
    lowering.dokument_r = "Fe ";
    lowering.nr_dow_r = "1";
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)) && zapis_rozr(lowering) && find("1", "Fe "));
    choose_rates(); // no attachment yet
    pay_and_settle(700);
    pay(100); // without a rate

    console.type("Kowalski").press({key::enter});
    sees("Kontrahent: Kowalski   Nazwa: Kowalski").press({key::enter, key::enter});
    print_to_file(console).press({key::esc});
    zal_dew("s");
    const std::string paper = printed();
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
    EXPECT_THAT(squeezed(printed()), HasSubstr("|0.012144|"));
}

TEST_F(ExchangeDifferences, OnTheAttachmentNameARateThatIsGoneOrOfAnotherCurrency)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000)));
    print_to_file(choose_rates());
    pay_and_settle(1000);
    EXPECT_THAT(printed(), testing::Not(HasSubstr("Uwaga")));
    const auto attachment = [&] {
        print_to_file(console);
        zal_dew(rozrach);
        return printed();
    };
    table::Waluty rate;
    ASSERT_TRUE(rate.go(2) && erase_record(rate));
    EXPECT_THAT(attachment(), HasSubstr("Kurs zapl`aty z 20.05.2024 zostal` usunie`ty"_t));

    ASSERT_TRUE(store(rate, {{.currency = "CZK", .day = {2024, 5, 19}, .buy = 0.17, .sell = 0.17, .middle = 0.17}}, true));
    const std::string paper = attachment();
    EXPECT_THAT(paper, HasSubstr("dotyczy innej waluty (CZK)"));
    EXPECT_EQ(difference(paper), "0.00");
}

TEST_F(ExchangeDifferences, NeedTheDateOfTheSaleAndTwoRates)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "1", 1000, {})));
    console.answer("Nie");
    pay_and_settle(1);

    console.answer("Tak").type("10052024").press({key::enter});
    sees("09.05.2024").press({key::ctrl_w, key::esc}).answer("Tak"); // one rate is not enough
    pay_and_settle(1);
    EXPECT_EQ(rozrach.data_sp(), (Date{2024, 5, 10}));
    EXPECT_TRUE(rozrach.id_kurs.empty());

    add_rate({2024, 5, 24}, 0, 0, 4.5);
    rr_kurs = 2;
    choose_rates();
    sees("Kurs waluty EUR wynosi zero !").press({key::enter});
    pay_and_settle(1, {2024, 5, 25});

    rr_kurs = 1;
    choose_rates();
    sees("Wartos`c` ro`x`nic kursowych wynosi zero !"_t).press({key::enter});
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
    void books(const std::string& amount)
    {
        fills_entry();
        is_told("Zaksie`gowano kwote`:  "_t + amount);
    }
    static void books_by_hand(double amount, Date day, int column = book_column::other_revenue)
    {
        EXPECT_GT(ksieguj({.data = day,
                           .dokument = "Fe ",
                           .nr_dowodu = "1",
                           .kontrahent = "     1",
                           .kolumna = column,
                           .wartosc = zl(amount)}),
                  0);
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
    static void remove_invoice()
    {
        table::Rozrach invoice{rozrach};
        ASSERT_TRUE(kasuj_rekord(invoice));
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

TEST_F(PostedDifferences, OfADeletedPaymentAreThoseOfTheOneThatIsEnteredInItsPlace)
{
    rr_ksieg = 1;
    keep_journal_by_hand();
    add_rate({2024, 5, 20}, 4.25, 4.40, 4.35);
    int posted = 0;
    const auto pays_and_posts = [&](double paid, int day, const std::string& difference) {
        choose_rates();
        books(difference);
        posts("R00" + std::to_string(++posted));
        pay_and_settle(paid, {2024, 5, day});
    };
    pays_and_posts(100, 20, "5.00");
    pays_and_posts(100, 20, "5.00");
    pays_and_posts(200, 20, "10.00");

    console.press({key::down, key::down, key::del}).answer("Tak").press({key::esc});
    podl_plat(rozrach);
    choose_rates();
    sees("Fe 1 z dnia 20.05.2024 na kwote` 10.00"_t).press({key::enter});
    sees("Fe R003 z dnia 20.05.2024 na kwote` 10.00"_t).press({key::enter});
    pay_and_settle(200, {2024, 5, 21});

    pays_and_posts(300, 21, "15.00");
    EXPECT_EQ(table::Vivuvu{}.count(), 4u);
    EXPECT_EQ(Journal::documents().size(), 4u);
}

TEST_F(PostedDifferences, FollowAPaymentThatIsPutRight)
{
    rr_ksieg = 1;
    keep_journal_by_hand();
    add_rate({2024, 5, 21}, 4.22, 4.28, 4.25);
    int posted = 0;
    const auto pays = [&](double paid, int day, const std::string& asked, const std::string& booked, const std::string& symbol) {
        const bool is_change = !asked.empty();
        choose_rates();
        if (is_change) {
            sees("Nowy zapis obejmie tylko zmiane` wartos`ci."_t);
            sees(asked).press({key::enter});
        }
        books(booked);
        if (is_change)
            sees(asked).press({key::enter});
        posts("R00" + std::to_string(++posted), symbol);
        pay_and_settle(paid, {2024, 5, day});
    };
    const auto removes_payment = [&] {
        console.press({key::down, key::del}).answer("Tak").press({key::esc});
        podl_plat(rozrach);
    };
    pays(100, 20, "", "5.00", "Bw");
    pays(200, 20, "", "10.00", "Bw");
    removes_payment();
    pays(300, 21, "(5.00) ?", "5.00", "Bw");
    removes_payment();
    pays(200, 22, "(-25.00) ?", "25.00", "Bp"); // from a gain of 15.00 to a loss of 10.00
    pays(100, 22, "", "5.00", "Bp");            // a further payment has its own
    removes_payment();
    pays(100, 20, "(10.00) ?", "10.00", "Bw"); // to a gain like one that was posted before

    Money booked;
    table::Vivuvu entry;
    for (Range all = entry.all(); all.next();)
        booked += entry.uslugi() - entry.inne_u();
    EXPECT_EQ(booked, zl(5 - 10 + 5));
    Money in_journal;
    table::FkPoz line;
    for (Range all = line.all(); all.next();)
        in_journal += line.wn_ma() == "w" ? line.kwota() : -line.kwota();
    EXPECT_EQ(in_journal, booked);
}

TEST_F(PostedDifferences, FollowAPaymentThatGetsItsFirstAmountBack)
{
    rr_ksieg = 1;
    books_by_hand(4400, {2024, 5, 15}, book_column::sales);
    add_rate({2024, 5, 14}, 4.25, 4.40, 4.35);
    for (const auto& [paid, day, change, booked] : {std::tuple{100, 20, "", "5.00"},
                                                    {300, 20, "(10.00) ?", "10.00"},
                                                    {100, 20, "(-10.00) ?", "10.00"},
                                                    {400, 15, "(15.00) ?", "15.00"}, // the invoice's own day
                                                    {100, 15, "(-15.00) ?", "15.00"}}) {
        choose_rates();
        if (*change)
            sees(change).press({key::enter});
        books(booked);
        pay_and_settle(paid, {2024, 5, day});
        console.press({key::del}).answer("Tak").press({key::enter});
        podl_plat(rozrach);
    }
}

TEST_F(PostedDifferences, AreNoValueOfAnInvoiceThatIsPaidOnItsOwnDay)
{
    rr_ksieg = 1;
    add_rate({2024, 5, 14}, 4.25, 4.40, 4.35);
    books_by_hand(4400, {2024, 5, 15}); // in the column of the differences
    for (const auto& [paid, change, booked] : {std::tuple{100, "", "5.00"}, {300, "(10.00) ?", "10.00"}}) {
        choose_rates();
        if (*change)
            sees(change).press({key::enter});
        books(booked);
        pay_and_settle(paid, {2024, 5, 15});
        EXPECT_EQ(find_left_in_book(rozrach, rozrach.number()).front().amount, zl(4400));
        console.press({key::del}).answer("Tak").press({key::enter});
        podl_plat(rozrach);
    }
}

TEST_F(PostedDifferences, AreNoPartOfAnInvoiceThatIsSplitOverTwoColumns)
{
    rr_ksieg = 1;
    books_by_hand(3820, {2024, 5, 15}, book_column::sales);
    books_by_hand(500, {2024, 5, 15});
    choose_rates();
    books("5.00");
    pay_and_settle(100);
}

TEST_F(PostedDifferences, AreNoPartOfAnInvoiceThatIsEnteredAgainWithAnotherValue)
{
    books_by_hand(4300, {2024, 5, 15}, book_column::sales);
    books_by_hand(5, {2024, 5, 15});
    books_by_hand(20, {2024, 5, 20}, book_column::other_costs); // with the first entry it makes the whole by chance
    EXPECT_EQ(find_left_in_book(rozrach, rozrach.number()).size(), 1u);
}

TEST_F(PostedDifferences, AreTakenBackWhenThePaymentBelongsToADayWithoutAny)
{
    rr_ksieg = 1;
    choose_rates();
    books("5.00");
    pay_and_settle(100);
    console.press({key::del}).answer("Tak").press({key::enter});
    podl_plat(rozrach);
    choose_rates();
    is_told("wynosi zero");
    sees("ro`x`nice` kursowa` (-5.00) ?"_t).press({key::enter});
    books("5.00");
    pay_and_settle(100, {2024, 5, 10});
    choose_rates();
    is_told("wynosi zero"); // a further payment has nothing to take back
    pay_and_settle(100, {2024, 5, 10});
    table::Vivuvu entry;
    ASSERT_TRUE(entry.go(2));
    EXPECT_EQ(entry.inne_u(), zl(5));
}

TEST_F(PostedDifferences, GoToTheBookAgainAfterTheUserHasTakenThemBackThere)
{
    rr_ksieg = 1;
    books_by_hand(4300, {2024, 5, 17}); // the invoice, which had this day before
    choose_rates();
    books("5.00");
    pay_and_settle(100);

    console.press({key::del}).answer("Tak").press({key::enter});
    podl_plat(rozrach);
    books_by_hand(-5, {2024, 5, 15});
    choose_rates();
    books("5.00");
    pay_and_settle(100);
}

TEST_F(PostedDifferences, AreWholeAfterTheDayOfTheInvoiceWasPutRight)
{
    rr_ksieg = 1;
    add_rate({2024, 5, 20}, 4.15, 4.35, 4.25);
    books_by_hand(4250, {2024, 5, 21}, book_column::sales); // typed with the day of a payment
    books_by_hand(20, {2024, 5, 15}, book_column::sales);
    for (const int day : {20, 21}) { // a gain and a loss that are as large as the change
        choose_rates();
        books("20.00");
        pay_and_settle(400, {2024, 5, day});
    }
}

TEST_F(PostedDifferences, AreNotTakenForTheNextYearsInvoiceOfTheSameNumber)
{
    rr_ksieg = 1;
    SettlementEntry next = in_euro("Fe ", "1", 100, {2025, 1, 8});
    next.data_dok = {2025, 1, 8};
    next.data_plat = {2025, 1, 22};
    ASSERT_TRUE(zapis_rozr(next));
    books_by_hand(430, next.data_dok);
    add_rate({2025, 1, 16}, 4.25, 4.40, 4.35);
    ASSERT_TRUE(rozrach.go(1));
    choose_rates();
    books("5.00");
    pay_and_settle(100, {2025, 1, 17});
}

TEST_F(PostedDifferences, OfInterestAreNotInTheBookWhichHasItAtTheRateOfItsPayment)
{
    ASSERT_TRUE(zapis_rozr(in_euro("Do ", "1", 100)));
    choose_rates();
    pay_and_settle(50);
    EXPECT_EQ(table::Vivuvu{}.count(), 0u);
}

TEST_F(PostedDifferences, AreDroppedWhenTheInvoiceIsDeletedMeanwhile)
{
    console.look(remove_invoice);
    choose_rates();
    is_told("skasowan");
    pay_and_settle(100);

    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "2", 1000)));
    choose_rates().answer("Tak").look(remove_invoice);
    fills_entry();
    is_told("skasowan");
    pay_and_settle(100);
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

    p_vivuvu = false;
    p_fk = false; // without any books nothing can stay there
    EXPECT_THAT(effects_of_removal(rozrach), Not(Contains(HasSubstr("kursowe pozostana`"_t))));
    p_fk = true;
    add_rate({2024, 5, 20}, 4.25, 4.40, 4.35);
    for (const int day : {20, 21}) {
        EXPECT_THAT(effects_of_removal(rozrach), Contains(HasSubstr("kursowe pozostana`"_t)));
        console.press({key::del});
        sees("kursowe pozostana`"_t).answer("Tak").press({key::enter});
        podl_plat(rozrach);
        choose_rates();
        sees("Fe R001 z dnia 20.05.2024"_t).press({key::enter});
        pay_and_settle(100, {2024, 5, day});
    }
    EXPECT_EQ(Journal::documents().size(), 1u) << "the difference of a deleted payment is still there";

    pay(100);
    EXPECT_TRUE(due_in_journal(rozrach, platnosc, zl(5)).left_over.empty()) << "a further payment has its own";
}

TEST_F(PostedDifferences, AreFoundInTheJournalAfterTheNumberOfTheInvoiceWasPutRight)
{
    keep_journal_by_hand();
    rr_ksieg = 3;
    choose_rates();
    posts("R001");
    pay_and_settle(100);
    console.press({key::del}).answer("Tak").press({key::enter});
    podl_plat(rozrach);

    console.go_to("Numer dokumentu:").type("2").press({key::ctrl_w});
    sees("Czy usuna`c` stary zapis ?"_t).press({key::enter});
    sees("Czy podany kurs NBP jest nadal aktualny ?").press({key::enter});
    console.press({key::enter, key::enter, key::esc}); // the event, its detail, no lines by hand
    edit_document(rozrach);
    ASSERT_TRUE(find("2", "Fe "));
    choose_rates();
    sees("Fe R001 z dnia 20.05.2024"_t).press({key::enter});
    pay_and_settle(100);
}

TEST_F(PostedDifferences, MoveInTheJournalToTheContractorWhoGotTheInvoice)
{
    Journal::keep_full_accounts();
    Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    rr_fk = 1;
    rr_ksieg = 3;
    for (const bool is_another_invoice : {true, false}) {
        const std::string number = is_another_invoice ? "8" : "9";
        SettlementEntry invoice = in_euro("Fw ", number, 1000);
        ASSERT_TRUE(zapis_rozr(invoice));
        settles_and_posts("R1" + number);
        pay_and_settle(100);
        if (!is_another_invoice)
            remove_invoice();
        invoice.kontrahent = "     2";
        ASSERT_TRUE(zapis_rozr(invoice));
        settles_and_posts("R2" + number);
        pay_and_settle(100);
    }
    EXPECT_THAT(Journal::documents(), ElementsAre("Bp R184: 201 m 5.00", "Bp R284: 202 m 5.00", "Bp R294: 202 m 5.00"));
}

TEST_F(PostedDifferences, OfACorrectionOfTwoInvoicesAreThoseOfBothParts)
{
    Journal::keep_full_accounts();
    rr_fk = 1;
    rr_ksieg = 3;
    for (const std::string base : {"1", "2"}) {
        ASSERT_TRUE(base == "1" || zapis_rozr(in_euro("Fe ", base, 1000)));
        pay(1000);
        SettlementEntry correction = in_euro("Ke ", "1", -200);
        correction.dokument_r = "Fe ";
        correction.nr_dow_r = base;
        ASSERT_TRUE(zapis_rozr(correction));
        settles_and_posts("R" + base);
        pay_and_settle(-100);
    }
    EXPECT_THAT(Journal::documents(), ElementsAre("Bp R124: 201 m 5.00", "Bp R224: 201 m 5.00"));
}

TEST_F(PostedDifferences, StartFromTheNewDayWhenThatOfTheSaleIsPutRight)
{
    rr_ksieg = 1;
    add_rate({2024, 5, 13}, 4.25, 4.40, 4.33);
    choose_rates();
    is_told("wynosi zero");
    pay_and_settle(100, {2024, 5, 10});
    choose_rates();
    books("5.00");
    pay_and_settle(100);
    console.go_to("Data sprzedax`y:").type("14052024").press({key::ctrl_w, key::enter});
    choose_rates();
    sees("ro`x`nice` kursowa` (-6.00) ?"_t).press({key::enter});
    books("6.00");
    edit_document(rozrach);
}

TEST_F(PostedDifferences, AreNoValueOfTheInvoiceAfterTheirPaymentIsGone)
{
    books_by_hand(4300, {2024, 5, 15}, book_column::sales);
    books_by_hand(5, {2024, 5, 20});
    EXPECT_EQ(find_left_in_book(rozrach, rozrach.number()).size(), 1u);
}

TEST_F(PostedDifferences, AreNoValueOfAServiceThatIsEnteredAgainWithAnotherNumber)
{
    books_by_hand(4320, {2024, 5, 15}, book_column::other_costs);
    books_by_hand(5, {2024, 5, 20}, book_column::other_costs);
    remove_invoice();
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "2", 1000)));
    EXPECT_EQ(find_left_in_book(rozrach, rozrach.number()).size(), 1u);
}

TEST_F(PostedDifferences, DoNotHideThatTheEntryOfADeletedInvoiceWasTakenBack)
{
    for (const double amount : {4320, 5, -4320}) // the loss stays
        books_by_hand(amount, {2024, 5, 15}, book_column::other_costs);
    remove_invoice();
    ASSERT_TRUE(zapis_rozr(in_euro("Fe ", "2", 1000)));
    EXPECT_TRUE(find_left_in_book(rozrach, rozrach.number()).empty());
}

TEST_F(PostedDifferences, AreNoEntryOfTheNextInvoiceWithTheNumberOfLastYears)
{
    for (const int column : {book_column::other_revenue, book_column::other_costs}) {
        books_by_hand(5, {2024, 1, 10}, column);
        EXPECT_TRUE(find_left_in_book(rozrach, rozrach.number()).empty());
    }
}

TEST_F(PostedDifferences, AreFoundInTheJournalUnderATypeThatNamesNoContractor)
{
    Journal::keep_full_accounts();
    rr_ksieg = 3;
    Journal::add_account("700");
    Journal::add_schema("r", "Di ", "Kursy", {{1, "700", "Ma"}});
    choose_rates().answer("Tak").answer("Di");
    sees("F3-Kopia nr zewn.").press({key::f3, key::enter});
    console.press({key::enter, key::enter});         // the event and its detail
    is_told("znaczenie w module").press({key::esc}); // no lines by hand
    pay_and_settle(100);
    EXPECT_THAT(Journal::documents(), ElementsAre("Di 1: 700 m 5.00"));

    console.press({key::del}).answer("Tak").press({key::enter});
    podl_plat(rozrach);
    choose_rates();
    sees("Di 1 z dnia 20.05.2024"_t).press({key::enter});
    pay_and_settle(100);
    EXPECT_EQ(Journal::documents().size(), 1u);

    pay(100);
    EXPECT_TRUE(due_in_journal(rozrach, platnosc, zl(5)).left_over.empty()) << "a further payment has its own";
}

TEST_F(PostedDifferences, LieOnTheSideThatTheirSignTells)
{
    Journal::keep_full_accounts();
    rr_fk = 1;
    rr_ksieg = 3;
    add_rate({2024, 5, 21}, 4.22, 4.28, 4.25);
    for (const auto& [symbol, day, number] :
         {std::tuple{"Fe ", 20, "R1"}, {"Fe ", 22, "R2"}, {"Fw ", 20, "R3"}, {"Fw ", 22, "R4"}}) {
        ASSERT_TRUE(zapis_rozr(in_euro(symbol, number, 1000)));
        settles_and_posts(number);
        pay_and_settle(100, {2024, 5, day});
    }
    EXPECT_THAT(Journal::documents(),
                ElementsAre("Bw R124: 201 w 5.00", "Bp R224: 201 m 5.00", "Bp R324: 201 m 5.00", "Bw R424: 201 w 5.00"));
}

}
