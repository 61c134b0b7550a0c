#include "settlements/payments/payments.h"

#include "settlements/payments/payment_parts.h"
#include "tests/settlements/register.h"
#include "tests/support/stations.h"

using namespace dorva;

namespace {

// Kowalski owes three invoices in zloty, 100, 200 and 300 with VAT of 10, 20 and 30, and three in euro, 10, 20 and 30.
struct Payments : Register {
    Payments()
    {
        p_query = 1;
        for (const int number : {1, 2, 3}) {
            auto invoice = entry("Fa ", std::to_string(number), 100 * number);
            invoice.kw_podatku = zl(10 * number);
            invoice.vat_odn = "    " + std::to_string(70 + number);
            EXPECT_TRUE(zapis_rozr(invoice));
            invoice = entry("Fe ", std::to_string(number), 0);
            invoice.waluta = "EUR";
            invoice.wartosc_n = zl(10 * number);
            EXPECT_TRUE(zapis_rozr(invoice));
        }
        p_query = 2;
    }

    // What is still to pay of the invoices.
    static std::string owed(std::string_view symbol = "Fa ")
    {
        Lines amounts;
        for (const char* number : {"1", "2", "3"})
            amounts.push_back(str(to_pay(number, symbol)));
        return join(amounts, " ");
    }
    // All records, in the order in which they were written.
    static std::string written()
    {
        Lines records;
        table::Platnosc record;
        for (Range all = record.all(); all.next();)
            records.push_back(record.oper_kier() + trim(record.dokument()) + trim(record.nr_dowodu()) + " " +
                              str(record.kwota()) + " " + record.waluta() +
                              (record.split_pay() ? " VAT " + str(record.kw_podatku()) : ""));
        return join(records, ", ");
    }
    void expect(std::string_view said)
    {
        console.look([this, said = std::string{said}] { EXPECT_TRUE(console.shows(said)) << said; });
    }

    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    void add(std::string_view number)
    {
        find(number);
        payment.zaplaty.push_back(whole_of(rozrach.number(), payment.split_pay));
    }
};

constexpr int yes = key::left;

TEST_F(Payments, PayInPartAndInAdvance)
{
    console.type("Kowalski").press({key::ctrl_w, key::enter, key::ins, key::ins, key::ins, key::enter});
    expect("600.00    Waluta: PLN");
    console.type("500").press({key::enter});
    expect("Fa 2");
    console.type("50").press({key::enter}).type("60").press({key::enter}).type("70").press({key::enter, key::ctrl_w});
    expect("Do rozdysponowania pozostal`a kwota: 320.00"_t);
    console.press({key::right, key::enter}); // a prepayment
    console.look([&] { EXPECT_EQ(owed(), "50 140 230") << "at once"; });

    console.press({key::ctrl_w, key::enter, key::down, key::down, key::down, key::ins, key::ins, key::ins, key::enter});
    expect("60.00    Waluta: EUR");
    console.type("25").press({key::enter, key::ctrl_w, key::esc, key::enter});
    zaplata("s");
    EXPECT_EQ(written(), "sFa1 50 PLN, sFa2 60 PLN, sFa3 70 PLN, SPo 320 PLN, sFe1 10 EUR, sFe2 15 EUR");
    EXPECT_EQ(owed("Fe "), "0 5 30");
    EXPECT_EQ(trim(platnosc.by_vat_reference.seek(p_przds, p_zkld, "    73") ? platnosc.nr_dowodu() : ""), "3");
}

TEST_F(Payments, LeaveARest)
{
    console.press({key::enter, key::enter}).type("150").press({key::enter}); // for the first invoice
    expect("Do rozdysponowania pozostal`a kwota: 50.00"_t);
    console
        .press({key::right, key::right, key::right, key::enter})  // back to the form
        .press({key::enter, key::right, key::right, key::enter}); // all of it for this one
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(written(), "sFa1 150 PLN");

    console.press({key::enter, key::down, key::enter}).type("250").press({key::enter, key::enter}); // the next invoice
    console.press({key::down, key::enter});
    expect("50.00 PLN z 250.00 PLN");
    console.press({key::enter});
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(written(), "sFa1 150 PLN, sFa2 200 PLN, sFa3 50 PLN");
    EXPECT_EQ(owed(), "-50 0 250");

    console.press({key::enter, key::down, key::enter}).type("300").press({key::enter, key::enter, key::esc}); // no further one
    expect("Rezygnacja");
    console.press({key::esc});
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(owed(), "-50 0 0");
}

TEST_F(Payments, CanBeSplit)
{
    payment.split_pay = true;
    const auto refused = [&](Text why) {
        expect(why);
        console.press({key::enter});
    };
    console.press({key::enter, key::enter, key::enter}); // one invoice
    console.type("50").press({key::enter}).type("60").press({key::enter});
    refused("jest wie`ksza od kwoty zapl`ay (50.00)"_t);
    console.type("4").press({key::up}).type("100").press({key::ctrl_w});
    refused("Transakcja niemox`liwa do wykonania!"_t);
    console.type("50").press({key::ctrl_w});
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(6));

    console.press({key::enter, yes, key::enter, key::plus, key::enter, key::enter, key::enter}); // all of them whole
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(written(), "sFa1 50 PLN VAT 4, sFa1 50 PLN VAT 6, sFa2 200 PLN VAT 20, sFa3 300 PLN VAT 30");
    EXPECT_EQ(owed(), "0 0 0");
}

TEST_F(Payments, ComeFromCashDesksAndBanks)
{
    payment.waluta = "PLN";
    const BookedMoney money{.kwota = zl(350), .kw_podatku = {}, .dokument = "Fa ", .nr_dowodu = "2", .data_dok = {2024, 5, 15}};
    console.press({key::enter}).look([&] { EXPECT_FALSE(console.shows("EUR")); }).press({key::enter});
    expect("350.00 PLN z 350.00 PLN");
    expect("Numer: 2");
    console.press({key::enter});
    expect("pozostal`a kwota: 150.00"_t);
    console.press({key::enter});
    EXPECT_TRUE(zapl_rozr(payment, money)) << "nothing is asked about what the cash desk has done";
    EXPECT_EQ(written(), "sFa2 200 PLN, SPo 150 PLN");

    const BookedMoney refund{.kwota = zl(-40), .kw_podatku = {}, .dokument = "Fa ", .nr_dowodu = "1", .data_dok = {2024, 5, 15}};
    console.press({key::enter, key::enter, key::enter, key::enter});
    EXPECT_TRUE(zapl_rozr(payment, refund));
    EXPECT_EQ(owed(), "140 0 300");
}

TEST_F(Payments, NeedNoDocument)
{
    payment.oper_kier = "z";
    console.press({key::home, key::down, key::down, key::enter})
        .type("0")
        .press({key::enter, key::enter}) // refused
        .type("70")
        .press({key::enter})
        .type("XXX")
        .press({key::enter});
    expect("Symbol waluty XXX nie istnieje w bazie walut !");
    console.press({key::esc}).type("PLN").press({key::enter}).type("zaliczka").press({key::enter});
    EXPECT_TRUE(zapl_rozr(payment));
    EXPECT_EQ(written(), "ZPl 70 PLN");
    EXPECT_EQ(trim(platnosc.by_number.seek(p_przds, p_zkld, "Z") ? platnosc.uwagi() : ""), "zaliczka");
}

TEST_F(Payments, ComeFromOtherPrograms)
{
    ASSERT_TRUE(zapis_rozr(correction("K", -30, "1"))); // 70 are left of the invoice
    const struct {
        std::string_view symbol, number, currency;
        double amount;
        bool done;
        std::string_view owed;
    } cases[]{
        {"Fa ", "1", "PLZ", 20, true, "50 200 300"},
        {"Fa ", "2", "EUR", 20, false, "50 200 300"}, // zloty are owed
        {"Fa ", "9", "PLN", 20, false, "50 200 300"},
        {"Fa ", "3", "PLN", 0, false, "50 200 300"},
        {"Fa ", "3", "PLN", 100'000'000'000, false, "50 200 300"},
        {"Fa ", "3", "PLN", 310, true, "50 200 -10"},
        {"Kf ", "K", "PLN", -30, true, "80 200 -10"}, // it was given back and is not taken off any more
        {"Kf ", "K", "PLN", -30, true, "80 200 -10"}, // nothing is left of it
    };
    for (const auto& [symbol, number, currency, amount, done, left] : cases) {
        if (!done && amount != 0)
            console.press({key::enter});
        const PaymentResult result = zaplac({.oper_kier = "s",
                                             .kontrahent = "     1",
                                             .dokument = std::string{symbol},
                                             .nr_dowodu = std::string{number},
                                             .data_zapl = {2024, 5, 20},
                                             .waluta = std::string{currency},
                                             .kwota = zl(amount),
                                             .kw_podatku = zl(5)});
        EXPECT_EQ(result.done, done) << symbol << number << " " << amount;
        EXPECT_EQ(owed(), left);
    }
    EXPECT_EQ(written(), "sFa1 20 PLN, sFa3 310 PLN, sKfK -30 PLN");
}

TEST_F(Payments, GiveWhatDocumentsGiveBackToOthers)
{
    const struct {
        double amount;
        std::vector<double> owed, given;
    } cases[]{
        {100, {60, 70, 30}, {60, 40, 0}},
        {200, {60, 70, 30}, {60, 70, 30}},
        {100, {80, -50, 90}, {80, -50, 70}},
        {-30, {-20, 40, -20}, {-20, 0, -10}},
    };
    for (const auto& [amount, owed, given] : cases) {
        payment.zaplaty.clear();
        for (const double its : owed)
            payment.zaplaty.push_back({.do_zaplaty = zl(its)});
        divide(zl(amount), payment);
        for (std::size_t i = 0; i < given.size(); ++i)
            EXPECT_EQ(payment.zaplaty[i].kwota, zl(given[i])) << amount << ": " << i;
    }
}

// The user sees what is still to pay before he pays it.
TEST_F(Payments, AreNotWrittenTwice)
{
    for (const char* number : {"3", "1", "2"})
        add(number);
    std::vector<test::Station> stations;
    for (int station = 0; station < 4; ++station)
        stations.emplace_back([&] {
            console.press({key::enter});
            return zapis_zapl(payment) || console.finished();
        });
    for (test::Station& station : stations)
        EXPECT_TRUE(station.ends_well());
    EXPECT_EQ(written(), "sFa3 300 PLN, sFa1 100 PLN, sFa2 200 PLN");

    payment.zaplaty.pop_back();
    payment.zaplaty.push_back({.kwota = zl(10)});
    expect("jux` cal`kowicie zapl`acony"_t);
    console.press({key::enter});
    EXPECT_FALSE(zapis_zapl(payment));
    EXPECT_EQ(platnosc.count(), 3u) << "all or nothing";
}

}
