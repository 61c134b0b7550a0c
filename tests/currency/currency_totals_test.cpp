/*
 * Checks that totals are kept per currency in the order of first use, with or without a zloty
 * entry at the start.
 */
#include "currency/currency_totals.h"

#include "platform/text/number.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

std::string after_three_amounts(CurrencyTotals<> totals)
{
    totals["USD"] += round2(1);
    totals["EUR"] += round2(20);
    // USD ends at 1 - 4 = -3 and keeps its place before EUR.
    totals["USD"] -= round2(4);
    std::string text;
    for (const auto& [currency, total] : totals)
        text += currency + " " + str(total) + ";";
    return text;
}

TEST(CurrencyTotals, FollowZlotyInTheOrderInWhichTheyWereMet)
{
    EXPECT_EQ(after_three_amounts({}), "PLN 0;USD -3;EUR 20;");
    EXPECT_EQ(after_three_amounts(CurrencyTotals<>::none()), "USD -3;EUR 20;");
}

}
