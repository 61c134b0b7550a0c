/*
 * Checks that monthly totals are completed where a month is missing and that surplus rows go only
 * when a repair is asked for. `Dod_sum_zakl` fills in the months of one year for an establishment.
 * `Zaklad_s` looks for repeated rows, either counting or also deleting them, in the table that the
 * scripted answer names.
 */
#include "enterprise/monthly_totals.h"

#include "tables/samoch_s.h"
#include "tables/zaklad_s.h"
#include "tests/support/installation.h"

#include <gmock/gmock.h>

namespace dorva {
namespace {

using testing::HasSubstr;

TEST(MonthlyTotals, GetAMissingMonthThoughAnotherIsDoubled)
{
    const Installation installation;
    ASSERT_TRUE(Dod_sum_zakl(2024, "   0", "0"));
    table::ZakladS totals;
    // Turning July into June leaves the number of rows unchanged, so a mere count would not notice
    // the gap.
    ASSERT_TRUE(totals.by_month.seek("   0", "0", 2024, 7) && change_record(totals, [&] { totals.miesiac = 6; }));
    ASSERT_TRUE(Dod_sum_zakl(2024, "   0", "0"));
    EXPECT_TRUE(totals.by_month.seek("   0", "0", 2024, 7));
}

TEST(MonthlyTotals, LoseTheirRepeatedMonthsOnlyInARepair)
{
    Installation installation;
    ScriptedConsole& console = installation.console;
    ASSERT_TRUE(Dod_sum_zakl(2024, "   0", "0"));
    table::ZakladS totals;
    table::SamochS vehicle;
    const std::size_t months = totals.count();
    Transaction change;
    // January twice and December once on top of a full year make three surplus rows.
    for (const int month : {1, 1, 12}) {
        ASSERT_TRUE(change.append(totals));
        totals.przeds = "   0";
        totals.zaklad = "0";
        totals.rok = 2024;
        totals.miesiac = month;
        // Marks the added rows, so that the check at the end can tell them from the original ones.
        totals.status = 1;
    }
    // "WA 1" comes twice, so one of the three rows is surplus.
    for (const char* number : {"WA 1", "WA 2", "WA 1"}) {
        ASSERT_TRUE(change.append(vehicle));
        vehicle.nr_rej = number;
    }
    ASSERT_TRUE(change.commit());

    p_query = 3;
    console.answer("Zaklad_s").press({key::enter});
    // With false the surplus is counted and reported, and the table keeps its three extra rows.
    Zaklad_s(false);
    EXPECT_EQ(console.messages().back(), "Liczba wykrytych pozycji nadmiarowych 3 !");
    EXPECT_EQ(totals.count(), months + 3);

    console.press({key::enter});
    Zaklad_s(true, false);
    EXPECT_THAT(console.messages().back(), HasSubstr("usunie`tych pozycji nadmiarowych 3 ."_t));
    EXPECT_EQ(totals.count(), months);
    EXPECT_TRUE(totals.all().where([&] { return totals.status() == 1; }).empty()); // the first of each month stays

    p_query = 2;
    console.answer("Samoch_s");
    Zaklad_s(true);
    EXPECT_EQ(vehicle.count(), 2u);
}

}
}
