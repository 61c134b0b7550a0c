/*
 * Drives the yearly health contribution from the taxpayer's sheet and checks what gets stored and
 * what the summary shows. A test fills in sheets, payments and bookings, queues keys, answers and
 * expected messages on the scripted console, and then opens the sheet, which works through that
 * queue. The script therefore has to be complete before the sheet is opened.
 */
#include "tests/tax/health/health.h"

using namespace dorva;

namespace {

struct Yearly : HealthBooks {
    void on_the_sheet()
    {
        console.press({key::esc});
        par_podatn(taxpayer);
    }
};

TEST_F(Yearly, IsSetAgainstThePaymentsFromMarchToFebruary)
{
    first_quarter(2026);
    paid(2026, 1, 12, 1'000);
    paid(2027, 1, 3, 500);
    console.press({key::shift_f2});
    views_summary();
    on_the_sheet();
    // March to December 2026 bring 10 x 1 000 and January and February 2027 bring 2 x 500,
    // together 11 000. Against the 11 664 due that leaves 664 underpaid.
    EXPECT_EQ(stored(2026, 12).ubez_zdr_r(), round2(11'664));
    EXPECT_TRUE(summary_has("Grudzien 2026 Styczen 2027 500.00\nStyczen 2027 Luty 2027 500.00\n"
                            "Suma wplaconych skladek 11 000.00"));
    EXPECT_TRUE(summary_has("Nadplata: 0.00\nNiedoplata: 664.00"));
}

TEST_F(Yearly, StoresNothingAfterAFailureOrANo)
{
    sheet(2026, 12, [](Row& row) { row.ubez_zdr_r = round2(5); });
    console.press({key::shift_f2});
    is_told("nie figuruje na lis`cie"_t);
    on_the_sheet();

    own(2026);
    p_query = 2;
    console.press({key::shift_f2});
    sees("za rok 2026?").answer("Nie").press({key::f2});
    sees("za wybrany miesia`c?"_t).answer("Nie").look([] { p_query = 1; });
    on_the_sheet();
    EXPECT_EQ(stored(2026, 12).ubez_zdr_r(), round2(5));
}

TEST_F(Yearly, WithoutTheNextYearIsWholeButShowsNoBalance)
{
    first_quarter(2026);
    sheet(2026, 12, [](Row& row) { row.wsp_zdr_1 = round2(100); });
    is_told("miesia`ca styczen` w roku 2027"_t);
    EXPECT_EQ(yearly(2026), "11764.00");
    EXPECT_TRUE(summary_has("nie zostaly wyliczone"));
    EXPECT_FALSE(summary_has("Niedoplata"));
}

TEST_F(Yearly, IsAtLeastTwelveMinimums)
{
    own(2023);
    book({2023, 4, 1}, 100, 900);
    paid(2023, 1, 12, 400);
    paid(2024, 1, 2, 0);
    // 12 x 314.10 is 3 769.20, and ten payments of 400 exceed it by 230.80.
    EXPECT_EQ(yearly(2023), "3769.20");
    EXPECT_TRUE(summary_has("Nadplata: 230.80\nNiedoplata: 0.00"));
}

TEST_F(Yearly, CountsTheStockAndDeductsTheOwnContributionsOfTheLinearTax)
{
    own(2023);
    choose(2023, {.form = TaxForm::linear, .zdr_w_zdr = true});
    choose(2024, {});
    book({2023, 4, 1}, 200'000, 0);
    take_stock({2023, 1, 1}, 3'000);
    take_stock({2023, 12, 31}, 1'000);
    sheet(2022, 11, [](Row& row) { row.wsp_zdr_1 = round2(400); });
    paid(2023, 1, 12, 700);
    // 200 000 less 2 000 of stock used up and 8 000 of contributions (12 x 700 less the 400)
    // leaves 190 000, and 4.9 % of that is 9 310. With 1 000 a month the deduction stops at 10
    // 200.
    EXPECT_EQ(yearly(2023), "9310.00");
    paid(2023, 1, 12, 1'000);
    yearly(2023);
    EXPECT_TRUE(summary_has("Razem: 200 000.00 2 000.00\nOdliczenie skladek zdrowotnych: 10 200.00\nDochod: 187 800.00"));
}

}
