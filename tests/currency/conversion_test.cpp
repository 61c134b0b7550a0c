/*
 * Converts amounts between zloty and foreign currencies at rates stored through the Rates fixture.
 * dobra_wal finds a rate and asks the user when none fits the day exactly, while przelicz_na_zl
 * and przelicz_na_walute apply one to an amount. Replies are queued on the console before the
 * call, and console.finished tells whether the questions came as expected.
 */
#include "currency/conversion.h"
#include "tables/stan_mag.h"
#include "tests/currency/rates.h"

using namespace dorva;

namespace {

const Date monday{2024, 5, 13}, friday{2024, 5, 17};

struct Conversion : Rates {
    RateOfDay euro(Date day, RateFor purpose = RateFor::income_tax) { return {"EUR", day, purpose}; }
};

TEST_F(Conversion, TakesTheRateOfTheDayAndSide)
{
    add("EUR", monday, 4.2);
    add("EUR", monday, 4.5, "PKO");
    add("EUR", friday, 4.4);
    add("HUF", monday, 0.010926);
    const Money amount = Money::from_grosze(100'00);
    // At 4.2, s takes the selling rate 4.3, z the buying rate 4.1 and no letter the middle one.
    // The 4.5 of PKO does not count for income tax.
    EXPECT_EQ(przelicz_na_zl(amount, euro(monday), "s")->amount, round2(430));
    EXPECT_EQ(przelicz_na_zl(amount, euro(monday), "z")->amount, round2(410));
    EXPECT_EQ(przelicz_na_zl(amount, euro(monday))->amount, round2(420));
    EXPECT_EQ(przelicz_na_zl(amount, euro(friday))->rate, 4.4);
    EXPECT_EQ(przelicz_na_walute(amount, euro(monday), "z")->amount, round2(24.39));
    EXPECT_EQ(przelicz_na_zl(amount, {"PLN", monday})->amount, amount);
    // Cut to four decimals, the rate would give 109,000.
    EXPECT_EQ(przelicz_na_zl(round2(10'000'000), {"HUF", monday})->amount, round2(109'260)) << "no decimal is lost";
    EXPECT_FALSE(dobra_wal({"PLZ", monday}));
    add("CHF", monday, 4.2567);
    // 10.01 at 4.2567 is 42.609567, which cut off would give 42.60.
    EXPECT_EQ(przelicz_na_zl(round2(10.01), {"CHF", monday})->amount, round2(42.61)) << "rounded, not cut off";
    EXPECT_EQ(przelicz_na_zl(round2(10.01), euro(monday), "s", 4.2567)->amount, round2(42.61));
    EXPECT_EQ(przelicz_na_walute(round2(10), {"CHF", monday})->amount, round2(2.35));

    EXPECT_EQ(przelicz_na_zl(amount, {"USD", monday}, "s", 3.5)->amount, round2(350)) << "a given rate needs no search";
    console.answer("Tak"); // a better one than 0 is wanted
    EXPECT_EQ(przelicz_na_zl(amount, euro(monday), "s", 0)->amount, round2(430));
}

TEST_F(Conversion, AsksWhetherAnEarlierRateStillHolds)
{
    add("EUR", monday, 4.2);
    add("EUR", friday - 1, 4.5, "PKO"); // does not count for taxes
    std::vector<std::string> accepted;
    console.look([&] { EXPECT_TRUE(console.shows("13.05.2024 ( kurs zakupu: 4.1000, kurs sprzedax`y: 4.3000 )"_t)); })
        .press({key::enter});
    EXPECT_EQ(dobra_wal(euro(friday), &accepted)->middle, 4.2);
    // The first call notes the consent in accepted. Without that list the second would ask again,
    // with no key left to answer it.
    EXPECT_EQ(dobra_wal(euro(friday), &accepted)->middle, 4.2) << "asked only once";
    EXPECT_TRUE(console.finished());
}

TEST_F(Conversion, FindsARateOnlyForTheWantedKindOfStockCard)
{
    add("EUR", monday, 4.2);
    auto card = detached(table::StanMag{});
    card.aktualny = true;
    EXPECT_EQ(dobra_wal(euro(monday), card, true)->middle, 4.2);
    // The card is aktualny, so a search for the other kind ends before Monday's rate is offered
    // for Friday.
    EXPECT_FALSE(dobra_wal(euro(friday), card, false)) << "and nothing is asked";
}

TEST_F(Conversion, LetsTheUserTakeTheDayBefore)
{
    add("EUR", monday, 4.2);
    add("EUR", friday, 4.4);
    RateOfDay rate = euro(friday);
    rate.may_choose_day = true;
    console.press({key::enter});
    EXPECT_EQ(dobra_wal(rate)->middle, 4.4);
    // Right moves from Friday to Thursday, which has no rate of its own, so a second Enter is
    // needed for Monday's.
    console.press({key::right, key::enter, key::enter}); // the last rate before it is still right
    EXPECT_EQ(dobra_wal(rate)->middle, 4.2);
    EXPECT_TRUE(console.finished());
}

TEST_F(Conversion, OffersTheRatesOfSeveralBanks)
{
    add("EUR", monday, 4.2, "PKO");
    add("EUR", monday, 4.4, "Pekao");
    // For this purpose other banks count too, unlike income tax. Down moves to the 4.4 of Pekao.
    console.look([&] { EXPECT_TRUE(console.shows("PKO") && console.shows("Pekao")); }).press({key::down, key::enter});
    EXPECT_EQ(dobra_wal(euro(monday, RateFor::register_))->middle, 4.4);
}

TEST_F(Conversion, AsksForAMissingRateOnTheSpot)
{
    console
        .press({key::enter}) // there is no rate
        .press({key::enter, key::enter})
        .type("4.1")
        .press({key::enter})
        .type("4.3")
        .press({key::enter, key::ctrl_enter, key::enter}); // and yes, store it
    const auto converted = przelicz_na_zl(Money::from_grosze(100'00), euro(monday), "s");
    ASSERT_TRUE(converted);
    EXPECT_EQ(converted->amount, round2(430));
    table::Waluty stored;
    ASSERT_TRUE(stored.by_nbp_and_currency.seek("T", "EUR", monday));
    // The middle rate was not typed but worked out as (4.1 + 4.3) / 2.
    EXPECT_EQ(stored.kurs_sred(), 4.2);
    EXPECT_EQ(stored.id_kurs(), "     1");
    EXPECT_TRUE(console.finished());
}

TEST_F(Conversion, GivesNothingWhenTheUserGivesUp)
{
    p_query = 1;
    console.press({key::enter, key::esc}).press({key::left, key::enter}); // no rate, no entry, nothing is written
    EXPECT_FALSE(przelicz_na_zl(Money::from_grosze(100'00), euro(monday)));
    EXPECT_TRUE(console.finished());
}

TEST_F(Conversion, FindsTheRateThatADocumentNames)
{
    add("EUR", monday, 4.2);
    add("EUR", friday, 4.4);
    // A known number outweighs the day, so Friday still gets Monday's 4.2. An unknown one falls
    // back to the rate of the day, and an empty one gives nothing.
    EXPECT_EQ(wart_kursu(*dajKurs4id("     1", euro(friday)), 3), 4.2);
    EXPECT_EQ(dajKurs4id("   999", euro(friday))->id, "     2");
    EXPECT_FALSE(dajKurs4id("", euro(friday)));
}

}
