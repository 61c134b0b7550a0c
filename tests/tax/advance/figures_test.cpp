/*
 * Checks the arithmetic of the advances without dialogues. Some tests book entries and ask for the
 * declared figures; others build a year in memory, fill its sheet by hand and pass it straight to
 * the function for the scale or the linear tax. An advance is the tax to date less what the
 * earlier periods of the year made due, so the order of the periods matters. A randomised test
 * holds this rule over many years and forms, and the remaining ones pin down single reliefs,
 * limits and corrections at their borders.
 */
#include "suite/settings/ledger_settings.h"
#include "tests/support/tax_books.h"

#include <random>

using namespace dorva;

namespace {

struct Advance : TaxBooks {
    // A year in memory, whose sheet and books a test fills by hand.
    static YearToDate to_date(AdvancePeriod period, double income, TaxpayerYear choices = {})
    {
        // The year starts without enterprises. The income is added after through(), as the revenue
        // of one enterprise, so no share is applied to it.
        TaxYear year{owner, period.year, {}};
        year.choices = choices;
        YearToDate made = year.through(period);
        made.enterprises.push_back({.revenue = round2(income)});
        return made;
    }
    static std::string advances(int year)
    {
        return str(declared({year, 1}).figures.to_pay) + " " + str(declared({year, 2}).figures.to_pay) + " " +
               str(declared({year, 3}).figures.to_pay);
    }
    // Shortens the warnings to the first six characters of their first lines, which is enough to
    // tell which came and in what order.
    static std::string warned(const Figures& figures)
    {
        Lines beginnings;
        for (const Lines& warning : figures.warnings)
            beginnings.push_back(first(warning[0], 6));
        return join(beginnings, "|");
    }
};

TEST_F(Advance, OfAFirstQuarterUnderEachForm)
{
    first_quarter(2026);
    // The three sum to 13 872, the tax on the quarter's 129 600. January has a base of 38 200: 12
    // % less 3 600 is 984.
    EXPECT_EQ(advances(2026), "984 5184 7704");
    EXPECT_EQ(declared({2026, 3}).figures.base, round2(129'600));
    EXPECT_EQ(declared(AdvancePeriod::of_quarter(2026, 1)).figures.to_pay, round2(13'872));
    // Without new income the tax to date stays at the 13 872 already due.
    EXPECT_EQ(declared(AdvancePeriod::of_quarter(2026, 2)).figures.to_pay, zero_zl);
    ASSERT_TRUE(_ustaw_pod(owner, 2026, {TaxForm::linear}));
    // 19 % of each month's own 38 200, 43 200 and 48 200, in all 24 624.
    EXPECT_EQ(advances(2026), "7258 8208 9158");
}

TEST_F(Advance, OfAllPeriodsAddUpToTheHighestTaxToDate)
{
    // The fixed seed repeats the same cases in each run. The remainder is taken instead of a
    // standard distribution because the results of those may differ between libraries.
    std::mt19937 random{29};
    const auto up_to = [&](int most) { return static_cast<int>(random() % static_cast<unsigned>(most + 1)); };
    // Two times in three the amount is zero, so that many combinations of filled and empty columns
    // come up.
    const auto sometimes = [&](int zloty) { return up_to(2) == 0 ? Money::from_grosze(up_to(zloty * 100)) : zero_zl; };

    for (int number = 2006; number <= 2026; ++number) {
        SCOPED_TRACE(number);
        ASSERT_TRUE(change_all_months(owner, number, [&](Row& row) {
            for (auto column : {&Row::zus, &Row::ubezp_zdr, &Row::darowizna, &Row::darow_10, &Row::koszt_ind, &Row::rehab,
                                &Row::inne_w, &Row::bud_wla_ro, &Row::r1998_34})
                row.*column = sometimes(3'000);
            for (auto column : {&Row::najem, &Row::k_najem, &Row::wsp_p1, &Row::wsp_k_p1, &Row::wsp_p2, &Row::wsp_k_p2,
                                &Row::straty, &Row::straty1, &Row::doch_zwoln, &Row::kor_nzap, &Row::kor_zap})
                row.*column = sometimes(40'000);
            row.najem_ud = 100;
            row.wsp_pr1 = 100;
            row.wsp_pr2 = 50;
            row.ulgi = sometimes(300);
            row.c1997_85 = sometimes(500);
        }));
        for (const TaxForm form : {TaxForm::scale, TaxForm::linear, TaxForm::quarterly, TaxForm::quarterly_linear}) {
            OwnedEnterprise firm{};
            for (int month = 1; month <= 12; ++month) {
                // The share is either the whole or one half, chosen anew for each month.
                firm.ownership.shares.at(month - 1) = {{1, 1 + up_to(1)}};
                firm.sums.first[month].handel = Money::from_grosze(up_to(6'000'000));
                firm.sums.first[month].zakup = sometimes(60'000);
                firm.sums.first[month].badan_odl = sometimes(1'000);
                firm.sums.health[month] = sometimes(5'000);
                firm.sums.social[month] = sometimes(2'000);
            }
            TaxYear year{owner, number, {firm}};
            year.choices = {.form = form, .odl_kw_wol = up_to(1) == 1, .ulga_kl_sr = true, .zdr_w_kosz = up_to(1) == 1};
            year.order = static_cast<DeductionOrder>(up_to(1));

            Money paid, waived, highest;
            const bool quarterly = is_quarterly(form);
            // Quarterly forms are declared in months 3, 6, 9 and 12. The periods have to run in
            // order, since each is measured against the sums of those before it.
            for (int month = quarterly ? 3 : 1; month <= 12; month += quarterly ? 3 : 1) {
                const Figures figures = declare(year, {number, month, quarterly}).figures;
                paid += figures.to_pay;
                // What a period reports as limitation used earlier must be the total of what the
                // previous ones used.
                ASSERT_EQ(figures.limitation_before, waived);
                waived += figures.limitation_now;
                // An advance is never negative. If the tax to date goes 100, 80, 130, the amounts
                // due are 100, 0 and 30: a fall gives nothing back, and a later rise counts from
                // the highest level so far. Tax waived by a limitation counts like tax paid.
                highest = std::max(highest, round2(round_to(figures.after_reliefs, 0)));
                ASSERT_EQ((paid + waived).grosze(), highest.grosze()) << wysw_podat(form) << " month " << month;
            }
        }
    }
}

TEST_F(Advance, OnTheScaleCutsDeductionsInTheChosenOrder)
{
    YearToDate year = to_date({2024, 5}, 2'500);
    year.sheet.doch_zwoln = round2(500);
    year.sheet.zus = round2(1'900);
    year.sheet.straty = round2(300);
    year.sheet.straty1 = round2(50);
    // The default order takes the losses first: 2 500 - 500 - 300 leaves 1 700, and the
    // contributions of 1 900 are cut to that.
    const Figures losses_first = figures_on_the_scale(year, {});
    EXPECT_EQ(losses_first.losses, round2(300));
    EXPECT_EQ(losses_first.after_losses, round2(1'700));
    EXPECT_EQ(losses_first.social, round2(1'700));
    EXPECT_EQ(warned(losses_first), "Straty");

    year.order = DeductionOrder::contributions_first;
    // Now the contributions take 1 900 of the 2 000, and 100 are left for the losses of 300.
    const Figures contributions_first = figures_on_the_scale(year, {});
    EXPECT_EQ(contributions_first.social, round2(1'900));
    EXPECT_EQ(contributions_first.losses, round2(100));
    EXPECT_EQ(warned(contributions_first), "Straty|Suma s");

    year.sheet.zus = round2(3'000);
    year.sheet.straty = round2(9'000);
    EXPECT_EQ(warned(figures_on_the_scale(year, {})), "Straty|Straty|Odejmo|Suma s");
}

TEST_F(Advance, LinearCutsDeductionsInTheChosenOrder)
{
    constexpr auto social_first = DeductionOrder::contributions_first, losses_first = DeductionOrder::losses_first;
    const struct {
        DeductionOrder order;
        double income, social, losses;
        // In the second case contributions of 300 leave 700 of 1000 for losses of 900. Without
        // income the losses-first order shows its 800 uncut, though nothing is left to deduct them
        // from.
        std::string shown; // losses, social, what is left, warnings
    } cases[]{
        {social_first, 1000, 1000, 500, "0 1000 0 Wartos`"_t}, {social_first, 1000, 300, 900, "700 300 0 "},
        {social_first, 200, 300, 0, "0 200 0 Wartos`"_t},      {social_first, 0, 300, 0, "0 0 0 Wartos`"_t},
        {losses_first, 1000, 400, 1500, "1000 0 0 Straty"},    {losses_first, 0, 400, 800, "800 0 0 "},
        {losses_first, 1000, 400, 700, "700 300 0 Skl`adk"_t}, {losses_first, 1000, 400, 100, "100 400 500 "},
    };
    for (const auto& [order, income, social, losses, shown] : cases) {
        YearToDate year = to_date({2015, 5}, income, {TaxForm::linear});
        year.order = order;
        year.sheet.zus = round2(social);
        year.sheet.straty = round2(losses);
        const Figures f = linear_figures(year, {});
        // The blank before the warnings is there even when there are none, hence the expected
        // texts that end in a space.
        EXPECT_EQ(str(f.losses) + " " + str(f.social) + " " + str(f.after_deductions) + " " + warned(f), shown);
    }
}

TEST_F(Advance, IsCorrectedForUnpaidInvoicesFrom2020)
{
    const auto base = [](int number, double rental_loss, double raised, double lowered) {
        YearToDate year = to_date({number, 5}, 20'000);
        year.sheet.k_najem = round2(rental_loss);
        year.sheet.kor_nzap = round2(raised);
        year.sheet.kor_zap = round2(lowered);
        return static_cast<double>(figures_on_the_scale(year, {}).base);
    };
    EXPECT_EQ(base(2020, 5'000, 3'000, 0), 20'000);
    // A loss from rental is set against the raise first: 3 000 - 1 000 adds 2 000 to the base. The
    // loss of 5 000 above swallows the raise whole and lowers nothing further.
    EXPECT_EQ(base(2020, 1'000, 3'000, 0), 22'000);
    EXPECT_EQ(base(2020, 0, 0, 5'000), 15'000);
    // The base stops at zero when the reduction is greater than the income.
    EXPECT_EQ(base(2020, 0, 0, 25'000), 0);
    EXPECT_EQ(base(2019, 0, 3'000, 0), 20'000);
}

TEST_F(Advance, LimitsDonations)
{
    // The second kind alone reaches 10 % of the income in 2011 and 6 % in 2012. Both kinds
    // together stop at 15 %, here 150.
    EXPECT_EQ(suma_darow(round2(200), round2(200), round2(1000), 2011), round2(150));
    EXPECT_EQ(suma_darow(zero_zl, round2(200), round2(1000), 2011), round2(100));
    EXPECT_EQ(suma_darow(zero_zl, round2(200), round2(1000), 2012), round2(60));
    EXPECT_EQ(suma_darow(round2(200), round2(200), round2(1000), 2012), round2(150));
}

TEST_F(Advance, HasTheMiddleClassReliefUntilMay2022)
{
    // Both outer borders belong to the range. The relief climbs up to 102 588 and falls from the
    // next grosz on, by another formula that begins near the same height.
    for (const auto& [income, relief] : {std::pair{68'411.99, 0.0},
                                         {68'412, 23.07},
                                         {102'588, 13'452.23},
                                         {102'588.01, 13'463.42},
                                         {133'692, 15.52},
                                         {133'692.01, 0}})
        EXPECT_EQ(middle_class_relief(round2(income), round2(income)), round2(relief)) << income;

    YearToDate may = to_date({2022, 5}, 99'000, {.ulga_kl_sr = true});
    // The booked contributions are added back to measure the relief, which is thus that of 100
    // 000. It is then taken from 99 000, and 86 564.71 is rounded to whole zloty.
    may.booked_social = round2(1'000);
    EXPECT_EQ(figures_on_the_scale(may, {}).base, round2(86'565));                                            // less 12 435.29
    EXPECT_EQ(r2022_Przygotuj(may, {}).advances, round2(9'616));                                              // 17 % less 5 100
    EXPECT_EQ(figures_on_the_scale(to_date({2022, 6}, 99'000, {.ulga_kl_sr = true}), {}).tax, round2(8'280)); // 12 % less 3 600
}

TEST_F(Advance, LinearDeductsHealthContributionsByTheLawOfTheYear)
{
    const struct {
        AdvancePeriod period;
        double of_sheet, of_book, from_tax;
    } cases[]{
        {{2019, 12}, 0, 0, 15'000},      {{2021, 12}, 0, 15'000, 15'000}, {{2022, 5}, 0, 15'000, 0},
        {{2022, 6, true}, 0, 8'700, 0},  {{2023, 1}, 0, 10'200, 0},       {{2024, 1}, 0, 11'600, 0},
        {{2025, 3, true}, 0, 12'900, 0}, {{2030, 1}, 0, 14'100, 0},
    };
    for (const auto& [period, of_sheet, of_book, from_tax] : cases) {
        YearToDate year = to_date(period, 100'000, {.form = TaxForm::linear, .zdr_w_kosz = true});
        // The same 15 000 stands on the sheet and in the book. In 2021 the booked sum is a cost
        // and the entered one comes off the tax. Later the deduction from the tax ends, and from
        // June 2022 the costs are held to a yearly limit that the book alone fills, so nothing is
        // left to the sheet.
        year.sheet.ubezp_zdr = year.booked_health = round2(15'000);
        const Figures figures = linear_figures(year, {});
        EXPECT_EQ(figures.health_from_income, round2(of_sheet)) << period.year;
        EXPECT_EQ(figures.total.costs, round2(of_book)) << period.year;
        EXPECT_EQ(figures.health_from_tax, round2(from_tax)) << period.year;
    }
}

TEST_F(Advance, LinearLeavesToTheSheetWhatTheBookHasLeftOfTheHealthLimit)
{
    // The limit is 14 100: after 10 000 in the book the sheet can add 4 100, and a smaller entry
    // of 900 passes whole.
    for (const auto& [booked, entered, of_sheet] : {std::tuple{0, 15'000, 14'100}, {10'000, 15'000, 4'100}, {10'000, 900, 900}}) {
        YearToDate year = to_date({2026, 12}, 100'000, {.form = TaxForm::linear, .zdr_w_kosz = true});
        year.booked_health = round2(booked);
        year.sheet.ubezp_zdr = round2(entered);
        EXPECT_EQ(linear_figures(year, {}).base, round2(100'000 - booked - of_sheet)) << booked;
    }
}

TEST_F(Advance, UsesUpTheLimitationOfTheTaxOffice)
{
    YearToDate year = to_date({2024, 2}, 10'000, {TaxForm::linear});
    year.sheet.c1997_85 = round2(300);
    year.sheet.c1997_88 = round2(200);
    const AdvancesDue before{round2(1'450), round2(300)};
    // The limitation is 300 + 200, of which 300 were used before. The tax of 1 900 less 1 450
    // leaves 450 due, enough for the remaining 200, so 250 are to be paid.
    EXPECT_EQ(r2022_Przygotuj(year, before).limitation_used, round2(500));
    // Here just 100 are due, so no more than 100 of the remaining 200 can be used.
    EXPECT_EQ(r2022_Przygotuj(year, {round2(1'800), round2(300)}).limitation_used, round2(400));
    EXPECT_EQ(linear_figures(year, before).to_pay, round2(250));
}

TEST_F(Advance, OfEarlierMonthsIsWhatTheirDeclarationsMadeDue)
{
    // Adds up the advances of a whole year, so that income or a loss of an early month which
    // dropped out of later declarations would change the total.
    const auto paid_in = [](int number, TaxForm form, double monthly_income, double booked_health, const auto& fill) {
        EXPECT_TRUE(_ustaw_pod(owner, number, {form}) && change_all_months(owner, number, fill));
        OwnedEnterprise firm{};
        firm.ownership.shares.fill({whole_enterprise});
        for (BookColumns& month : firm.sums.first.values)
            month.handel = round2(monthly_income);
        firm.sums.health.values.fill(round2(booked_health));
        const TaxYear year{owner, number, {firm}};
        Money paid;
        for (int month = 1; month <= 12; ++month)
            paid += declare(year, {number, month}).figures.to_pay;
        return str(paid);
    };
    // Puts an amount into January alone. Losses entered this way exceed that month's income and
    // have to lower the following months too.
    const auto in_january = [](const Row& row, double amount) { return row.miesiac() == 1 ? round2(amount) : zero_zl; };
    const auto co_ownership = [&](Row& row) {
        row.wsp_p1 = round2(20'000);
        row.wsp_pr1 = 100;
        row.straty = in_january(row, 30'000);
    };
    const auto rental = [&](Row& row) {
        row.najem = round2(10'000);
        row.najem_ud = 100;
        row.straty1 = in_january(row, 60'000);
    };
    const auto bad_debt = [&](Row& row) { row.kor_nzap = row.straty = in_january(row, 30'000); };
    // (12 * 20 000 - 30 000) * 19 % = 39 900.
    EXPECT_EQ(paid_in(2026, TaxForm::linear, 0, 0, co_ownership), "39900");
    EXPECT_EQ(paid_in(2025, TaxForm::scale, 0, 0, rental), "3600");
    // The raise and the loss of 30 000 cancel out, leaving 19 % of 60 000.
    EXPECT_EQ(paid_in(2024, TaxForm::linear, 5'000, 0, bad_debt), "11400");
    // The booked health contributions are costs: 120 000 - 4 581.72 gives a base of 115 418, and
    // 19 % of it rounds to 21 929.
    EXPECT_EQ(paid_in(2021, TaxForm::linear, 10'000, 381.81, [](Row&) {}), "21929");
}

TEST_F(Advance, OfNovemberAndOfTheThirdQuarterCanIncludeTheLastOne)
{
    // With this setting November pays its 190 twice while declaring it once. The third quarter
    // doubles the declared sum as well, and September as a plain month is unaffected.
    kkk_xi_xii = true;
    for (const auto& [period, declared, to_pay] :
         {std::tuple{AdvancePeriod{2024, 11}, 190, 380}, {{2024, 9, true}, 380, 380}, {{2024, 9}, 190, 190}}) {
        const Figures figures = linear_figures(to_date(period, 1'000, {TaxForm::linear}), {});
        EXPECT_EQ(figures.declared, round2(declared));
        EXPECT_EQ(figures.to_pay, round2(to_pay));
    }
}

}
