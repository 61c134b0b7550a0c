/*
 * Checks whether a month may still be changed for VAT and which rate a field accepts. Status 2 is
 * a closed month, which is refused; status 1 is a computed one, which may be opened again and then
 * loses both its marks. The rate tests pass a field and a letter by reference and look at what
 * comes back in them.
 */
#include "tax/law/vat_checks.h"

#include "suite/program.h"
#include "tables/stan_mag.h"
#include "tables/sumy_vat.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct VatChecks : testing::Test, Installation {
    void add_month(int month, int status)
    {
        Transaction change;
        ASSERT_TRUE(change.append(totals));
        totals.przeds = p_przds();
        totals.rok = 2024;
        totals.miesiac = month;
        totals.status = status;
        totals.stat_pods = 1;
        ASSERT_TRUE(change.commit());
    }
    std::pair<int, int> state(int month)
    {
        totals.by_month.seek(p_przds, 2024, month);
        return {totals.status(), totals.stat_pods()};
    }

    // Stays on the record last appended or sought, and the test that closes a month during the
    // question locks it through this.
    table::SumyVat totals;
};

TEST_F(VatChecks, AClosedMonthIsRefused)
{
    add_month(5, 2);
    console.press({key::enter});
    EXPECT_FALSE(czy_mozna(2024, 5, false));
    console.press({key::enter});
    EXPECT_FALSE(czy_mozna(2024, 5, true));
    EXPECT_EQ(console.messages(), (Lines{"Maj 2024 zostal` jux` zamknie`ty !"_t,
                                         "Maj 2024 jest zamknie`ty. Przepisanie do ewidencji VAT niemox`liwe !"_t}));
    EXPECT_EQ(state(5), std::pair(2, 1));
    EXPECT_TRUE(czy_mozna(2024, 6, false));
}

TEST_F(VatChecks, AComputedMonthIsOpenedAgain)
{
    add_month(1, 1);
    add_month(2, 1);
    add_month(3, 0);
    // Just two answers for four calls: with true as the last argument a computed month is opened
    // without a question, and an open one needs none either. The refusal leaves the marks as they
    // were.
    console.answer("Nie").answer("Tak");
    EXPECT_FALSE(czy_mozna(2024, 1, false));
    EXPECT_EQ(state(1), std::pair(1, 1));
    EXPECT_TRUE(czy_mozna(2024, 1, false));
    EXPECT_TRUE(czy_mozna(2024, 2, true));
    EXPECT_TRUE(czy_mozna(2024, 3, false));
    for (const int month : {1, 2, 3})
        EXPECT_EQ(state(month), std::pair(0, 0)) << month;
}

TEST_F(VatChecks, AMonthClosedDuringTheQuestionStaysClosed)
{
    add_month(1, 1);
    // Runs while the question is on the screen, as another workstation might. The status read
    // before it is then out of date, so a Tak must not reopen the month.
    console.look([&] {
        Transaction change;
        ASSERT_TRUE(change.lock(totals));
        totals.status = 2;
        ASSERT_TRUE(change.commit());
    });
    console.answer("Tak").press({key::enter});
    EXPECT_FALSE(czy_mozna(2024, 1, false));
    EXPECT_EQ(state(1), std::pair(2, 1));
}

TEST_F(VatChecks, ARateIsTypedOrPicked)
{
    std::string field = "8 %   ", letter;
    EXPECT_TRUE(dobry_vat(field, letter));
    EXPECT_EQ(letter, "T");
    field = "      ";
    EXPECT_TRUE(dobry_vat(field, letter, {.may_be_empty = true}));
    EXPECT_EQ(letter, " ");

    auto card = detached(table::StanMag{});
    card.vat_symbol = "O";
    card.vat_symb_2 = "I";
    field = "22 %  "; // no longer in use
    console.press({key::enter, key::enter});
    // The rate no longer in use is replaced by the card's first one, O. The next call, without
    // validation, moves on to the card's second, I, with no key pressed.
    EXPECT_TRUE(dobry_vat(field, letter, {.card = &card}));
    EXPECT_EQ(field + letter, "5 %   O");
    EXPECT_TRUE(dobry_vat(field, letter, {.card = &card, .validates = false, .may_be_empty = true}));
    EXPECT_EQ(field + letter, "4 %   I");

    qenconfig = std::string{program::sales};
    field = "0 % tax free";
    console.press({key::enter, key::esc});
    // A refused choice leaves the letter of the previous call in place.
    EXPECT_FALSE(dobry_vat(field, letter));
    EXPECT_EQ(letter, "I");
    EXPECT_EQ(console.messages().back(), "Stawka ux`ywana wyl`a`cznie w module VAT !"_t);
}

}
