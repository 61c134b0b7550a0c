/*
 * Checks the calendar behind Date: an impossible day becomes the empty date instead of an error,
 * and emptiness then passes through text, keys and arithmetic.
 */
#include "platform/text/date.h"

#include <gtest/gtest.h>

#include <climits>

using namespace dorva;

TEST(Date, IsEmptyWhenThereIsNoSuchDay)
{
    EXPECT_FALSE(Date(2024, 2, 29).empty());
    // Month 257 would look like January if it were cut to one byte, so the range has to be checked
    // before the value is narrowed.
    for (const Date none :
         {Date{}, Date{2023, 2, 29}, Date{2024, 13, 1}, Date{2024, 0, 1}, Date{2024, 4, 31}, Date{0, 1, 1}, Date{2024, 257, 1}})
        EXPECT_TRUE(none.empty());
    EXPECT_LT(Date{}, Date(1, 1, 1));
}

TEST(Date, GoesToTextAndBack)
{
    const Date day{2024, 2, 9};
    EXPECT_EQ(day.text(), "09.02.2024");
    EXPECT_EQ(day.key(), "20240209");
    EXPECT_EQ(Date::from_text(day.text()), day);
    EXPECT_EQ(Date::from_key(day.key()), day);

    EXPECT_EQ(Date{}.text(), "  .  .    ");
    EXPECT_EQ(Date{}.key(), "        ");
    // The text must match the pattern in length, separators and digits, and must name a day that
    // exists.
    for (const auto* text :
         {"", "  .  .    ", "9.02.2024", "09-02-2024", "31.04.2024", "0x.02.2024", "09.02.2024 ", "-9.02.2024"})
        EXPECT_TRUE(Date::from_text(text).empty()) << text;
    for (const auto* text : {"", "        ", "20240230", "2024021", "2024 209"})
        EXPECT_TRUE(Date::from_key(text).empty()) << text;
}

TEST(Date, CountsDaysAndMonths)
{
    const Date day{2023, 12, 31};
    // 31 days of January and 29 of February make the 60.
    EXPECT_EQ((day + 60).text(), "29.02.2024");
    EXPECT_EQ(Date(2024, 3, 1) - day, 61);
    EXPECT_EQ((day + 60).month_begin(), Date(2024, 2, 1));
    EXPECT_EQ(Date(2024, 2, 1).month_end(), Date(2024, 2, 29));
    EXPECT_EQ(day.month_end(), day);
    EXPECT_EQ(Date(9999, 12, 1).month_end(), Date(9999, 12, 31));
    EXPECT_EQ(day.same_day(2024, 1), Date(2024, 1, 31));
    // February 2024 has no 31st, and the result is empty, not moved to the 29th.
    EXPECT_TRUE(day.same_day(2024, 2).empty());

    EXPECT_TRUE((Date{} + 5).empty());
    EXPECT_TRUE(Date{}.month_begin().empty());
    EXPECT_TRUE(Date{}.month_end().empty());
    EXPECT_EQ(Date{}.year(), 0);
    // A sum beyond the calendar gives the empty date and must not wrap round.
    EXPECT_TRUE((day + INT_MAX).empty());
}
