/*
 * Checks the shares that taxpayers hold in an enterprise: how a share is worked out and shown, how
 * the list and the form store it, and whether the shares of all owners add up. own() and set()
 * write records directly, past the checks of the form, which is how the tests get sums that do not
 * fit. For the form itself the answers and keys are queued first, then Wlasnosc() or
 * Zmiana_udzialu() plays them, and the stored shares are read back.
 */
#include "tax/taxpayers/ownership.h"

#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/taxpayers/share_check.h"
#include "tax/taxpayers/share_form.h"
#include "tests/tax/taxpayers/taxpayers.h"

namespace dorva {
namespace {

struct Owners : Taxpayers {
    Owners()
    {
        add_two();
        enterprise.by_number.seek(p_przds);
    }

    void own(std::string_view who, int year, Fraction share) { ASSERT_TRUE(dodaj_wlasn(p_przds(), who, year, share)); }
    // Changes one month of a 2024 record, which own() must have added before. It moves the cursor
    // of `record`, so a test cannot rely on where that stood.
    void set(std::string_view who, int month, const Share& share)
    {
        Transaction change;
        ASSERT_TRUE(record.by_enterprise.seek(p_przds, 2024, who) && change.lock(record));
        set_share(record, month, share);
        ASSERT_TRUE(change.commit());
    }
    // at(0) throws when the taxpayer has no record for 2024, so a missing record fails the test.
    static Share share(std::string_view who, int month) { return ownerships_of(who, 2024).at(0).in(month); }
    ScriptedConsole& enter_fraction(int numerator, int denominator)
    {
        return console.answer("Ul`amka"_t).type(str(numerator)).press({key::enter}).type(str(denominator)).press({key::enter});
    }

    table::Przeds enterprise;
    table::Wlasnosc record;
};

TEST(Shares, ChangeOnTheirDayAndAreNothingWithoutADenominator)
{
    // The share before the change, the day of the change and the share from that day on: 1/2 up to
    // the 14th, 25/100 from the 15th.
    const Share april{{1, 2}, 15, {25, 100}};
    EXPECT_EQ(april.on(14), 0.5);
    EXPECT_EQ(april.on(15), 0.25);
    // The second share is left out and so is 0/0, which counts as nothing instead of being
    // divided. In the next line day 0 means no change, and the 1/4 is ignored.
    EXPECT_EQ((Share{{1, 2}, 15}.on(30)), 0);
    EXPECT_EQ((Share{{1, 2}, 0, {1, 4}}.on(30)), 0.5);

    // A share out of 100 and a whole one are shown as a percentage, others as a fraction. The
    // percentage in the last column is that of the first share, rounded to two places.
    const std::tuple<Share, std::string_view, double> shown[]{
        {april, "  1/  2 ,  25.00 % od 15", 50},
        {{{2, 3}, 5, {7, 7}}, "  2/  3 , 100.00 % od 05", 66.67},
        {{{33.33, 100}}, " 33.33 %                ", 33.33},
        {{}, "  0/  0                 ", 0},
    };
    for (const auto& [share, text, percentage] : shown) {
        EXPECT_EQ(Show_udzial(share), text);
        EXPECT_EQ(percentage_of(share), percentage);
    }
}

TEST_F(Owners, AreEnteredUntilTheirSharesAddUp)
{
    console.answer("Tak").press({key::enter}); // the list is empty
    enter_fraction(1, 2).press({key::ins}).type("Adam").press({key::enter});
    // 1/2 + 1/3 is not a whole, so Esc does not leave the list until the second owner has 1/2 too.
    enter_fraction(1, 3).press({key::esc});
    is_told("Suma udzial`o`w wspo`lniko`w za styczen` roku 2024"_t).press({key::enter});
    enter_fraction(1, 2);

    for (int column = 1; column < 7; ++column) // to April
        console.press({key::right});
    // April has 30 days, so 31 is refused and the form asks again.
    console.press({key::f4}).type("31").press({key::enter});
    is_told("wie`ksza nix` 30.04.2024"_t).type("15").press({key::enter});
    sees("Od dnia 15.04.2024 do kon`ca roku."_t);
    // With 3/4 and 1/2 the sum from 15 April is 5/4. The other owner therefore goes down to 25 %
    // from the same day, and the later months take the new share over as their only one.
    enter_fraction(3, 4).press({key::esc});
    is_told("wysta`pil`a w miesia`cu kwiecien`"_t).press({key::up, key::f4}).type("15").press({key::enter});
    console.answer("Procentu").type("25").press({key::enter});
    sees("Kwiecien`   :   1/  2 ,  25.00 % od 15"_t).press({key::esc});
    Wlasnosc(enterprise);

    EXPECT_EQ(share(nowak, 3), (Share{{1, 2}}));
    EXPECT_EQ(share(adamek, 4), (Share{{1, 2}, 15, {3, 4}}));
    EXPECT_EQ(share(nowak, 12), (Share{{25, 100}}));
}

TEST_F(Owners, GetNoShareOfAnEnterpriseThatWasDeletedDuringTheForm)
{
    // look() deletes the enterprise when the list is already open, so saving the share has to
    // notice it.
    console.answer("Tak").press({key::enter}).look([&] { EXPECT_TRUE(erase_record(enterprise)); });
    enter_fraction(1, 1);
    is_told("nie zostal` zapisany"_t).answer("Nie");
    Wlasnosc(enterprise);
    EXPECT_EQ(record.count(), 0u);
}

TEST_F(Owners, MustHoldAllOrNothingInEveryMonthOfEveryYear)
{
    // A year whose shares add up to 0 is accepted, just like one that adds up to 1.
    own(nowak, 2023, {0, 1});
    own(nowak, 2024, {1, 3});
    own(adamek, 2024, {2, 3});
    EXPECT_TRUE(spr_udzialy(p_przds(), record));

    set(nowak, 3, {{1, 3}, 15, {1, 2}});
    set(adamek, 3, {{2, 3}, 15});
    // From 15 March one owner has 1/2 and the other nothing, so the sum breaks in the middle of a
    // month and the message names the day.
    is_told("(od dnia 15.03.2024");
    EXPECT_FALSE(spr_udzialy(p_przds(), record));

    // 99.99 % is not rounded up to a whole. March 2024 is still wrong as well, but the message
    // names the earlier year.
    own(adamek, 2022, {99.99, 100});
    is_told("roku 2022");
    EXPECT_FALSE(spr_udzialy(p_przds(), record));
    EXPECT_TRUE(spr_udzialy("   7", record));
}

TEST_F(Owners, ChangeOneMonthOrAllOfThem)
{
    own(nowak, 2024, {1, 4});
    set(nowak, 5, {{0, 0}, 10, {1, 3}});
    console.answer("Procentu");
    sees("  0.00").press({key::esc});
    EXPECT_FALSE(Zmiana_udzialu(record, {5}));
    // Enter takes over the percentage on offer. The 1/3 is offered as 33.33 %, so it is stored as
    // 33.33/100, while the part of May before the 20th stays 0/0.
    console.answer("Procentu").press({key::enter});
    EXPECT_TRUE(Zmiana_udzialu(record, {5, false, 20}));
    EXPECT_EQ(share(nowak, 5), (Share{{0, 0}, 20, {33.33, 100}}));
    EXPECT_EQ(share(nowak, 6), (Share{{1, 4}}));

    console.answer("Ul`amka"_t).press({key::ctrl_w});
    is_told("Niepoprawnie").press({key::esc}); // no denominator
    EXPECT_FALSE(Zmiana_udzialu(record, {5}));
    enter_fraction(2, 5);
    // A change on day 1 covers the whole month, so it replaces the first share and leaves no day
    // behind.
    EXPECT_TRUE(Zmiana_udzialu(record, {5, false, 1}));
    EXPECT_EQ(share(nowak, 5), (Share{{2, 5}}));
}

TEST_F(Owners, AreNotToldThatAShareWasStoredWhenItWasNot)
{
    own(nowak, 2024, {1, 1});
    ASSERT_TRUE(record.by_taxpayer.seek(nowak));
    console.answer("Ul`amka"_t).look([&] {
        // A second cursor on the same record deletes it while the form is open. The form then has
        // nothing to store into and must return false.
        table::Wlasnosc elsewhere{record};
        Transaction change;
        ASSERT_TRUE(change.lock(elsewhere));
        change.erase(elsewhere);
        ASSERT_TRUE(change.commit());
    });
    console.press({key::ctrl_w});
    is_told("nie zostal` zapisany"_t);
    EXPECT_FALSE(Zmiana_udzialu(record, {}));
}

TEST_F(Owners, HaveOneRecordAYear)
{
    own(nowak, 2024, {1, 1});
    EXPECT_FALSE(dodaj_wlasn(p_przds(), nowak, 2024));
    console.press({key::ins, key::enter});
    is_told("Udzial`y dla roku 2024 jux` istnieja` !"_t);
    // Esc at the share leaves no record behind, which is why only two are counted at the end.
    console.press({key::ins}).type("A").press({key::enter, key::esc}); // gives up at the share
    // Ctrl+Ins takes the owner over into another year. The year on offer already exists, so 2025
    // is typed, and the share is the same there.
    console.press({key::ctrl_ins, key::enter});
    is_told("jux` istnieja`"_t).type("2025").press({key::enter, key::esc});
    Wlasnosc(enterprise);
    EXPECT_EQ(record.count(), 2u);
    EXPECT_EQ(ownerships_of(nowak, 2025).at(0).in(12), Share{whole_enterprise});
}

TEST_F(Owners, AreRemovedForAYearOrForAllYearsOfThisEnterprise)
{
    for (const int year : {2022, 2023, 2024})
        own(nowak, year, {1, 1});
    // A record of another enterprise for the same taxpayer and year: it must outlast both ways of
    // deleting.
    ASSERT_TRUE(dodaj_wlasn("   7", nowak, 2023));
    console.press({key::del}).answer("Tak").look([&] { EXPECT_EQ(record.count(), 3u); });
    // Del removed one year, 4 to 3 records; F8 removes the remaining years of this enterprise
    // together.
    console.press({key::f8}).answer("Tak");
    sees("jest pusty !").answer("Nie");
    Wlasnosc(enterprise);
    EXPECT_EQ(record.count(), 1u);
    EXPECT_EQ(ownerships_of(nowak, 2023).at(0).przeds, "   7");
}

TEST_F(Owners, CanOnlyBeMarkedInAListThatIsNotEditable)
{
    is_told("jest pusty !");
    Wlasnosc(enterprise, false);

    own(nowak, 2024, {1, 2});
    own(adamek, 2024, {1, 3});
    console.press({key::plus, key::down, key::plus});
    is_told("W roku 2024 zaznaczono jux` podatnika!"_t);
    // Plus on the marked owner takes the mark away, which makes room for the other one in that
    // year. Del and F4 do nothing here, as both records are still found below.
    console.press({key::up, key::plus, key::down, key::plus, key::del, key::f4, key::esc});
    Wlasnosc(enterprise, false);
    EXPECT_FALSE(ownerships_of(nowak, 2024).at(0).marked);
    EXPECT_TRUE(ownerships_of(adamek, 2024).at(0).marked);
}

}
}
