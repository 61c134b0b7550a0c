/*
 * Fixes the place of every quantity that quantities_of derives from the amounts of a document.
 * Each test fills the amounts with telling numbers, turns the resulting list into one row of text
 * and compares it whole, so that an inserted, dropped or swapped quantity shows at once. A new
 * quantity can only go to the end of its list, or the stored schemas would post other amounts.
 */
#include "accounting/posting/quantities.h"

#include "platform/text/number.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

// Schemas store these numbers. Every amount differs, so a quantity that moves shows in the row of values.
std::string values(const Quantities& quantities)
{
    std::string row;
    for (const Quantity& each : quantities)
        row += (row.empty() ? "" : " ") + str(each.value);
    return row;
}

Money zl(double amount)
{
    return round2(amount);
}

AmountsByRate rates() // "A" has 11 net, 12 VAT, 13 gross; "B" 21, 22, 23 ...
{
    AmountsByRate all;
    for (char letter = 'A'; letter <= 'T'; ++letter) {
        // The tens tell the letter and the last digit the kind: S is the 19th letter, so its base
        // is 190 and its net, VAT and gross are 191, 192 and 193.
        const int base = 10 * (letter - 'A' + 1);
        all[letter] = {zl(base + 1), zl(base + 2), zl(base + 3)};
    }
    return all;
}

// The order differs between groups and has to stay so: a rate gives gross, net, VAT (33 31 32 for
// C), the pair of 1000 and 1 gives net, VAT, gross, and the last pair begins with its gross, 6006.
// A zero keeps its place in the row as well.
TEST(Quantities, OfASaleKeepTheirNumbers)
{
    SaleAmounts sale{zl(1),
                     zl(2),
                     zl(3),
                     rates(),
                     true,
                     zl(4),
                     zl(5),
                     zl(6),
                     {zl(1000), zl(1)},
                     {zl(2000), zl(2)},
                     {zl(3000), zl(3)},
                     {zl(4000), zl(4)},
                     {zl(5000), zl(5)},
                     {zl(6000), zl(6)}};
    EXPECT_EQ(
        values(quantities_of(sale)),
        "1 2 3 33 31 32 43 41 42 13 51 21 101 0 4 5 83 81 82 1000 1 1001 2000 2 2002 93 91 92 111 121 133 131 132 6 "
        "3000 3 3003 4000 4 4004 5000 5 5005 143 141 142 153 151 152 161 171 183 181 182 193 191 192 203 201 202 6006 6000 6");
    // Index 12 is quantity 13, as schemas count from 1. It holds the net amount of rate J, 101,
    // for an export and zero otherwise.
    sale.czy_export = false;
    EXPECT_EQ(quantities_of(sale)[12].value, zero_zl);
}

// The pairs double from one to the next, so a sum betrays its parts: 12012 is 4004 + 8008, and the
// VAT of 63 is 1 + 2 + 4 + 8 + 16 + 32. The last four quantities are halves of VAT: 31.5 of the
// total 63, then 96, 101 and 76 for the rates S, T and O.
TEST(Quantities, OfAPurchaseKeepTheirNumbers)
{
    const PurchaseAmounts purchase{{zl(1000), zl(1)},
                                   {zl(2000), zl(2)},
                                   {zl(4000), zl(4)},
                                   {zl(8000), zl(8)},
                                   {zl(16000), zl(16)},
                                   {zl(32000), zl(32)},
                                   zl(64000),
                                   rates(),
                                   zl(301),
                                   zl(302),
                                   zl(303),
                                   zl(304),
                                   zl(305),
                                   zl(306),
                                   zl(307),
                                   zl(308),
                                   zl(309),
                                   zl(310),
                                   zl(311),
                                   zl(312),
                                   zl(313)};
    EXPECT_EQ(values(quantities_of(purchase)),
              "127063 127000 63 1001 1000 1 2002 2000 2 12012 12000 12 4004 4000 4 8008 8000 8 16000 33 31 32 43 41 42 51 21 0 "
              "301 302 303 304 305 306 307 308 309 310 311 312 83 81 82 93 91 92 111 133 131 132 313 143 141 142 153 151 152 161 "
              "183 181 182 193 191 192 203 201 202 31.5 96 101 76");
}

// The derived quantities are differences: 100 - 1 = 99 and 200 - 2 = 198 for depreciation, 200 - 2
// = 198 and 300 - 3 = 297 for settlements.
TEST(Quantities, OfTheOtherDocumentsKeepTheirNumbers)
{
    EXPECT_EQ(values(quantities_of(StockAmounts{zl(1), zl(2), zl(3), zl(4)})), "1 2 3 4");
    EXPECT_EQ(values(quantities_of(DepreciationAmounts{zl(100), zl(200), zl(1), zl(2)})), "100 200 1 99 2 198");
    EXPECT_EQ(values(quantities_of(SettlementAmounts{zl(100), zl(200), zl(300), zl(1), zl(2), zl(3)})),
              "100 200 300 1 2 3 198 297");
}

}
