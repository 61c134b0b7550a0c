/*
 * Checks which day each of three rules gives for a tax obligation and how one of them is picked on
 * the screen. The fixture starts from a header dated 10 May, an entry dated 11 May and 7 days in
 * p_dniobow. One test compares rows of days made by days(), the other feeds scripted keys to
 * inputdatao and looks at the date it returns.
 */
#include "suite/tax_obligation.h"

#include "tables/naglowek.h"
#include "tables/vat.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct TaxObligation : testing::Test, Installation {
    TaxObligation()
    {
        header.detach();
        entry.detach();
        header.data_dok = may(10);
        entry.data_wyst = may(11);
        p_dniobow = 7;
    }
    static Date may(int day) { return {2024, 5, day}; }
    // The day of each rule, with "!" when it stands in for a missing one.
    static std::string days(const ObligationDates& dates)
    {
        Lines all;
        for (int rule = 1; rule <= 3; ++rule) {
            // Each rule works on a fresh copy, so a date stored for one rule cannot show up under
            // the next.
            ObligationDates copy = dates;
            const auto [date, remark] = dajDatObow(copy, rule);
            all.push_back(std::to_string(date.day()) + (remark.empty() ? "" : "!"));
        }
        return join(all, " ");
    }

    table::Naglowek header;
    table::Vat entry;
};

TEST_F(TaxObligation, FollowsTheDatesOfTheDocument)
{
    // Rule 2 adds p_dniobow to its date: 10 + 7 = 17 from the document date, later 1 + 7 = 8 from
    // data_wpl.
    EXPECT_EQ(days(obligation_dates(header)), "10 17! 10!");
    // With an entry, rule 2 gives day 0 without a mark until data_wp_sp is set; then 2 + 7 = 9.
    EXPECT_EQ(days(obligation_dates(header, entry)), "11 0 11!");
    header.data_wpl = may(1);
    entry.data_wp_sp = may(2);
    header.data_wst = may(3);
    EXPECT_EQ(days(obligation_dates(header)), "10 8 3");
    EXPECT_EQ(days(obligation_dates(header, entry)), "11 9 3");
    header.data_dost = may(20);
    EXPECT_EQ(days(obligation_dates(header, entry)), "20 20 3");
}

TEST_F(TaxObligation, IsPickedByItsRule)
{
    ObligationDates dates = obligation_dates(header);
    console.press({key::esc});
    EXPECT_FALSE(inputdatao(dates));

    p_obowiaz = 3;
    console.press({key::enter}).look([&] { EXPECT_TRUE(console.shows("Data zaliczki nie jest")); }).press({key::space});
    EXPECT_EQ(inputdatao(dates), may(10));
    // by_rule counts from 0, so rule 3 is at index 2; the accepted date is expected there too.
    EXPECT_EQ(dates.by_rule[2], may(10));

    qen_data = Date{2013, 12, 31};
    dates = obligation_dates(header);
    console.answer("Data sprzedax`y +   7"_t);
    EXPECT_EQ(inputdatao(dates, false), may(17));
    EXPECT_EQ(name_of_obligation_rule(2), "Data sprzedax`y + <dni>"_t);
}

}
}
