/*
 * Checks that ascan_last gives the position, counted from 1, of the last match, or 0 if there is
 * none.
 */
#include "platform/text/search.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(SearchFromTheEnd, LooksAtTheGivenStretch)
{
    const int list[]{1, 2, 1, 3};
    EXPECT_EQ(ascan_last(list, 1), 3);
    // The start is counted from the end: the third element from there is the 2, and going back
    // from it finds the 1 at position 1.
    EXPECT_EQ(ascan_last(list, 1, 3), 1);
    EXPECT_EQ(ascan_last(list, 1, 1, 1), 0);
    // A start beyond the list does not fail; the search covers the whole list.
    EXPECT_EQ(ascan_last(list, 1, 9, 9), 3);
    EXPECT_EQ(ascan_last(list, [](int value) { return value > 1; }), 4);
}
