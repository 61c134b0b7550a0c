/*
 * Checks that sums on synthetic accounts agree with the analytic accounts below them. Random
 * additions, edits and deletions are compared after every step with a sum worked out anew, and
 * further tests rebuild chosen months, fill gaps in the monthly records and add up unbooked lines.
 * The last one lets a second station hold a turnover record, so that a change fails halfway and
 * has to leave everything as it was.
 */
#include "accounting/accounts/account_deletion.h"
#include "accounting/accounts/year_status.h"
#include "tables/fk_stat.h"
#include "tests/accounting/chart_of_accounts.h"
#include "tests/support/stations.h"

#include <random>

namespace dorva {
namespace {

using Sums = ChartOfAccounts;

TEST_F(Sums, OfSyntheticAccountsHoldOverRandomChanges)
{
    const Lines numbers{"*", "2*", "20*", "201*", "3*", "2", "20", "201", "2011", "20100000000001", "21", "300"};
    // A fixed seed and plain remainders repeat the same 80 steps on every run, so a reported step
    // can be found again.
    std::mt19937 chance{18};
    const auto type_balances = [&] {
        for (const char* label : {"Bilans otwarcia (Wn)", "Bilans otwarcia (Ma)"})
            console.go_to(label).type(str((static_cast<int>(chance() % 200'000) - 50'000) / 100.0));
        console.press({key::ctrl_w, key::enter});
    };
    for (int step = 0; step < 80; ++step) {
        const std::string& number = numbers[chance() % numbers.size()];
        Account current = account(number);
        if (!current.at_record()) {
            type_account(number);
            is_synthetic(number) ? void(console.press({key::ctrl_w})) : type_balances();
            ASSERT_TRUE(add_account(current, {"2024"}));
        } else if (chance() % 3 == 0) {
            console.answer("Tak");
            delete_account(current);
            ASSERT_FALSE(account(number).at_record());
        } else {
            // Both answers are given in turn, by odd and even step; the sums must hold whichever
            // is chosen.
            is_synthetic(number) ? void(console.press({key::ctrl_w}).answer(step % 2 ? "Tak" : "Nie")) : type_balances();
            ASSERT_TRUE(edit_account(current));
        }

        const Lines chart = all();
        // Twelve monthly records per account: additions must create them, and deletions must leave
        // none behind.
        ASSERT_EQ(table::FkObr{}.count(), 12 * chart.size());
        for (const std::string& synthetic : chart) {
            if (!synthetic.ends_with('*'))
                continue;
            Sides sum;
            // The sum takes analytic accounts that begin with the synthetic number without its
            // star. 2011 thus counts in 201*, 20* and 2*, and also in *, whose beginning is empty.
            for (const std::string& other : chart)
                if (!other.ends_with('*') && other.starts_with(first(synthetic, synthetic.size() - 1)))
                    sum += opening_balance(account(other)).pln;
            ASSERT_EQ(opening_balance(account(synthetic)).pln, sum) << synthetic << " at step " << step;
        }
    }
}

TEST_F(Sums, AreRebuiltForTheMonthsAskedFor)
{
    given("20*");
    for (const char* number : {"201", "2011", "300"}) {
        given(number, {{"wbilans_ma", "7"}});
        for (const int month : {1, 3, 12})
            put<table::FkObr>(
                {{"konto", number}, {"miesiac", month_key(month)}, {"obr_mc_wn", str(month)}, {"wobr_mc_ma", "0.5"}});
    }
    Account synthetic = account("20*");
    // A last month before the first rebuilds no month but still the opening balance: 7 + 7 = 14
    // from 201 and 2011, with 300 outside the pattern.
    ASSERT_TRUE(rebuild_synthetic(synthetic, {.first_month = 2, .last_month = 1}));
    EXPECT_EQ(opening_balance(synthetic).currency, sides(0, 14));
    ASSERT_TRUE(rebuild_synthetic(synthetic, {.first_month = 2, .last_month = 11}));
    // Month 1 has not been rebuilt yet, so only month 3 counts: 3 + 3 = 6.
    EXPECT_EQ(Razem_obr(synthetic, 12, AmountsIn::pln).earlier, sides(6, 0));
    ASSERT_TRUE(rebuild_synthetic(synthetic));
    EXPECT_EQ(Razem_obr(synthetic, 12, AmountsIn::pln).month, sides(24, 0));
    // Two accounts with 0.5 in months 1 and 3 give 2; month 12 is not earlier.
    EXPECT_EQ(Razem_obr(synthetic, 12, AmountsIn::currency).earlier, sides(0, 2));
}

TEST_F(Sums, AndStatusesGetAMissingMonthThoughAnotherIsDoubled)
{
    // With 6 doubled and 7 absent there are already twelve records, so counting them cannot reveal
    // the gap. Filling it makes 13.
    for (const int month : {1, 2, 3, 4, 5, 6, 6, 8, 9, 10, 11, 12}) {
        put<table::FkObr>({{"konto", "201"}, {"rok", "2030"}, {"miesiac", month_key(month)}});
        put<table::FkStat>({{"rok", "2030"}, {"miesiac", month_key(month)}});
    }
    ASSERT_TRUE(Dod_fk_obr("2030", "201"));
    Zrob_statusy("2030");
    EXPECT_EQ(table::FkObr{}.by_account.range(p_przds, books_keeper(), "201", "2030").count(), 13u);
    EXPECT_EQ(table::FkStat{}.by_month.range(p_przds, books_keeper(), "2030").count(), 13u);
}

TEST_F(Sums, OfUnbookedLinesKeepToTheYearOfTheChart)
{
    begin_years_in_april({2026, 6, 1});
    for (const char* number : {"2*", "201", "2011"})
        given(number);
    line("201", {2024, 3, 31}, "w", 1000); // the year before
    line("201", {2024, 4, 1}, "w", 1);
    line("201", {2025, 1, 31}, "m", 2);
    line("201", {2025, 2, 1}, "w", 40);
    line("201", {2025, 2, 28}, "m", -8);
    line("201", {2025, 2, 2}, "w", 1000, "1");
    line("201", {2025, 3, 1}, "w", 1000);
    line("201", {2025, 2, 3}, "w", 300, "0", "1"); // another establishment
    line("2011", {2025, 2, 3}, "m", 16);
    line("300", {2025, 2, 3}, "m", 1000);

    // Month 11 is February 2025, although the working date lies in 2026. Earlier come 1 from the
    // first day of April and 2 from the last of January; the booked line and the one from March
    // stay out.
    EXPECT_EQ(obrnzaks(account("201"), 11, AmountsIn::pln).earlier, sides(1, 2));
    EXPECT_EQ(obrnzaks(account("201"), 11, AmountsIn::pln).month, sides(40, -8));
    EXPECT_EQ(obrnzaks(account("201"), 11, AmountsIn::currency, true).month, sides(8, 0));
    EXPECT_EQ(obrnzaks(account("2*"), 11, AmountsIn::pln).earlier, sides(1, 2));
    // The synthetic account adds 2011 to 201: -8 + 16 = 8 on Ma.
    EXPECT_EQ(obrnzaks(account("2*"), 11, AmountsIn::pln).month, sides(40, 8));
    // With common books lines of other establishments count as well: 40 + 300 = 340.
    p_wsp = "0";
    p_zkld = "2";
    EXPECT_EQ(obrnzaks(account("201"), 11, AmountsIn::pln).month, sides(340, -8));
    EXPECT_EQ(obrnzaks(account("2*"), 11, AmountsIn::pln).month, sides(340, 8));
}

TEST_F(Sums, StayWhenTheTurnoversOfAnAccountCannotBeWritten)
{
    given("2*", {{"bilans_wn", "100"}});
    given("201", {{"bilans_wn", "100"}});
    ASSERT_TRUE(Dod_fk_obr("2024", stored("201")));
    // The transaction must live until hold() returns, for its end would free the lock. The
    // turnovers made above for 201 are the only ones, so the last record is one of them.
    test::HoldingStation other{[](const auto& hold) {
        table::FkObr turnover;
        Transaction change;
        return turnover.all().last() && change.lock(turnover) && hold();
    }};
    const auto give_up_lock = [&] { sees({"FK_OBR"}).press({key::esc}); };

    Account current = account("201");
    console.answer("Tak");
    // Tak repeats the deletion and meets the lock again; only Nie gives it up.
    for (const char* repeat : {"Tak", "Nie"}) {
        give_up_lock();
        sees({"z powodu blokady sieciowej"}).answer(repeat);
    }
    delete_account(current);

    type_account("202").go_to("Bilans otwarcia (Wn)").type("5").press({key::ctrl_w, key::enter});
    give_up_lock();
    sees({"z powodu blokady sieciowej"}).answer("Nie").press({key::esc});
    EXPECT_FALSE(add_account(current, {"2024"}));

    EXPECT_TRUE(other.release());
    EXPECT_EQ(all(), (Lines{"2*", "201"}));
    // Neither 0 from the failed deletion nor 105 from the failed addition may remain.
    EXPECT_EQ(opening_balance(account("2*")).pln, sides(100, 0));
    EXPECT_EQ(table::FkObr{}.count(), 12u);
}

}
}
