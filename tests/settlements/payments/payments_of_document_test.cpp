/*
 * Exercises podl_plat, which lists what has lowered a document, and podl_kor, which tells what a
 * correction corrects. Both work on the document that rozrach stands on, here an invoice of 1230
 * PLN stored by the fixture, so a test has to find it again after storing another one. Keys are
 * queued before the call, and the amount still to pay is compared after it.
 */
#include "settlements/payments/payments_of_document.h"

#include "tests/settlements/register.h"

using namespace dorva;

namespace {

struct PaymentsOfDocument : Register {
    PaymentsOfDocument()
    {
        p_query = 1;
        EXPECT_TRUE(zapis_rozr(entry("Fa ", "1", 1230)));
    }
};

TEST_F(PaymentsOfDocument, AreDeletedWithTheirVat)
{
    pay(100, 18.7);
    pay(200);
    sees("Zapl`aty-nalex`nos`ci za: Fa  1 1 230.00 PLN 15.05.2024"_t);
    console
        .press({key::del, key::enter}) // no is preselected
        .press({key::del})
        .answer("Tak")
        .press({key::esc});
    podl_plat(rozrach);
    // 1230 - 200 = 1030, so the payment that went is the first one, of 100 with its VAT, and the
    // refused first attempt took nothing.
    EXPECT_EQ(to_pay("1"), zl(1030));
    EXPECT_EQ(rozrach.kw_pod_doz(), zero_zl);
    EXPECT_EQ(platnosc.count(), 1u);

    bool asked = false;
    console.press({key::del, key::esc});
    // The callback is asked when a payment is about to be deleted, and true keeps the payment. No
    // "Tak" is queued because the deletion must stop there.
    podl_plat(rozrach, [&] { return asked = true; });
    EXPECT_TRUE(asked);
    EXPECT_EQ(platnosc.count(), 1u) << "the document keeps it";
}

TEST_F(PaymentsOfDocument, StandWithItsCorrections)
{
    ASSERT_TRUE(zapis_rozr(correction("K1", -230, "1")));
    find("1");
    pay(100);
    sees("Korekta ");
    sees("230.00 ");
    console.press({key::enter}); // a correction is not edited here
    sees("Korekta nie mox`e byc` edytowana w tym miejscu!"_t);
    console.press({key::enter, key::del});
    sees("kompensaty :'Kf  K1'.");
    console.press({key::enter, key::down, key::f4}).type("gotowka").press({key::enter}).type("rata").press({key::enter});
    sees("gotowka");
    console.press({key::esc});
    podl_plat(rozrach);
    EXPECT_EQ(trim(platnosc.uwagi()), "rata");
    // 1230 - 230 - 100 = 900: changing the form and the remark of the payment leaves the amounts
    // alone.
    EXPECT_EQ(to_pay("1"), zl(900));
}

TEST_F(PaymentsOfDocument, GiveWayToPrepayments)
{
    // Three states follow one another: nothing to list gives a message, prepayments alone are
    // offered with a question, and with a payment as well the user has to choose between the two
    // lists.
    console.press({key::enter});
    podl_plat(rozrach);
    EXPECT_NE(console.messages().back().find("Nie dokonano zapl`aty dla wybranego dokumentu."_t), std::string::npos);

    prepay(50, {2024, 5, 1});
    console.press({key::enter}); // yes, show them
    sees("Przedpl`aty-nalex`nos`ci"_t);
    console.press({key::esc});
    podl_plat(rozrach);

    pay(100);
    console.answer("Przedpl`aty"_t);
    sees("01.05.2024");
    console.press({key::del}).answer("Tak"); // the last one
    sees("Brak danych !");
    console.press({key::enter});
    podl_plat(rozrach);
    EXPECT_EQ(platnosc.count(), 1u);
    EXPECT_EQ(to_pay("1"), zl(1130));
}

TEST_F(PaymentsOfDocument, TellWhatACorrectionCorrects)
{
    ASSERT_TRUE(zapis_rozr(correction("K1", -230, "1")));
    console.press({key::enter});
    podl_kor(rozrach);
    EXPECT_NE(console.messages().back().find("Korekta dotyczy dokumentu: Fa  1  !"), std::string::npos);
    // Also a Kf document, but stored by entry without naming an invoice, so the kind alone does
    // not make it a correction of something.
    ASSERT_TRUE(zapis_rozr(entry("Kf ", "K2", -10)));
    console.press({key::enter});
    podl_kor(rozrach);
    EXPECT_NE(console.messages().back().find("Korekta nie dotyczy x`adnego dokumentu"_t), std::string::npos);
}

}
