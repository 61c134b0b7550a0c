/*
 * Covers what happens to prepayments when a document of the same contractor is stored. zapis_rozr
 * offers them through the console, so the answers are queued before it is called. An accepted
 * prepayment becomes a payment of the document, and what the document does not need stays open as
 * a prepayment. The tests compare the amount left to pay with open(), the sum of what remains.
 */
#include "settlements/interest/document_state.h"
#include "settlements/payments/payments_of_document.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

// One date on each side of 15 May 2024, the date of the documents that entry makes.
const Date april{2024, 4, 2}, june{2024, 6, 3};

struct Prepayments : Register {
    Money open() // what is left of them
    {
        Money sum;
        table::Platnosc payment;
        // Walks the whole table with a variable of its own, not with platnosc, which the tests
        // read afterwards. Payments of documents count as zero, so a prepayment that was used up
        // drops out of the sum.
        for (Range all = payment.all(); all.next();)
            sum += is_prepayment(payment) ? payment.kwota() : zero_zl;
        return sum;
    }
};

TEST_F(Prepayments, PayTheDocumentOldestFirst)
{
    prepay(50, june);
    prepay(30, april);
    console.look([&] { EXPECT_TRUE(console.shows("Przedpl`ata z dnia 02.04.2024 na kwote` 30.00 PLN"_t)); })
        .press({key::enter})
        .type("zaliczka")
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("z dnia 03.06.2024")); })
        .press({key::enter, key::enter});
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(20));
    EXPECT_EQ(open(), zero_zl);
    // The second record is the April prepayment, entered last but used first. As a payment it
    // takes the date of the document, since money cannot pay a document before it exists, and its
    // own date moves into the form of payment.
    ASSERT_TRUE(platnosc.go(2));
    EXPECT_EQ(platnosc.data_zapl(), rozrach.data_dok());
    EXPECT_EQ(trim(platnosc.forma_zapl()), "real. przedpl`aty (02.04.2024)"_t);
    EXPECT_EQ(trim(platnosc.uwagi()), "zaliczka");
    EXPECT_EQ(platnosc.rozr_odn(), rozrach.rozr_odn());
}

TEST_F(Prepayments, KeepWhatIsLeft)
{
    prepay(150, april, "pierwsza");
    console.press({key::enter, key::enter});
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    EXPECT_EQ(rozrach.do_zaplaty(), zero_zl);
    EXPECT_EQ(open(), zl(50));
    // The split adds a second record for the 50 left over. It keeps the date and the remark of the
    // prepayment and has no link to a document.
    ASSERT_TRUE(platnosc.go(2));
    EXPECT_EQ(platnosc.data_zapl(), april);
    EXPECT_EQ(trim(platnosc.uwagi()), "pierwsza");
    EXPECT_TRUE(platnosc.rozr_odn.empty());
}

// An invoice that is entered after the money for it, though it is older.
TEST_F(Prepayments, LeaveAnOlderDocumentUnpaidUntilTheMoneyCame)
{
    prepay(100, june);
    console.press({key::enter, key::enter});
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    // The later of the two dates counts: the invoice of May is owed in full up to 2 June and paid
    // from 3 June on.
    EXPECT_EQ(Daj_stan(rozrach, june - 1).to_pay, zl(100));
    EXPECT_EQ(Daj_stan(rozrach, june).to_pay, zero_zl);
}

TEST_F(Prepayments, DivideTheirVat)
{
    // The prepayment is 150 and the document 100 with 18 of VAT, so 50 is left over. The payment
    // takes up to 18 of the VAT, as with 30, which splits into 18 and 12. The rest cannot hold
    // more VAT than its own 50, so of 80 the payment must take 30.
    for (const auto& [paid, realised, rest] : {std::tuple{30, 18, 12}, {10, 10, 0}, {80, 30, 50}}) {
        prepay(150, april);
        {
            // The VAT is written into the record that prepay has just stored, the last in the
            // table. The block ends this transaction before zapis_rozr stores the document.
            Transaction change;
            ASSERT_TRUE(platnosc.all().last() && change.lock(platnosc));
            platnosc.split_pay = true;
            platnosc.kw_podatku = zl(paid);
            ASSERT_TRUE(change.commit());
        }
        auto document = entry("Fa ", std::to_string(paid), 100);
        document.kw_podatku = zl(18);
        console.press({key::enter, key::enter});
        ASSERT_TRUE(zapis_rozr(document));
        ASSERT_TRUE(payments_of(rozrach, platnosc).first());
        EXPECT_EQ(platnosc.kw_podatku(), zl(realised));
        ASSERT_TRUE(platnosc.all().last());
        EXPECT_EQ(platnosc.kw_podatku(), zl(rest));
        // The remaining 50 has to go, or the next round would be offered two prepayments while its
        // keys answer for one.
        Transaction change;
        ASSERT_TRUE(change.lock(platnosc));
        change.erase(platnosc);
        ASSERT_TRUE(change.commit());
    }
}

TEST_F(Prepayments, AreNamedWhenTheyWouldGoWithThePaymentThatTheyBecame)
{
    p_query = 1;
    prepay(30, april);
    console.press({key::enter, key::enter});
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    console.press({key::del});
    sees("Przepadnie zrealizowana przedpl`ata: 30.00 PLN"_t);
    sees("kasowy lub bankowy").press({key::enter, key::esc});
    podl_plat(rozrach);
}

TEST_F(Prepayments, CanBeChosenOrRefused)
{
    prepay(50, june, "druga");
    prepay(30, april);
    console
        .answer("Wybierz inna`"_t) // the list, and back
        .look([&] { EXPECT_TRUE(console.shows("Wykaz przedpl`at do dnia 15.05.2024"_t) && console.shows("druga")); })
        .press({key::esc})
        .answer("Wybierz inna`"_t)
        .press({key::down, key::enter, key::enter}) // the second one
        .answer("Nie");                             // not the other
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    // The second in the list is the June prepayment of 50, and the April one of 30 was refused:
    // 100 - 50 = 50 to pay and 30 still open.
    EXPECT_EQ(rozrach.do_zaplaty(), zl(50));
    EXPECT_EQ(open(), zl(30));

    auto document = entry("Fa ", "2", 100);
    // The question comes all the same, but a bare enter now refuses, where it accepts by default.
    document.offer_prepayments = false;
    console.press({key::enter}); // no is proposed
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(open(), zl(30));
}

TEST_F(Prepayments, AreOfferedToTheirOwnSideAndCurrency)
{
    prepay(50, april);
    // No keys are queued, as neither a document of the other side nor one in EUR may take the 50
    // PLN.
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "1", 100)));
    auto foreign = entry("Fe ", "1", 100);
    foreign.waluta = "EUR";
    foreign.wartosc_n = zl(100);
    ASSERT_TRUE(zapis_rozr(foreign));
    EXPECT_EQ(open(), zl(50));
}

}
