/*
 * Runs the payment form daj_plat against a scripted console. A test queues keys and text first,
 * then calls the form, and afterwards compares the fields of the payment it passed in, which the
 * form changes in place. The finished() checks see that the form used up its script.
 */
#include "settlements/payments/payment_data.h"

#include "tests/settlements/register.h"

using namespace dorva;

namespace {

struct PaymentForm : testing::Test, Installation {
    PaymentData payment{.proposed = round2(100), .kwota = round2(100), .data_dok = {2024, 5, 10}, .data_zapl = {2024, 5, 15}};
};

TEST_F(PaymentForm, TakesAPartOfTheAmount)
{
    // Zero, a negative amount and 100.01, one hundredth over the proposed 100, must be turned down
    // before 40 is taken.
    for (const char* wrong : {"0", "100.01", "-5"})
        console.type(wrong).press({key::enter, key::enter});
    console.type("40").press({key::enter, key::enter}).type("reszta w maju").press({key::enter});
    ASSERT_TRUE(daj_plat(payment));
    EXPECT_EQ(payment.kwota, round2(40));
    EXPECT_EQ(trim(payment.uwagi), "reszta w maju");
    EXPECT_TRUE(console.finished());
}

TEST_F(PaymentForm, AsksForVatOfASplitPayment)
{
    payment.may_split = true;
    console.press({key::enter, key::space, key::enter}).type("18.70").press({key::ctrl_w});
    ASSERT_TRUE(daj_plat(payment));
    EXPECT_TRUE(payment.split_pay);
    EXPECT_EQ(payment.kw_podatku, round2(18.7));

    // This run starts from what the first one left, split_pay set and 18.70 of VAT, so the same
    // space now clears the mark and the VAT must drop to zero.
    console.press({key::enter, key::space, key::enter}).look([&] { EXPECT_FALSE(console.shows("18.70")); }).press({key::ctrl_w});
    ASSERT_TRUE(daj_plat(payment));
    EXPECT_EQ(payment.kw_podatku, zero_zl);
    EXPECT_TRUE(console.finished());
}

TEST_F(PaymentForm, RefusesAPaymentBeforeTheDocument)
{
    payment.data_zapl = {2024, 5, 9};
    console.press({key::ctrl_w, key::enter, key::esc}).answer("Nie");
    EXPECT_FALSE(daj_plat(payment));
    // With p_wcz_zap set, the date one day before the document passes at the first ctrl_w.
    p_wcz_zap = true;
    console.press({key::ctrl_w});
    EXPECT_TRUE(daj_plat(payment));
    EXPECT_TRUE(console.finished());
}

TEST_F(PaymentForm, OffersTheDictionaryForAnUnknownForm)
{
    payment.may_change_form = true;
    payment.forma_plat = "przelew";
    console.type("?").press({key::enter, key::esc, key::enter, key::enter, key::ctrl_w});
    ASSERT_TRUE(daj_plat(payment));
    EXPECT_FALSE(blank(payment.forma_plat));
    EXPECT_TRUE(console.finished());
}

}
