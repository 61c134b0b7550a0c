/*
 * Checks how much of an interest payment is still to be entered in the book once earlier entries
 * are taken off. The fixture charges interest and leaves the cursor `rozrach` on it; the tests
 * then pay and book in turns. Payments and entries pile up within a test, so the order of the
 * calls decides each expected rest.
 */
#include "settlements/interest/booked_interest.h"

#include "accounting/posting/book.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "suite/settings/settlement_settings.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

// Interest of 120.00, charged on 15 May 2024.
struct BookedInterestTest : Register {
    BookedInterestTest()
    {
        _brv_vivuvu = true;
        p_vivuvu = true;
        charge("Oo ", "1");
    }

    static void charge(std::string_view symbol, std::string_view number)
    {
        // `find` runs only after a successful save and puts the cursor on the new entry, which the
        // next payment then goes to.
        ASSERT_TRUE(zapis_rozr(entry(symbol, number, 120)) && find(number, symbol));
    }
    static void book(Date day, double amount, std::string_view symbol = "Oo ", std::string_view number = "1")
    {
        ASSERT_GT(ksieguj({.data = day,
                           .dokument = std::string{symbol},
                           .nr_dowodu = std::string{number},
                           .kontrahent = "     1",
                           .kolumna = book_column::other_revenue,
                           .wartosc = zl(amount)}),
                  0);
    }
    // Pays the interest under the cursor `rozrach`. Gives what is left for the book; nothing when it warns.
    static std::optional<Money> left_of(double amount)
    {
        // The payment is saved first, so it is already in the register when the search runs.
        pay(amount);
        const BookedInterest booked = find_booked_interest(rozrach, zl(amount), platnosc.data_zapl());
        return booked.warning.empty() ? std::optional{zl(amount) - booked.amount} : std::nullopt;
    }
};

TEST_F(BookedInterestTest, IsOnlyWhatWasPaid)
{
    EXPECT_EQ(left_of(50), zl(50));
    book({2024, 5, 20}, 50);
    EXPECT_EQ(left_of(70), zl(70));
    book({2024, 5, 20}, 70);
    EXPECT_EQ(left_of(-70), zl(-70)) << "a refund";
}

TEST_F(BookedInterestTest, FollowsAPaymentThatIsEnteredAgainWithAnotherAmount)
{
    book({2024, 5, 20}, 100);
    // 60 is less than the 100 in the book, and the next 40 only makes them equal, so both warn.
    // The last 20 brings 120 against 100 and leaves 20; deleted and paid again after 5 more were
    // booked, it leaves 120 - 105 = 15.
    EXPECT_EQ(left_of(60), std::nullopt);
    EXPECT_EQ(left_of(40), std::nullopt);
    EXPECT_EQ(left_of(20), zl(20));
    delete_payment();
    book({2024, 5, 20}, 5);
    EXPECT_EQ(left_of(20), zl(15));
}

TEST_F(BookedInterestTest, FollowsInterestThatIsChargedAgain)
{
    book({2024, 5, 10}, 100);
    book({2024, 3, 10}, 20); // of another year's document with the number
    // 120 - 100 = 20: the entry of 10 May counts though it is older than the charge, the one of 10
    // March does not.
    EXPECT_EQ(left_of(120), zl(20));

    charge("No ", "2");
    book({2024, 5, 20}, 120, "No ", "1");
    EXPECT_EQ(left_of(120), std::nullopt);
    charge("No ", "  3"); // as composed; the book has no leading blanks
    EXPECT_EQ(left_of(120), zl(120)) << "the entry serves one note only";
    book({2024, 5, 20}, 120, "No ", "3");
    EXPECT_EQ(left_of(-20), zl(-20));
}

TEST_F(BookedInterestTest, OfANoteInACurrencyBringsNoExchangeDifference)
{
    SettlementEntry note = entry("Do ", "7", 0);
    note.waluta = "EUR";
    note.wartosc_n = zl(100);
    ASSERT_TRUE(zapis_rozr(note) && find("7", "Do "));
    Payment payment{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}, .waluta = "EUR"};
    payment.zaplaty = {{.document = rozrach.number(), .kwota = zl(100)}};
    ASSERT_TRUE(zapis_zapl(payment));
    constexpr int never = 3;
    rr_kasa = never;
    rr_ksieg = never;
    follow_payment(payment); // asks nothing
}

}
