/*
 * Checks that numbers run on separately for each przeds and zaklad. The helper appends a record,
 * asks Szukaj_odn for the next number and stores that or a given one.
 */
#include "records/next_number.h"

#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "tables/rozrach.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

TEST(NextNumber, FollowsTheLastOfItsKey)
{
    const Installation installation;
    const auto add = [](std::string_view przeds, std::string_view zaklad, std::string_view number) {
        Transaction change;
        EXPECT_TRUE(change.append(rozrach));
        rozrach.przeds = przeds;
        rozrach.zaklad = zaklad;
        const std::string next = Szukaj_odn(rozrach.by_link, rozrach.rozr_odn, przeds, zaklad);
        rozrach.rozr_odn = number.empty() ? next : number;
        EXPECT_TRUE(change.commit());
        return rozrach.rozr_odn();
    };
    EXPECT_EQ(add("   1", "0", ""), "     1");
    add("   1", "0", "   123");
    add("   1", "1", "   500");
    add("   2", "0", "   600");
    // Follows 123 of its own key; the 500 and 600 belong to others.
    EXPECT_EQ(add("   1", "0", ""), "   124");
    EXPECT_EQ(add("   1", "1", ""), "   501");
    // Leading zeros become blanks. Six places are the limit, so 999999 has no successor and
    // throws.
    EXPECT_EQ(number_after("000099"), "   100");
    EXPECT_THROW(number_after("999999"), TableError);
}

}
}
