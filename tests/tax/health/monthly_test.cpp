/*
 * Checks the monthly health contribution on income, from the books and the sheet to the printed
 * summary, and the stock differences that enter it. Most tests fill the books, queue the answers
 * and ask for a row of the sheet, whose income is that of two months before. The contribution is
 * charged on the income since January less that of the earlier period, at 9% or, for the linear
 * form, 4.9%, with a minimum. The stock tests call the computation directly on takings built in
 * memory.
 */
#include "tax/health/stock.h"
#include "tests/tax/health/health.h"

using namespace dorva;

namespace {

struct Monthly : HealthBooks {};

// Runs every test with kk_zdr_mc off and on. The expected amounts are the same for both, except
// where a test asks GetParam().
struct BothMethods : HealthBooks, testing::WithParamInterface<bool> {
    BothMethods() { kk_zdr_mc = GetParam(); }
};
INSTANTIATE_TEST_SUITE_P(Health, BothMethods, testing::Bool());

TEST_P(BothMethods, FollowTheIncomeOfTwoMonthsBeforeOnTheSheet)
{
    first_quarter(2026);
    // A marker in the rows: February must keep it, as its December income is missing, while the
    // later rows must be overwritten.
    paid(2026, 2, 6, 1'111);
    console.press({key::down, key::f2});
    is_told("Brak danych podatnika w miesia`cu: 12"_t);
    is_told("udzial`o`w dla roku 2025"_t);
    console.press({key::down, key::f2}).answer("Tak");
    sees("Miesia`c rozliczany: luty 2026r."_t).press({key::esc});
    sees("3 438.00");
    // Declining the summary must not keep the amount from being stored.
    for (int month = 4; month <= 6; ++month)
        console.press({key::down, key::f2}).answer("Nie");
    console.press({key::esc});
    par_podatn(taxpayer);
    int month = 1;
    // The incomes of January to March are 38 200, 43 200 and 48 200, of which 9% is charged. April
    // has none, so June gets the minimum.
    for (const double amount : {1'111.0, 3'438.0, 3'888.0, 4'338.0, 432.54})
        EXPECT_EQ(stored(2026, ++month).ubezp_zdr(), round2(amount)) << month;
}

TEST_P(BothMethods, TakeTheLinearRateButNeverLessThanTheMinimum)
{
    first_quarter(2026, TaxForm::linear);
    book({2026, 4, 1}, 7'000, 0);
    int month = 2;
    // 4.9% of April's 7 000 is 343.00, less than the minimum of 432.54.
    for (const char* amount : {"1871.80", "2116.80", "2361.80", "432.54"})
        EXPECT_EQ(monthly({2026, ++month}), amount);
}

TEST_P(BothMethods, UseTheLawOfTheIncomeYearAndTellWhenItIsBorrowed)
{
    for (const int year : {2024, 2027}) {
        own(year);
        choose(year, {});
    }
    book({2024, 11, 5}, 10'000, 0);
    EXPECT_EQ(monthly({2025, 1}), "900.00");
    // The row lies in 2025, but its income month is December 2024, so the minimum of 2024 applies.
    EXPECT_EQ(monthly({2025, 2}), "381.78");
    EXPECT_FALSE(summary_has("Przyjeto"));
    EXPECT_EQ(monthly({2027, 3}), "432.54");
    EXPECT_TRUE(summary_has("limit odliczenia z roku 2026"));
}

TEST_P(BothMethods, CountTheSheetOnceAndEachEnterpriseByItsShare)
{
    own(2026, main_firm, {1, 2});
    change_share(2026, main_firm, 2, 2, {{1, 2}, 15, {1, 4}});
    add_firm("   5");
    own(2026, "   5");
    // The empty share takes the 999 of January out of the sum.
    change_share(2026, "   5", 1, 1, {});
    book({2026, 1, 3}, 999, 0, "   5");
    book({2026, 2, 3}, 5'000, 0, "   5");
    book({2026, 2, 14}, 8'000, 0);
    book({2026, 2, 15}, 4'000, 0);
    sheet(2026, 2, [](Row& row) {
        // The sheet adds half of 10 000 - 4 000 and takes off 1 000. With 5 000 from the second
        // firm, 4 000 from before the 15th and 1 000 from then on, the base is 12 000. Counting
        // the sheet once per enterprise would give 14 000. The 120 is added to the contribution,
        // not to the base.
        row.wsp_p1 = round2(10'000);
        row.wsp_k_p1 = round2(4'000);
        row.wsp_pr1 = 50;
        row.koszt_ind = round2(1'000);
        row.wsp_zdr_2 = round2(120);
    });
    EXPECT_EQ(monthly({2026, 4}), "1200.00");
    EXPECT_TRUE(summary_has("Podstawa wyliczenia skladki: 12 000.00\nSkladka zdrowotna: 1 080.00\n3. Wspolwlasnosc 2: 120.00\n"
                            "Suma skladek zdrowotnych: 1 200.00"));
}

TEST_P(BothMethods, DeductPaidContributionsUpToTheLimit)
{
    own(2023);
    choose(2023, {.form = TaxForm::linear, .zdr_w_zdr = true});
    paid(2023, 1, 4, 4'000);
    int month = 0;
    // Two payments of 4 000 fit under the limit of 10 200. The third is cut to the remaining 2
    // 200, and the fourth deducts nothing.
    for (const char* base : {"96 000.00", "96 000.00", "97 800.00", "100 000.00"}) {
        book({2023, ++month, 1}, 100'000, 0);
        monthly({2023, month + 2});
        EXPECT_TRUE(summary_has(std::string{"Podstawa wyliczenia skladki: "} + base));
    }
}

TEST_P(BothMethods, DeductTheContributionsOf2022FromJune)
{
    own(2022);
    choose(2022, {.form = TaxForm::linear, .zdr_w_zdr = true});
    paid(2022, 1, 12, 1'000);
    book({2022, 5, 1}, 11'000, 0);
    book({2022, 6, 1}, 11'000, 0);
    // May is charged on its full 11 000; from June the 1 000 paid in the month comes off first,
    // which leaves 10 000.
    EXPECT_EQ(monthly({2022, 7}), "539.00");
    EXPECT_EQ(monthly({2022, 8}), "490.00");
}

TEST_P(BothMethods, KeepTheOptionsThatANewYearTakesOver)
{
    const TaxpayerYear choices{.form = TaxForm::linear, .zdr_w_kosz = true, .zdr_w_zdr = true};
    choose(2024, choices);
    own(2025);
    is_told("Brak danych podatnika w miesia`cu: 11"_t);
    // 2025 has no choices of its own yet, so each option of 2024 is asked about, and a Yes carries
    // it over. The accepted set must end up stored.
    sees("sposo`b realizacji podatku"_t).answer("Tak");
    sees("podatku dochodowego, w poprzednim").answer("Tak");
    sees("podstawy skladki zdrowotnej").answer("Tak");
    EXPECT_EQ(monthly({2026, 1}), "314.96");
    EXPECT_EQ(stored_year(owner, 2025), choices);
}

TEST_P(BothMethods, GiveNothingWhenTheUserDeclinesToAddBothBooks)
{
    first_quarter(2026);
    totals(2026, 3, [](table::ZakladS& totals) { totals.fk_przych = round2(1'000); });
    sees("SUMA zapiso`w"_t).answer("Nie");
    EXPECT_FALSE(skl_zdr(taxpayer, {2026, 5}));
    // Agreeing adds the 1 000 to the 48 200 of March: 9% of 49 200 is 4 428.
    console.answer("Tak");
    EXPECT_EQ(monthly({2026, 5}), "4428.00");
}

TEST_P(BothMethods, CountTheStockDifferenceInItsMonth)
{
    first_quarter(2026);
    take_stock({2026, 1, 1}, 10'000);
    take_stock({2026, 2, 28}, 11'000);
    // The stock rises by 1 000, which adds to February's income: 9% of 44 200 is 3 978. One method
    // counts this by itself, the other waits for the taxpayer's choice.
    EXPECT_EQ(monthly({2026, 4}), GetParam() ? "3978.00" : "3888.00");
    choose(2026, {.zdr_rozn_m = true});
    EXPECT_EQ(monthly({2026, 4}), "3978.00");
    EXPECT_TRUE(summary_has("Roznice inwentaryzacyjne: -1 000.00"));
    // March stays at its own income: the rise of February is in both periods and cancels out.
    EXPECT_EQ(monthly({2026, 5}), "4338.00");
}

TEST_F(Monthly, StartsIn2022WithFixedAmounts)
{
    // January 2022 gives a zero amount, which is a result, unlike the empty value of a failed
    // computation.
    EXPECT_EQ(skl_zdr(taxpayer, {2022, 1}), zero_zl);
    EXPECT_EQ(monthly({2022, 2}), "419.92");
    EXPECT_TRUE(summary_has("6 221.04"));
}

TEST_F(Monthly, SummaryShowsBothPeriods)
{
    first_quarter(2026);
    monthly({2026, 4});
    EXPECT_TRUE(summary_has("Skladka zdrowotna\nPodatnik: Jan Nowak\nMiesiac rozliczany: marzec 2026r.\n"
                            "Sposob opodatkowania: wg skali podatkowej\nPrzedsiebiorstwo Przychod Koszt\n"
                            "Zestawienie do obliczenia dochodu narastajaco od poczatku roku\n(styczen - luty 2026)\n"));
    EXPECT_TRUE(summary_has("Razem: 110 000.00 28 600.00\nDochod: 81 400.00\n"
                            "Zestawienie do obliczenia dochodu za poprzednie okresy\n(styczen 2026)\n"));
    const Lines lines = read_lines(process_name() + ".zdr").value();
    // Reads the raw lines, because summary() squeezes the blanks and would hide a shifted column.
    EXPECT_EQ(std::ranges::count(lines, fit("Razem:", 46) + "     50 000.00      11 800.00 "), 1);
}

TEST_F(Monthly, SummaryCanBePrinted)
{
    first_quarter(2026);
    // The checks sit inside the script since the printed text is on the screen only while skl_zdr
    // is running.
    console.answer("Tak").press({key::f6}).answer("Ekran").look([&] {
        EXPECT_TRUE(console.shows("Podatnik: Jan Nowak"));
        EXPECT_FALSE(console.shows("Podsumowanie oblicze"));
    });
    console.press({key::esc, key::esc});
    EXPECT_TRUE(skl_zdr(taxpayer, {2026, 4}));
}

TEST_F(Monthly, TreatsAnEarlierLossAsTheTaxpayerHasChosen)
{
    own(2026);
    add_firm("   5");
    own(2026, "   5");
    book({2026, 1, 5}, 6'000, 0);
    book({2026, 1, 5}, 4'000, 0, "   5");
    book({2026, 2, 5}, 0, 15'000);
    book({2026, 3, 5}, 35'000, 0);
    // Income since January is 10 000, then -5 000, then 30 000. By default the loss counts as nil,
    // and 30 000 is charged; either option takes off the 10 000 of January and charges 20 000.
    for (const auto& [choices, amount] : {std::pair<TaxpayerYear, std::string>{{}, "2700.00"},
                                          {{.zdr_ujdoch = true}, "1800.00"},
                                          {{.tylkoddod = true}, "1800.00"}}) {
        choose(2026, choices);
        EXPECT_EQ(monthly({2026, 5}), amount);
    }
    EXPECT_TRUE(summary_has("1. miesiac styczen\nDochody biezace (narastajaco): 10 000.00 0.00"));
}

TEST_F(Monthly, LimitsTheContributionsOfTheLatestPositivePeriodToo)
{
    own(2026);
    choose(2026, {.form = TaxForm::linear, .zdr_w_zdr = true, .tylkoddod = true});
    paid(2026, 1, 12, 4'900);
    for (int month = 1; month <= 10; ++month)
        book({2026, month, 1}, 100'000, 0);
    for (int month = 6; month <= 12; ++month)
        EXPECT_EQ(monthly({2026, month}), "4900.00") << month;
    // Nine payments of 4 900 come to 44 100, yet the earlier period may deduct just 14 100 as
    // well. Without that limit its income would be too low and October charged too much.
    EXPECT_TRUE(summary_has("Razem: 900 000.00 14 100.00\nDochod: 885 900.00"));
}

TEST_F(Monthly, DeductsTheStockDifferencesOfTheLatestPositivePeriodToo)
{
    own(2026);
    choose(2026, {.tylkoddod = true, .zdr_rozn_m = true});
    for (int month = 1; month <= 4; ++month)
        book({2026, month, 2}, 20'000, 0);
    take_stock({2026, 1, 1}, 15'000);
    take_stock({2026, 3, 31}, 5'000);
    // March earns 20 000 less the fall of 10 000 in stock. April has the same fall in both
    // periods, so its whole 20 000 is charged.
    EXPECT_EQ(monthly({2026, 5}), "900.00");
    EXPECT_EQ(monthly({2026, 6}), "1800.00");

    book({2026, 5, 2}, 0, 90'000);
    take_stock({2026, 5, 31}, 1'000);
    book({2026, 6, 2}, 114'000, 0);
    // Through June the income is 104 000 less falls of 14 000, so 90 000. Less the 70 000 through
    // April, 20 000 is charged.
    EXPECT_EQ(monthly({2026, 8}), "1800.00");
    EXPECT_TRUE(summary_has("Razem: 80 000.00 10 000.00\nDochod: 70 000.00")); // through April, without the fall of May
}

TEST_F(Monthly, FindsTheLatestPositivePeriodByTheIncomeThatWasCharged)
{
    own(2025);
    choose(2025, {.form = TaxForm::linear, .zdr_w_zdr = true, .tylkoddod = true});
    paid(2025, 2, 2, 45'000); // above the limit, and above the income until April
    for (int month = 1; month <= 5; ++month)
        book({2025, month, 1}, 10'000, 0);
    // Deducted in full, the 45 000 would turn the periods until April into losses, and the search
    // would pass them over. With the limit they stay positive, and each month is charged on its
    // own 10 000.
    for (int month = 5; month <= 7; ++month)
        EXPECT_EQ(monthly({2025, month}), "490.00") << month;

    own(2026);
    choose(2026, {.tylkoddod = true, .zdr_rozn_m = true});
    take_stock({2026, 1, 1}, 1'000);
    book({2026, 1, 2}, 20'000, 0);
    book({2026, 2, 2}, 20'000, 50'000); // spent on goods that are still in stock
    take_stock({2026, 2, 28}, 51'000);
    book({2026, 3, 2}, 20'000, 0);
    // The books alone show a loss of 10 000 through February; the rise of 50 000 in stock makes it
    // an income of 40 000. A search by the books alone would skip that month.
    for (int month = 3; month <= 5; ++month)
        EXPECT_EQ(monthly({2026, month}), "1800.00") << month;

    book({2026, 4, 2}, 0, 9'000);
    // 60 000 - 9 000 - 51 000 = 0, and an income of zero is not a positive period, so the search
    // goes back to March.
    take_stock({2026, 4, 30}, 0); // this fall takes the rest of the income
    book({2026, 5, 2}, 80'000, 0);
    EXPECT_EQ(monthly({2026, 7}), "1800.00"); // 80 000, less the 60 000 of March
}

TEST_F(Monthly, RoundsARunOfOneShareOnce)
{
    own(2026, main_firm, {1, 3});
    choose(2026, {});
    for (int month = 1; month <= 3; ++month)
        book({2026, month, 1}, 100.01, 0);
    monthly({2026, 5});
    // A third of the sum 300.03 is 100.01. Rounding each month to 33.34 first would give 100.02.
    EXPECT_TRUE(summary_has("Razem: 100.01 0.00"));
}

struct Stock : HealthBooks {
    static OwnedStock halved(int year, std::vector<StockTaking> takings)
    {
        OwnedStock stock{"   1", year, {"   0"}, {{"", "", std::move(takings)}}};
        // Half for all twelve months; index 0 is January, so tests reach September as shares[8].
        stock.ownership.shares.fill({{1, 2}});
        return stock;
    }
};

TEST_F(Stock, Until2022CountsFallsByTheShareOfTheLastMonth)
{
    OwnedStock stock = halved(2022, {{{2022, 1, 1}, round2(1'000)},
                                     {{2022, 3, 5}, round2(100)},
                                     {{2022, 3, 31}, round2(700)},
                                     {{2022, 6, 30}, round2(1'200)},
                                     {{2022, 9, 30}, round2(900)}});
    EXPECT_EQ(health_stock_difference(stock, 12), round2(150));
    EXPECT_EQ(zdr_rozlicz_remanent(stock, 3, true), zero_zl);
    // The share changes on the 11th, and the 300 behind the 150 above is split by days: 10 of 30
    // at half give 50, 20 of 30 at the whole give 200.
    stock.ownership.shares[8] = {{1, 2}, 11, {1, 1}};
    EXPECT_EQ(health_stock_difference(stock, 9), round2(50 + 200));
    // A gap in the shares stops the computation with a message that names the day, instead of
    // counting the part as nothing.
    stock.ownership.shares[8].second = {};
    is_told("miesia`c 9 dzien` 11."_t);
    EXPECT_FALSE(health_stock_difference(stock, 9));
}

TEST_F(Stock, From2023CountsEveryChangeUpToTheLastDay)
{
    OwnedStock stock = halved(2023, {{{2023, 1, 1}, round2(10'000)},
                                     {{2023, 6, 30}, round2(7'000)},
                                     {{2023, 12, 14}, round2(8'000)},
                                     {{2023, 12, 31}, round2(12'000)}});
    EXPECT_EQ(health_stock_difference(stock, 5), zero_zl);
    EXPECT_EQ(health_stock_difference(stock, 6), round2(1'500));
    // A fall is positive and a rise negative, and they offset each other: half of 10 000 - 12 000
    // is -1 000.
    EXPECT_EQ(health_stock_difference(stock, 12), round2(-1'000));
    stock.ownership.shares[11] = {{1, 2}, 15, {1, 1}};
    // The June fall keeps its half, 1 500. Both rises of December count in full, even that of the
    // 14th, the day before the share changes.
    EXPECT_EQ(health_stock_difference(stock, 12), round2(1'500 - 1'000 - 4'000));
    // A missing share in January is enough to refuse the result for December.
    stock.ownership.shares[0] = {};
    is_told("rok 2023 miesia`c 1."_t);
    EXPECT_FALSE(health_stock_difference(stock, 12));
}

}
