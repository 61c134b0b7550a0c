/*
 * Tests how payments are stored and what they do to the amount and the VAT that documents still
 * owe. They come in two ways: zaplac takes one payment described by the symbol and number of its
 * document, while zapis_zapl writes a whole list of parts, which divide can fill from one sum. The
 * results are read back through owed() and written(), so the cases within a test build on the
 * records left by the earlier ones.
 */
#include "settlements/payments/payments.h"

#include "settlements/payments/payment_parts.h"
#include "tests/settlements/payments/invoices.h"
#include "tests/support/stations.h"

using namespace dorva;

namespace {

struct Payments : Invoices {
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    void add(std::string_view number)
    {
        find(number);
        // The part is made from the record that find has just reached, and the order of the calls
        // is the order in which the payments are written.
        payment.zaplaty.push_back(whole_of(rozrach.number(), payment.split_pay));
    }
};

TEST_F(Payments, LeaveNoVatOnASettledDocument)
{
    // The invoice is for 300 with 30 of VAT. Once the amount is covered no VAT is left, even if
    // the payment names none. Otherwise the VAT of the payment is taken off, down to zero at the
    // least: 30 - 10 = 20, but 50 also leaves 0.
    const struct {
        double amount, vat, left;
    } cases[]{{300, 0, 0}, {350, 0, 0}, {100, 50, 0}, {100, 10, 20}, {100, 0, 30}};
    ASSERT_TRUE(find("3"));
    for (const auto& [amount, vat, left] : cases) {
        pay(amount, vat);
        EXPECT_EQ(rozrach.kw_pod_doz(), zl(left)) << amount << " with " << vat;
        // Deleting has to bring back the full 30, which also gives the next case the same start.
        // The record in rozrach is read again because the deletion changes it in the table.
        delete_payment();
        rozrach.refresh();
        EXPECT_EQ(rozrach.kw_pod_doz(), zl(30)) << "without the payment";
    }
}

TEST_F(Payments, ComeFromOtherPrograms)
{
    ASSERT_TRUE(zapis_rozr(correction("K", -30, "1"))); // 70 are left of the invoice
    // The last column is what invoices 1, 2 and 3 owe after the case. It runs on from row to row,
    // so a refused payment repeats the amounts of the row above.
    const struct {
        std::string_view symbol, number, currency;
        double amount;
        bool done;
        std::string_view owed;
    } cases[]{
        {"Fa ", "1", "PLZ", 20, true, "50 200 300"},
        {"Fa ", "2", "EUR", 20, true, "50 180 300"}, // the currency is not compared
        {"Fa ", "9", "PLN", 20, false, "50 180 300"},
        {"Fa ", "3", "PLN", 0, false, "50 180 300"},
        {"Fa ", "3", "PLN", 100'000'000'000, false, "50 180 300"},
        {"Fa ", "3", "PLN", 310, true, "50 180 -10"},
        {"Kf ", "K", "PLN", -30, true, "50 180 -10"}, // it has nothing to pay
    };
    for (const auto& [symbol, number, currency, amount, done, left] : cases) {
        // A refusal shows a message that needs a key, except for a zero amount, which is turned
        // down silently. A key queued for that case would be left over for the next one.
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
    // The payment that came as PLZ is stored as PLN, and EUR stays EUR. The correction reported
    // done but left no record.
    EXPECT_EQ(written(), "sFa1 20 PLN, sFa2 20 EUR, sFa3 310 PLN");
    ASSERT_TRUE(find("2") && kasuj_rekord(rozrach));
    EXPECT_EQ(written(), "sFa1 20 PLN, sFa3 310 PLN") << "a payment in another currency goes with its document";
}

TEST_F(Payments, CanBeFiledUnderOneDocumentAndLowerAnother)
{
    std::vector<RecordNumber> listed;
    // dokument and nr_dowodu say where the payment is filed, dokument1 and nr_dowodu1 which
    // document it lowers. The first of them must exist: number 9 does not, and the call fails
    // although invoice 2 is there.
    PaymentOfDocument asked{.oper_kier = "s",
                            .kontrahent = "     1",
                            .dokument = "Fa ",
                            .nr_dowodu = "9",
                            .dokument1 = "Fa ",
                            .nr_dowodu1 = "2",
                            .data_zapl = {2024, 5, 20},
                            .kwota = zl(50),
                            .split_pay = true,
                            .kw_podatku = zl(5),
                            .zaplaty = &listed};
    console.press({key::enter});
    EXPECT_FALSE(zaplac(asked).done);

    asked.nr_dowodu = "1";
    EXPECT_TRUE(zaplac(asked).done);
    EXPECT_EQ(written(), "sFa1 50 PLN VAT 5");
    // Filed under invoice 1, which still owes its 100, while invoice 2 goes down from 200 to 150.
    // The VAT and the number put in the list are those of invoice 2 as well.
    EXPECT_EQ(owed(), "100 150 300");
    ASSERT_TRUE(find("2"));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(15));
    EXPECT_EQ(listed, std::vector{rozrach.number()});

    asked.kwota = zl(-10);
    EXPECT_TRUE(zaplac(asked).done);
    EXPECT_EQ(owed(), "110 150 300") << "money given back counts once, on the unpaid document that it is filed under";
    ASSERT_TRUE(find("1"));
    paid_for_each_other = {{rozrach.number(), listed.front()}};
}

TEST_F(Payments, GiveWhatDocumentsGiveBackToOthers)
{
    // The parts are served in order until the sum runs out, and what is over stays undivided, as
    // 40 of the 200 does. A document that owes a negative amount adds to the sum: 100 + 50 covers
    // 80 and then 70 of the 90. A negative sum goes to the negative documents alone, -20 and then
    // the remaining -10.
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
        divide(zl(amount), payment.zaplaty);
        for (std::size_t i = 0; i < given.size(); ++i)
            EXPECT_EQ(payment.zaplaty[i].kwota, zl(given[i])) << amount << ": " << i;
    }
}

// Four stations have seen the same amounts to pay.
TEST_F(Payments, AreNotWrittenTwice)
{
    for (const char* number : {"3", "1", "2"})
        add(number);
    std::vector<test::Station> stations;
    for (int station = 0; station < 4; ++station)
        stations.emplace_back([&] {
            // The key is for the message of a refusal. The station that writes gets no message and
            // leaves the key unread, so finished() is asked only when zapis_zapl returns false.
            console.press({key::enter});
            return zapis_zapl(payment) || console.finished();
        });
    for (test::Station& station : stations)
        EXPECT_TRUE(station.ends_well());
    EXPECT_EQ(written(), "sFa3 300 PLN, sFa1 100 PLN, sFa2 200 PLN");

    // Invoices 3 and 1 stay in the list though they are settled by now, so the whole call is
    // refused and the part of 10 is not written either.
    payment.zaplaty.pop_back();
    payment.zaplaty.push_back({.kwota = zl(10)});
    sees("jux` cal`kowicie zapl`acony"_t);
    console.press({key::enter});
    EXPECT_FALSE(zapis_zapl(payment));
    EXPECT_EQ(platnosc.count(), 3u) << "all or nothing";
}

}
