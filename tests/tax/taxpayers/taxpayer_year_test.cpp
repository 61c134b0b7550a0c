/*
 * Checks how a taxpayer's form of taxation, options and order of deductions are kept for each year
 * and offered for the next. The setters write a year as twelve monthly rows, and the readers take
 * it back from them, falling back to defaults where a year has none. The pocz functions return
 * what a year already holds, or else ask whether to take over the choices of the year before,
 * without storing the result. Questions are therefore queued only where a year is still unset, and
 * a question too many or too few fails the test.
 */
#include "tax/taxpayers/taxpayer_year.h"

#include "tables/podatn_s.h"
#include "tax/taxpayers/monthly_rows.h"
#include "tax/taxpayers/options_form.h"
#include "tests/support/stations.h"
#include "tests/tax/taxpayers/taxpayers.h"

namespace dorva {
namespace {

struct Years : Taxpayers {
    // Counts the months of a year that hold the given code in czy_liniow. The condition reads
    // through row, the same cursor that the range moves, so a test must not rely on the position
    // of row afterwards.
    std::size_t months_with(int year, int stored_form)
    {
        return row.by_month.range(nowak, year).where([&] { return row.czy_liniow() == stored_form; }).count();
    }
    table::PodatnS row;
};

TEST_F(Years, KeepTheFormInAllTwelveRows)
{
    // The columns are the year, the form set, the code stored, the form read back and whether it
    // counts as linear. In the last case the form is not kept for 2006: code 0 is stored and the
    // scale is read. Each case has its own year, so their rows do not mix.
    const std::tuple<int, TaxForm, int, TaxForm, bool> cases[]{
        {2007, TaxForm::linear, 19, TaxForm::linear, true},
        {2008, TaxForm::simplified, -2, TaxForm::simplified, false},
        {2009, TaxForm::quarterly, -3, TaxForm::quarterly, false},
        {2010, TaxForm::quarterly_linear, -4, TaxForm::quarterly_linear, true},
        {2011, TaxForm::simplified_linear, -5, TaxForm::simplified_linear, true},
        {2006, TaxForm::quarterly_linear, 0, TaxForm::scale, false},
    };
    for (const auto& [year, form, stored, read, linear] : cases) {
        ASSERT_TRUE(_ustaw_pod(nowak, year, {form}));
        EXPECT_EQ(months_with(year, stored), 12u) << year;
        EXPECT_EQ(jaki_podat(nowak, year), read) << year;
        EXPECT_EQ(czy_liniowy(nowak, year), linear) << year;
    }
}

TEST_F(Years, HaveOptionsFrom2022AndTwoOfThemOnlyOnTheScale)
{
    TaxpayerYear all{TaxForm::scale, true, true, true, true, true, true, true, true, true};
    ASSERT_TRUE(_ustaw_pod(nowak, 2021, all) && _ustaw_pod(nowak, 2022, all));
    // For 2021 the options are dropped even though they were passed; from 2022 on the same call
    // keeps them.
    EXPECT_EQ(stored_year(nowak, 2021), TaxpayerYear{});
    EXPECT_EQ(pocz_podat(nowak, 2022), all);

    all.form = TaxForm::simplified;
    ASSERT_TRUE(_ustaw_pod(nowak, 2023, all));
    ScaleOptions options;
    EXPECT_FALSE(czy_liniowy(nowak, 2023, &options));
    // The raw flags still contain odl_kw_wol although the form is simplified. It is stored_year
    // that leaves out odl_kw_wol and ulga_kl_sr away from the scale, as the next check shows.
    EXPECT_TRUE(options.odl_kw_wol && options.pod_bez_kw && options.prac_sen);
    all.odl_kw_wol = all.ulga_kl_sr = false;
    EXPECT_EQ(stored_year(nowak, 2023), all);

    // Options named in the last argument keep their stored value. The empty choices would clear
    // zdr_w_zdr too, but it stays on from the call before, while the others go off.
    ASSERT_TRUE(_ustaw_pod(nowak, 2023, {}, {&TaxpayerYear::zdr_w_zdr}));
    EXPECT_EQ(stored_year(nowak, 2023), (TaxpayerYear{.zdr_w_zdr = true}));
}

TEST_F(Years, OfferTheChoicesOfTheYearBefore)
{
    EXPECT_EQ(pocz_podat(nowak, 2024), TaxpayerYear{});
    ASSERT_TRUE(_ustaw_pod(nowak, 2023, {.form = TaxForm::quarterly_linear, .ulga_kl_sr = true, .zdr_rozn_m = true}));

    // The first answer takes over the form, the second zdr_rozn_m. Nothing is asked about
    // ulga_kl_sr, because the form taken over is linear; with the quarterly form below it is
    // asked.
    sees("byl` ustawiony na \"Kwart. lin.\"!"_t).answer("Tak").answer("Tak");
    EXPECT_EQ(pocz_podat(nowak, 2024), (TaxpayerYear{.form = TaxForm::quarterly_linear, .zdr_rozn_m = true}));
    console.answer("Nie").answer("Kwartalny");
    sees("klasy s`redniej"_t).answer("Tak").answer("Nie");
    EXPECT_EQ(pocz_podat(nowak, 2024), (TaxpayerYear{.form = TaxForm::quarterly, .ulga_kl_sr = true}));
    console.answer("Nie").press({key::esc});
    // A question about an option still follows Esc at the list of forms, but its answer does not
    // save the result, which is empty.
    sees("inwentaryzacyjnych").answer("Tak");
    EXPECT_EQ(pocz_podat(nowak, 2024), std::nullopt);
    // Three rounds of questions have stored nothing for 2024; that is also why each round asked
    // afresh.
    EXPECT_FALSE(row.by_month.seek(nowak, 2024));
}

TEST_F(Years, KeepAndOfferTheOrderOfDeductions)
{
    using enum DeductionOrder;
    ASSERT_TRUE(kolodl_ust(nowak, 2023, contributions_first));
    EXPECT_EQ(kolodl_jaki(nowak, 2024), losses_first);
    sees("\"ZUS - straty\"!").answer("Tak").answer("Nie").press({key::esc});
    EXPECT_EQ(kolodl_pocz(nowak, 2024), contributions_first);
    EXPECT_EQ(kolodl_pocz(nowak, 2024), losses_first);
    // Once Dod_sum_po has prepared 2024, the order is read without a question; none is queued for
    // this last call.
    ASSERT_TRUE(Dod_sum_po(2024, nowak));
    EXPECT_EQ(kolodl_pocz(nowak, 2024), losses_first);
}

TEST_F(Years, ServeProgramsThatKnowOnlyTheLinearFlag)
{
    ASSERT_TRUE(_ustaw_pod(nowak, 2023, {TaxForm::quarterly_linear}));
    console.answer("Tak");
    EXPECT_EQ(pocz_liniowy(nowak, 2024), "Tak");
    ASSERT_TRUE(_ustaw_pod(nowak, 2024, {TaxForm::simplified}));
    EXPECT_EQ(pocz_liniowy(nowak, 2024), "Nie");
    // No year is passed here; the change lands in 2024, and 19 is the code of the plain linear
    // form.
    ASSERT_TRUE(_ustaw_liniowy(nowak, "Tak"));
    EXPECT_EQ(months_with(2024, 19), 12u);
}

TEST_F(Years, AreChosenAtAFieldOfAForm)
{
    TaxForm form = TaxForm::scale;
    std::string linear = "Tak";
    DeductionOrder order = DeductionOrder::contributions_first;
    // The three calls below take these in turn. Esc has no common meaning for them: it turns the
    // linear flag from Tak to Nie but leaves the order of deductions as it was.
    console.answer("Upr. lin.").press({key::esc, key::esc});
    _ustaw_pod(form, 2024, 5, 5);
    _ustaw_liniowy(linear, 5, 5);
    kolodl_ust(order, 5, 5);
    EXPECT_EQ(form, TaxForm::simplified_linear);
    EXPECT_EQ(linear, "Nie");
    EXPECT_EQ(order, DeductionOrder::contributions_first);
}

TEST_F(Years, GetEachMonthOnceAndOneFormWhateverStationsDo)
{
    const auto stores = [](TaxForm form) {
        // The form is copied into the inner lambda, since the parameter of the outer one is gone
        // once the station has been returned.
        return test::Station{[form] {
            for (int year = 2010; year < 2020; ++year)
                if (!_ustaw_pod(nowak, year, {form}))
                    return false;
            return true;
        }};
    };
    test::Station one = stores(TaxForm::linear), other = stores(TaxForm::quarterly);
    ASSERT_TRUE(one.ends_well() && other.ends_well());
    // Ten years of twelve months make 120 rows; 240 would mean that each station had added its
    // own.
    EXPECT_EQ(row.count(), 120u);
    // Either station may have written a year last, so 0 and 12 linear months are both right. A
    // number in between would be a year with two forms.
    for (int year = 2010; year < 2020; ++year)
        EXPECT_EQ(months_with(year, 19) % 12, 0u);
}

TEST_F(Years, WarnOfAnAdvanceWithinAQuarterAndOfGrosze)
{
    // June ends a quarter, so an advance there passes without a message. The step back to May
    // below makes the same row checks warn.
    ASSERT_TRUE(_ustaw_pod(nowak, 2024, {TaxForm::quarterly}) && row.by_month.seek(nowak, 2024, 6));
    EXPECT_TRUE(we_zal_d(row) && nieujemna(zero_zl) && ok_zer_grosze(round2(12)));
    EXPECT_EQ(kolor_zal(row), Colour::plain);
    row.by_month.previous();
    EXPECT_NE(kolor_zal(row), Colour::plain);
    // The first two messages only warn, and their functions still return true; a negative amount
    // is refused.
    is_told("na koniec kwartal`u"_t), is_told("groszach"), is_told("mniejsza od zera");
    EXPECT_TRUE(we_zal_d(row) && ok_zer_grosze(round2(12.5)));
    EXPECT_FALSE(nieujemna(round2(-0.01)));
}

TEST_F(Years, HaveAFormOfOptionsThatTheEndingKeyDecides)
{
    p_query = 2;
    TaxpayerYear choices{.ulga_kl_sr = true};
    DeductionOrder order{};
    console.press({key::space}).go_to("poprzedzaja`ce"_t).press({key::space, key::esc}).answer("Nie");
    // Esc followed by Nie must leave the caller's choices untouched. The same changes are carried
    // over further down, where Ctrl+W ends the form.
    EXPECT_FALSE(ed_podat_1(choices, order));
    EXPECT_EQ(choices, TaxpayerYear{.ulga_kl_sr = true});

    console.press({key::space}).go_to("poprzedzaja`ce"_t).press({key::space});
    sees("ujemny docho`d: Nie"_t).press({key::ctrl_w}).answer("Nie");
    EXPECT_TRUE(ed_podat_1(choices, order));
    EXPECT_EQ(choices, (TaxpayerYear{.ulga_kl_sr = true, .zdr_ujdoch = true}));
    EXPECT_EQ(order, DeductionOrder::contributions_first);
}

TEST_F(Years, LackThreeOptionsWhereTheHealthContributionIsMonthly)
{
    qenconfig = std::string{program::accounting};
    TaxpayerYear choices;
    DeductionOrder order{};
    // Space switches an item and Enter moves on. After six rounds ulga_kl_sr, zdr_rozn_m and
    // zdr_ujdoch are still off, as this program does not offer them.
    for (int item = 0; item < 6; ++item)
        console.press({key::space, key::enter});
    EXPECT_TRUE(ed_podat_1(choices, order));
    EXPECT_EQ(choices,
              (TaxpayerYear{.odl_kw_wol = true, .pod_bez_kw = true, .zdr_w_kosz = true, .zdr_w_zdr = true, .prac_sen = true}));
}

}
}
