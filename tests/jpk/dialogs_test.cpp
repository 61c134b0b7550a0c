/*
 * Plays the JPK dialogs with keys queued beforehand and checks what they leave in the caller's
 * report or period. jpk_par asks for the parameters, jpk_czasy for the period, and jpk_vamozna
 * asks before a month is reported again. A refused entry keeps its dialog open, so the script goes
 * on with the message and then the correction.
 */
#include "jpk/report.h"
#include "jpk/reported_month.h"
#include "tables/sumy_vat.h"
#include "tests/support/records.h"

using namespace dorva;

namespace {

struct JpkDialogs : testing::Test, Installation {
    // Keys left over would mean that a dialog asked less than the test expected.
    ~JpkDialogs() override { EXPECT_TRUE(console.finished()); }
};

TEST_F(JpkDialogs, AskTheParametersOfTheKindAndYear)
{
    struct Case {
        const char* kind;
        int year;
        bool variant, nip;
    };
    for (const Case& one :
         {Case{"WB", 2024, false, false}, {"PKPiR", 2017, true, false}, {"VAT", 2016, false, false}, {"VAT", 2017, true, true}}) {
        // checks_nip is set beforehand, so the dialog has to clear it for the kinds and years that
        // do not ask for it.
        JpkReport report{.kind = one.kind, .from = {one.year, 1, 1}, .checks_nip = false};
        console.look([&] { EXPECT_EQ(console.shows("Wariant formularza"), one.variant) << one.kind; });
        console.press({key::space, key::ctrl_w});
        EXPECT_TRUE(jpk_par(report));
        EXPECT_EQ(report.checks_nip.has_value(), one.nip) << one.kind;
        // The blank changes the purpose from 1 to 2 only for VAT of 2017; in the other cases it
        // stays 1.
        EXPECT_EQ(report.purpose, one.nip ? 2 : 1) << one.kind;
    }
}

TEST_F(JpkDialogs, DemandACurrencyAndKeepTheOldOneOnEsc)
{
    JpkReport report{"WB"};
    // Blanks are refused with a message, which takes the Enter. EUR is then typed, but Esc drops
    // it.
    console.go_to("waluty").type("   ").press({key::ctrl_w, key::enter}).type("EUR").press({key::up, key::esc});
    EXPECT_FALSE(jpk_par(report));
    EXPECT_EQ(report.currency, "PLN");
}

TEST_F(JpkDialogs, GiveAPeriodOfEachKind)
{
    JpkPeriod period{{2023, 3, 10}};
    // Leaving both levels with Esc records no kind; the dates are the week up to the given
    // 10.03.2023.
    console.answer("Kwartal`"_t).press({key::esc, key::esc});
    EXPECT_FALSE(jpk_czasy(period));
    EXPECT_EQ(period.from.text() + period.to.text(), "03.03.202310.03.2023");
    EXPECT_EQ(period.kind, JpkPeriod::Kind::none);

    // The quarter is picked by its first month, so April gives April to June.
    console.answer("Kwartal`"_t).answer("kwiecien`"_t);
    EXPECT_TRUE(jpk_czasy(period));
    EXPECT_EQ(period.from.text() + period.to.text(), "01.04.202430.06.2024");
    EXPECT_EQ(period.kind, JpkPeriod::Kind::quarter);

    console.press({key::enter}).answer("luty");
    EXPECT_TRUE(jpk_czasy(period));
    EXPECT_EQ(period.month, "202402");

    console.answer("Data dokumentu").type("01122023").press({key::enter});
    EXPECT_TRUE(jpk_czasy(period));
    EXPECT_EQ(period.document_date, Date(2023, 12, 1));

    console.answer("Okres").type("02122023").press({key::ctrl_w, key::enter}); // refused: it ends before it begins
    console.go_to("do:").type("31012024").press({key::enter, key::enter});     // refused: two years
    // A period of a single day is accepted.
    console.type("02122023").press({key::enter});
    EXPECT_TRUE(jpk_czasy(period));
    EXPECT_EQ(period.from.text() + period.to.text(), "02.12.202302.12.2023");
    EXPECT_EQ(period.kind, JpkPeriod::Kind::range);
}

TEST_F(JpkDialogs, GuardAMonthThatWasReported)
{
    qenconfig = "FK";
    p_dpoczrok = Date{2024, 4, 1};
    put<table::SumyVat>({{"rok", "2024"}, {"miesiac", "3"}, {"jpk", "2"}});
    // April has no record in SumyVat, so no question is asked and no answer is queued.
    EXPECT_TRUE(jpk_vamozna(2024, 4));

    console.look([&] { EXPECT_TRUE(console.shows("JPK za miesia`c Marzec 2024 zostal` jux` wykonany!"_t)); }).answer("Nie");
    EXPECT_FALSE(jpk_vamozna(2024, 3));
    console.answer("Tak");
    EXPECT_TRUE(jpk_vamozna(2024, 3));
    // Once confirmed, the month is not asked about again; a question here would find no answer in
    // the script.
    EXPECT_TRUE(jpk_vamozna(2024, 3));
}

}
