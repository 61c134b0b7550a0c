/*
 * Stores values of different types under a document reference and a number, reads them back, and
 * looks at the stored record itself to check its form.
 */
#include "records/additional_data.h"

#include "tables/dod_dane.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct AdditionalData : testing::Test, Installation {};

TEST_F(AdditionalData, ComeBackAsTheyWereOrAreRefused)
{
    // All are written to the same place, and each must come back with its type and its trailing
    // blanks. 254 characters is the longest text accepted.
    for (const AdditionalValue& value :
         std::initializer_list<AdditionalValue>{"ab ", "", "T", true, false, 0.1 + 0.2, 1e15, std::string(254, 'x'), -12.75}) {
        ASSERT_TRUE(SetDodDane("     1", 0, value));
        EXPECT_EQ(GetDodDane("     1", 0), value);
    }
    // One step beyond the limits: a text of 255, a value that is no number, a number of five
    // digits, a reference of seven characters.
    EXPECT_FALSE(SetDodDane("     1", 0, std::string(255, 'x')) || SetDodDane("     1", 0, std::nan("")) ||
                 SetDodDane("     1", 10'000, true) || SetDodDane("     12", 0, true));
    table::DodDane stored;
    // A new value replaces the old one, so a single record is left, with the last value, -12.75,
    // and its two decimal places.
    ASSERT_TRUE(stored.count() == 1 && stored.by_reference.seek("0", "     1", "   0"));
    EXPECT_EQ(stored.typ() + rtrim(stored.wartosc()), "N       -12.75");
    EXPECT_EQ(stored.ulamek(), 2);
}

TEST_F(AdditionalData, BelongToOneDocumentOfOneEstablishment)
{
    // Ends with establishment "0", to which the calls below apply.
    for (const char* symbol : {"1", "0"}) {
        p_zkld = symbol;
        ASSERT_TRUE(SetDodDane("     1", 12, 12.0) && SetDodDane("     1", 7, 7.0) && SetDodDane("     2", 7, true));
    }
    // Without a number the lowest one answers: 7, although 12 was written first.
    EXPECT_EQ(GetDodDane("     1", {}), AdditionalValue{7.0});
    // Deleting what is no longer there succeeds too.
    EXPECT_TRUE(delDodDane("     1", 7) && delDodDane("     1", 7));
    EXPECT_EQ(GetDodDane("     1", {}), AdditionalValue{12.0});
    EXPECT_TRUE(delAllDane("     1"));
    EXPECT_FALSE(GetDodDane("     1", {}));
    // Six were stored and two deleted: three remain in "1" and one in "0".
    EXPECT_EQ(table::DodDane{}.count(), 4u);
}

}
}
