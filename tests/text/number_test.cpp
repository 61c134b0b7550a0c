/*
 * Checks amounts and numbers from rounding to print. Money counts whole grosze, while products and
 * quotients are doubles that round2 brings back to it, judging a value by its decimal form and not
 * by its binary neighbour. The functions for text, pictures and words then round before they lay
 * out digits, so signs and widths are decided on the rounded value.
 */
#include "platform/text/number.h"

#include "platform/text/text.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace dorva;

// True if either comparison compiles, so its negation below proves that neither > nor == accepts a
// Money beside a double, in either order.
template <class One, class Other>
concept Compared = requires(One one, Other other)
{
    one > other;
}
|| requires(One one, Other other)
{
    one == other;
};
static_assert(Compared<Money, Money> && !Compared<Money, double> && !Compared<double, Money>);

TEST(Rounding, WorksOnTheValueAsWritten)
{
    // Halves go away from zero: 0.125 gives 13 and -1.005 gives -101. As a double, 1.005 lies
    // slightly below the half and still gives 101, while 1.004999 is really less and gives 100.
    const struct {
        double value;
        std::int64_t grosze;
    } cases[]{
        {1.005, 101},
        {-1.005, -101},
        {2.675, 268},
        {0.125, 13},
        {-0.004, 0},
        {1.004999, 100},
        {1.1 * 1.15, 127}, // 1.265, computed as 1.2649999999999999
        {123.45 * 0.1, 1235},
        {0.1 + 0.2, 30},
        {999'999'999.995, 100'000'000'000},
        {999'999'999'999.99, 99'999'999'999'999},
        {999'999'999'999.994, 99'999'999'999'999},
        {-999'999'999'999.995, -100'000'000'000'000},
        {9'999'999'999'999.99, 999'999'999'999'999},
    };
    for (const auto& [value, grosze] : cases)
        EXPECT_EQ(round2(value).grosze(), grosze) << std::to_string(value);
    // Infinity and NaN have no number of grosze, so they throw instead of turning into some
    // amount.
    EXPECT_THROW(round2(std::numeric_limits<double>::infinity()), std::range_error);
    EXPECT_THROW(round2(std::numeric_limits<double>::quiet_NaN()), std::range_error);
}

TEST(Rounding, BringsEveryAmountBackUnchanged)
{
    // Steps grow by about a twentieth, which covers the range up to 20 billion zlotys in few
    // rounds. The + 1 is needed at the start: 1 * 21 / 20 is 1 again in integers, and the loop
    // would not move.
    for (std::int64_t grosze = 1; grosze < 2'000'000'000'000'000; grosze = grosze * 21 / 20 + 1) {
        EXPECT_EQ(round2(Money::from_grosze(grosze)).grosze(), grosze);
        EXPECT_EQ(round2(Money::from_grosze(-grosze)).grosze(), -grosze);
    }
}

TEST(Rounding, OfProductsIsThatOfExactArithmetic)
{
    for (std::int64_t net = 1; net < 100'000'000'000; net = net * 3 / 2 + 1) {
        for (const std::int64_t rate : {3, 5, 7, 8, 12, 22, 23}) {
            const auto tax = round2(Money::from_grosze(net) * static_cast<double>(rate) / 100);
            // The expected tax is computed in integers only; adding 50 before dividing by 100
            // rounds halves up. For 26 grosze at 23 percent that is (598 + 50) / 100 = 6.
            EXPECT_EQ(tax.grosze(), (net * rate + 50) / 100) << net << " at " << rate;
        }
        // The factor is itself the result of a subtraction in doubles, so its error must not reach
        // the grosze either.
        const auto discounted = round2(Money::from_grosze(net) * (1 - 0.15));
        EXPECT_EQ(discounted.grosze(), (net * 85 + 50) / 100) << net;
    }
}

TEST(Rounding, ToOtherPlacesAndUnits)
{
    EXPECT_EQ(round_to(2.5, 0), 3);
    EXPECT_EQ(round_to(-2.5, 0), -3);
    EXPECT_EQ(round_to(0.15, 1), 0.2);
    EXPECT_EQ(round_to(4.12345, 4), 4.1235);
    EXPECT_EQ(round_to(1.0 / 3, 8), 0.33333333);
    // A negative value that rounds to zero must lose its sign, or it would be printed as minus
    // zero.
    EXPECT_FALSE(std::signbit(round_to(-0.001, 2)));

    // The second argument is the unit itself, not a number of places: 1234.25 in units of 0.1 is a
    // half and goes up to 1234.3.
    EXPECT_EQ(round_to_unit(1234.5, 1), 1235);
    EXPECT_EQ(round_to_unit(0.35, 0.1), 0.4);
    EXPECT_EQ(round_to_unit(-0.35, 0.1), -0.4);
    EXPECT_EQ(round_to_unit(1234.25, 0.1), 1234.3);
}

TEST(Amount, SplitsIntoWholePartAndHundredths)
{
    const struct {
        std::int64_t grosze;
        double whole_part;
        int rest;
    } cases[]{{2999, 29, 99}, {-2999, -29, 99}, {-50, 0, 50}, {99'999'999'999'999, 999'999'999'999, 99}};
    for (const auto& [grosze, whole_part, rest] : cases) {
        const auto amount = Money::from_grosze(grosze);
        EXPECT_EQ(whole(amount), whole_part);
        EXPECT_EQ(hundredths(amount), rest);
    }
    EXPECT_EQ(whole(0.29 * 100), 29); // computed as 28.999999999999996
    // The correction for inexact doubles must not turn into rounding: 28.99 stays 28.
    EXPECT_EQ(whole(28.99), 28);
}

TEST(Number, BecomesTextOfItsWidth)
{
    EXPECT_EQ(str(0), "0");
    EXPECT_EQ(str(-1234), "-1234");
    EXPECT_EQ(str(1.50), "1.5");
    EXPECT_EQ(str(0.1 + 0.2), "0.3");
    EXPECT_EQ(str(0.0000001), "0.0000001");
    EXPECT_EQ(str(999'999'999'999.99), "999999999999.99");

    // The second argument is the width and the third the number of places. What does not fit
    // becomes asterisks over the full width, so a column never shows a shortened number.
    EXPECT_EQ(str(7, 4), "   7");
    EXPECT_EQ(str(1.005, 8, 2), "    1.01");
    EXPECT_EQ(str(-0.05, 5, 2), "-0.05");
    EXPECT_EQ(str(-0.001, 5, 2), " 0.00");
    EXPECT_EQ(str(-0.05, 4, 2), "****");
    // The zero before the point gives way when the width is short by one; the 1 of 1.5 may not,
    // hence the asterisks below.
    EXPECT_EQ(str(0.5, 3, 2), ".50");
    EXPECT_EQ(str(1.5, 3, 2), "***");
    EXPECT_EQ(str(12345, 4), "****");
    EXPECT_EQ(str(std::numeric_limits<double>::quiet_NaN(), 4), "****");

    EXPECT_EQ(str_zero(7, 4), "0007");
    // The sign comes before the zeros and counts towards the width.
    EXPECT_EQ(str_zero(-7, 4), "-007");
    EXPECT_EQ(str_zero(1.5, 6, 2), "001.50");
}

TEST(Number, IsReadFromTheBeginningOfAText)
{
    // Leading blanks are skipped and the comma counts as a decimal point. Reading stops at the
    // first character that does not fit, so "1e5" is 1, and a text with no number at its start is
    // 0.
    const struct {
        std::string_view text;
        double value;
    } cases[]{{"  12.50", 12.5},
              {"12,50", 12.5},
              {"-0,07zl", -0.07},
              {"+5", 5},
              {".5", 0.5},
              {"1 234", 1},
              {"1e5", 1},
              {"abc", 0},
              {"", 0},
              {"-", 0},
              {"inf", 0},
              {"- 5", 0},
              {"1.2.3", 1.2},
              {"123456789012.34", 123456789012.34}};
    for (const auto& [text, value] : cases)
        EXPECT_EQ(number_from(text), value) << text;
}

TEST(Picture, OfANumberIsAlwaysAsLongAsItsPlaces)
{
    // The rounded value decides whether the digits fit: 999.995 becomes 1000.00 and is too long
    // for "999.99". Blanks between groups are given up before the number is, as in -999999.50,
    // which fills its ten places only without them.
    const struct {
        double value;
        std::string_view picture, text;
    } cases[]{
        {1234567.891, "999 999 999.99", "  1 234 567.89"},
        {0, "999 999 999.99", "          0.00"},
        {0.005, "999.99", "  0.01"},
        {-0.001, "999.99", "  0.00"},
        {-1234.5, "999 999.99", " -1 234.50"},
        {-234.5, "999 999.99", "   -234.50"}, // the minus takes the place of a group's blank
        {-234.5, "999.99", "******"},
        {1000, "999.99", "******"},
        {999.995, "999.99", "******"},
        {23, "99 %", "23 %"},
        {5, "999/", "  5/"},
        {7, "99.  ", " 7.  "},
        {12, "999 ", " 12 "},
        {1.5, "99 999.9999)", "     1.5000)"},
        {1234.5, "@R 999 999 999 999 999.99", "              1 234.50"},
        {-1234.5, "@R999999999999.99", "       -1234.50"},
        {0, "@R                .  ", "               .  "},
        {999'999'999'999.99, money_picture, "999 999 999 999.99"},
        {1'999'999'999'999.98, money_picture, "  1999999999999.98"}, // the groups give way to a large sum
        {-999'999.5, "999 999.99", "-999999.50"},
        {12'345'678, "999 999.99", "**********"},
        {1e30, "999", "***"},
    };
    for (const auto& [value, picture, text] : cases)
        EXPECT_EQ(transform(value, picture), text) << picture;
}

TEST(Picture, OfAText)
{
    // With @R the other characters of the picture are inserted between those of the value; without
    // it they stand over the value's own, so "12-45" keeps its hyphen and gains a blank. A value
    // too long for its places is cut, and one too short is filled with blanks.
    const struct {
        std::string_view value, picture, text;
    } cases[]{
        {"12345", "@R 99-999", "12-345"},
        {"", "@R 99-999", "  -   "},
        {"1234567", "@R 99-999", "12-345"},
        {"5260001246", "@R 999-999-99-99", "526-000-12-46"},
        {"ab\x86", "!!!", "AB\x8F"},
        {"pl12", "@! AXXXXNNNN", "PL12     "},
        {"abc", "@!", "ABC"},
        {"some text", "@S5", "some text"},
        {"12-45", "99-999", "12-45 "},
    };
    for (const auto& [value, picture, text] : cases)
        EXPECT_EQ(transform(value, picture), text) << picture;
}

TEST(Words, NameAnAmountInPolish)
{
    // The noun depends on the number: one, a few (2 to 4) or many. 12 counts as many although it
    // ends in 2, 22 as a few, and 21 as many although it ends in 1.
    const struct {
        std::int64_t grosze;
        std::string_view words;
    } cases[]{
        {0, "zero złotych zero groszy"},
        {101, "jeden złoty jeden grosz"},
        {202, "dwa złote dwa grosze"},
        {512, "pięć złotych dwanaście groszy"},
        {2122, "dwadzieścia jeden złotych dwadzieścia dwa grosze"},
        {11200, "sto dwanaście złotych zero groszy"},
        {100000, "jeden tysiąc złotych zero groszy"},
        {200300, "dwa tysiące trzy złote zero groszy"},
        {1500000, "piętnaście tysięcy złotych zero groszy"},
        {-2200000001, "minus dwadzieścia dwa miliony złotych jeden grosz"},
        {99999999999999, "dziewięćset dziewięćdziesiąt dziewięć miliardów dziewięćset dziewięćdziesiąt dziewięć milionów "
                         "dziewięćset dziewięćdziesiąt dziewięć tysięcy dziewięćset dziewięćdziesiąt dziewięć złotych "
                         "dziewięćdziesiąt dziewięć groszy"},
    };
    for (const auto& [grosze, words] : cases)
        EXPECT_EQ(to_utf8(in_words(Money::from_grosze(grosze), InWords::zloty)), words);

    // Without InWords::zloty the unit is left out and the grosze become a fraction in two digits,
    // so 5 is written 05/100.
    EXPECT_EQ(in_words(Money::from_grosze(12305)), "sto dwadzies`cia trzy 05/100"_t);
    EXPECT_EQ(in_words(zero_zl), "zero 00/100");
}
