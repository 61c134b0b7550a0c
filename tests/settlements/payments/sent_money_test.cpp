/*
 * Checks that money reported both by a typed payment and by a bank statement is recognised as the
 * same. The tests type payments, book statement documents and ask find_paid_already about the
 * document under the cursor. Earlier entries of a test matter, because an equal document may
 * already have claimed a payment.
 */
#include "settlements/payments/sent_money.h"

#include "cashbank/documents/sending.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/prepayments.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// Kowalski owes several invoices, and pays into a bank account whose documents come by statement.
struct SentMoney : CashDesk {
    SentMoney()
    {
        // Unlike a temporary setting in the constructor, this one stays for the whole test.
        p_query = 1;
        for (const char* number : {"6", "7", "8"})
            EXPECT_TRUE(zapis_rozr(entry("Fa ", number, 2000)));
        EXPECT_TRUE(zapis_rozr(correction("1", -200, "")));
        add_register("b", "PKO");
        set(kasa, "typwycbank", "4");
    }

    // A payment that went to no cash desk; without documents it is a prepayment.
    static Payment type_payment(Date day, const std::vector<std::tuple<const char*, const char*, double>>& documents)
    {
        Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = day, .marked = documents.size() > 1};
        // An empty symbol and number find nothing, which gives document 0 and thus a prepayment.
        for (const auto& [symbol, number, amount] : documents)
            payment.zaplaty.push_back({.document = find(number, symbol) ? rozrach.number() : 0, .kwota = zl(amount)});
        EXPECT_TRUE(zapis_zapl(payment));
        return payment;
    }
    void book_statement(Date day, double amount) { book({{"Bp", ++documents_, amount, day}}); }
    // Judges the document under the cursor, so it belongs right after book_statement.
    bool is_known() const { return !find_paid_already(kasa, document).empty(); }
    // Pays an invoice with the document under the cursor, without a question about its money.
    void send()
    {
        console.answer("Rozrachunki").answer("Zerazad").press({key::enter, key::ctrl_w});
        sees("Gdzie skierowac` wydruk"_t).press({key::esc});
        Przeslij(kasa, document);
        EXPECT_EQ(document.status2(), "T");
    }

    int documents_ = 0;
};

TEST_F(SentMoney, IsKnownFromThePaymentsThatMakeUpItsAmount)
{
    // One transfer in three parts: 500.00 + 300.00 - 200.00 = 600.00. The statement shows just the
    // sum, so 500.01 must not match.
    type_payment({2024, 5, 20}, {{"Fa ", "6", 500}, {"Fa ", "7", 300}, {"Kf ", "1", -200}});
    type_payment({2024, 5, 20}, {{"Fa ", "8", 70}});
    type_payment({2024, 5, 20}, {{"", "", 90}});
    table::Rozrach invoice;
    ASSERT_TRUE(find("8") && invoice.go(rozrach.number()));
    set(invoice, "data_dok", "10.04.2024");
    console.answer("Tak").press({key::ctrl_w});
    real_ppl(invoice, true); // the prepayment then has the day of the invoice
    // Four days after the payment are accepted, five are not. The 90.00 is known by its own day,
    // three days off, and not by that of the invoice, 10.04.2024.
    const struct {
        Date day;
        double amount;
        bool is_known;
    } cases[]{
        {{2024, 5, 20}, 600, true}, {{2024, 5, 24}, 70, true},  {{2024, 5, 25}, 70, false}, // that is other money
        {{2024, 5, 17}, 90, true},  {{2024, 4, 10}, 90, false}, {{2024, 5, 20}, 500.01, false}, {{2024, 6, 20}, 600, false},
    };
    for (const auto& [day, amount, expected] : cases) {
        book_statement(day, amount);
        EXPECT_EQ(is_known(), expected) << day.text() << " " << amount;
    }
}

TEST_F(SentMoney, IsNotThatOfTheWeekBefore)
{
    // The two rounds use different months, so that their payments do not meet.
    for (const int days_earlier : {0, 2}) // than the statement, a payment is typed
        for (const int day : {3, 10, 17, 24}) {
            const Date date{2024, days_earlier == 0 ? 6 : 9, day};
            const bool is_typed = day != 10 && day != 24;
            book_statement(date, 300);
            // Asked before the payment is typed: the equal one of a week earlier must not answer
            // for this document.
            EXPECT_FALSE(is_known()) << date.text();
            if (is_typed)
                type_payment(date - days_earlier, {{"Fa ", "7", 300}});
            EXPECT_EQ(is_known(), is_typed) << date.text();
        }
}

TEST_F(SentMoney, IsKnownAfterItsDocumentWasDeletedAndEnteredAgain)
{
    book_statement({2024, 5, 20}, 300);
    send();
    book_statement({2024, 5, 20}, 300); // an equal instalment
    send();
    // Deletes the second document, while its payment stays and waits for the next one.
    ASSERT_TRUE(Dok_Usun(kasa, document));
    book_statement({2024, 5, 20}, 300);
    EXPECT_TRUE(is_known());
    book_statement({2024, 5, 21}, 300);
    // The document entered again has claimed that payment, so another 300.00 on the next day is
    // new money.
    EXPECT_FALSE(is_known());
}

TEST_F(SentMoney, IsNotTakenToTheCashDeskWhenThePaymentIsTyped)
{
    book_statement({2024, 5, 20}, 300);
    const Payment payment = type_payment({2024, 5, 22}, {{"Fa ", "7", 300}});
    console.answer("Kasy");
    // The statement was first. The proposed answer leaves the money there, so no Kp is made
    // although the cash desk was chosen.
    sees("PKO: Bp 1/05/24 z dnia 20.05.2024").press({key::enter});
    follow_payment(payment);
    EXPECT_THAT(documents(), ElementsAre("Bp 1/05/24 300 NNN"));
    EXPECT_TRUE(is_known());
}

}
