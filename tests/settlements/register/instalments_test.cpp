/*
 * Checks how instalments_of cuts a document into numbered parts with dates of their own, and how
 * pytaj_o_raty asks for their count. The setting rr_rzaok, the unit of rounding, is shared by both
 * sides, so a test sets it before the call.
 */
#include "settlements/register/instalments.h"

#include "suite/settings/settlement_settings.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

using Instalments = Register;

TEST_F(Instalments, ShareValueAndVatWithoutRest)
{
    auto document = entry("Fr ", "7/2024", 1000);
    document.kw_podatku = zl(187);
    // Unit 1 cuts 1000 into whole zlotys, 334 + 333 + 333, and unit 2 into groszes, 333.34 +
    // 333.33 + 333.33. The VAT ignores the unit: 187 gives 62.34 + 62.33 + 62.33 both times. The
    // first part takes the rest, so the sums agree.
    for (const auto& [unit, first_part, other_part] : {std::tuple{1, 334.0, 333.0}, {2, 333.34, 333.33}}) {
        rr_rzaok = unit;
        const auto parts = instalments_of(document, 3);
        ASSERT_EQ(parts.size(), 3u);
        EXPECT_EQ(parts[0].wartosc, zl(first_part));
        EXPECT_EQ(parts[2].wartosc, zl(other_part));
        EXPECT_EQ(parts[0].kw_podatku, zl(62.34));
        EXPECT_EQ(parts[2].kw_podatku, zl(62.33));
        EXPECT_EQ(parts[2].nr_dowodu, "7/2024:03");
    }
    // A single instalment is the document itself, so its number gets no ":01".
    const auto whole = instalments_of(document, 1);
    EXPECT_EQ(whole.at(0).nr_dowodu, document.nr_dowodu);
    EXPECT_EQ(whole.at(0).wartosc, document.wartosc);
}

TEST_F(Instalments, AreDueOnTheSameDayOfEachMonth)
{
    auto document = entry("Fr ", "1", 100);
    const auto due = [&](Date first, std::size_t k) {
        document.data_plat = first;
        return instalments_of(document, 5)[k].data_plat;
    };
    // Months are counted from the first date and not from the previous part: 31 January is cut to
    // 29 February, yet March has its 31st again.
    EXPECT_EQ(due({2024, 1, 31}, 1), Date(2024, 2, 29));
    EXPECT_EQ(due({2024, 1, 31}, 2), Date(2024, 3, 31));
    EXPECT_EQ(due({2024, 11, 15}, 1), Date(2024, 12, 15));
    EXPECT_EQ(due({2024, 11, 15}, 2), Date(2025, 1, 15));
}

TEST_F(Instalments, AreNotSmallerThanTheirUnit)
{
    // Twelve parts of 5 zl would be smaller than the unit, so the question comes back with the
    // limit 5.
    console
        .press({key::enter}) // the twelve that are proposed
        .look([&] { EXPECT_TRUE(console.shows("od  1 do  5 !")); })
        .press({key::enter})
        .type("5")
        .press({key::enter});
    EXPECT_EQ(pytaj_o_raty(zl(5)), 5);
    // Esc gives up the division, which means one part.
    console.press({key::esc});
    EXPECT_EQ(pytaj_o_raty(zl(5000)), 1);
}

}
