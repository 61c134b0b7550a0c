#include "tax/law/scale_editor.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "tables/dochodow.h"
#include "tax/law/scale.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct ScaleEditor : testing::Test, Installation {
    ScaleEditor() { p_query = 1; }

    void run(int year)
    {
        qen_data = Date{year, 5, 15};
        Tablica();
        EXPECT_TRUE(console.finished());
    }
    static std::string bounds(int year, ScalePeriod period = ScalePeriod::first)
    {
        Lines bands;
        for (const Band& band : stored_scale(year, period).bands)
            bands.push_back(str(band.from) + '-' + str(band.to));
        return join(bands, " ");
    }
    ScriptedConsole& expect(int year, std::string bands, ScalePeriod period = ScalePeriod::first)
    {
        return console.look([=] { EXPECT_EQ(bounds(year, period), bands); });
    }
    std::string printed(int year)
    {
        console.press({key::f6}).answer("Plik").press({key::ctrl_w, key::enter, key::esc});
        run(year);
        return ::printed();
    }
};

TEST_F(ScaleEditor, NeitherDeletesNorWritesBackABandThatWasChangedMeanwhile)
{
    const auto moves_start_to = [&](double start) -> ScriptedConsole& {
        return console.look([=] {
            table::Dochodow band;
            EXPECT_TRUE(band.by_upper_bound.seek(2026) && change_record(band, [&] { band.poczatek = round2(start); }));
        });
    };
    console.press({key::enter});
    moves_start_to(1).press({key::enter});
    is_told("na innym stanowisku").press({key::del});
    moves_start_to(2).answer("Tak");
    is_told("na innym stanowisku").press({key::esc});
    run(2026);
    EXPECT_TRUE(bounds(2026).starts_with("2-120000 ")) << bounds(2026);
}

TEST_F(ScaleEditor, BuildsTheScaleOfANewYear)
{
    console.answer("Nie");
    run(2027);
    EXPECT_EQ(bounds(2027), "");

    console.answer("Tak").press({key::right}).type("140000").press({key::enter});
    console.press({key::right, key::enter}).type("-3750").press({key::enter, key::right}).type("12.5").press({key::enter});
    console.look([&] { EXPECT_TRUE(console.shows("12.50 %")); });
    console.press({key::ins}).answer("Tak").type("32").press({key::enter, key::left}).type("13750").press({key::enter});
    console.press({key::ins}).answer("Tak").look([&] { EXPECT_TRUE(console.shows("maksymalna wartos`c`"_t)); });
    console.press({key::enter, key::esc});
    run(2027);
    EXPECT_EQ(bounds(2027), "0-140000 140000.01-999999999.99");
    EXPECT_EQ(Podatek(2027, round2(100'000)), round2(8'750));
    EXPECT_EQ(Podatek(2027, round2(150'000)), round2(16'950));
}

TEST_F(ScaleEditor, KeepsTheBandsContiguous)
{
    console.press({key::ins}).answer("Tak");
    expect(2026, "0-120000 120000.01-120000.01 120000.02-999999999.99").press({key::up, key::ins}).answer("Tak");
    console.press({key::enter, key::down}).type("90000").press({key::enter}); // no room before a band of one grosz
    expect(2026, "0-89999.99 90000-120000.01 120000.02-999999999.99");
    for (const char* refused : {"0", "120000.02"})
        console.type(refused).press({key::enter, key::esc, key::esc});
    console.press({key::right});
    for (const char* refused : {"89999.99", "999999999.99"})
        console.type(refused).press({key::enter, key::esc, key::esc});
    console.type("200000").press({key::enter});
    expect(2026, "0-89999.99 90000-200000 200000.01-999999999.99").press({key::del}).answer("Tak");
    expect(2026, "0-89999.99 90000-999999999.99").press({key::del}).answer("Tak");
    expect(2026, "0-999999999.99").press({key::del}).answer("Tak").answer("Nie");
    run(2026);
    EXPECT_EQ(bounds(2026), "");
    EXPECT_EQ(bounds(2025), "0-120000 120000.01-999999999.99");
}

TEST_F(ScaleEditor, KeepsTheTwoScalesOf2022Apart)
{
    const std::string whole = "0-120000 120000.01-999999999.99";
    const ScalePeriod second = ScalePeriod::second;
    console.type("5").press({key::enter, key::down, key::ins}).answer("Tak").press({key::enter}); // none of it changes anything
    console.press({key::down, key::right}).type("100").press({key::enter, key::del}).answer("Tak");
    expect(2022, "100-999999999.99", second).press({key::del}).answer("Tak");
    expect(2022, "", second).press({key::ins}).answer("Tak");
    expect(2022, "0-1", second).press({key::ctrl_ins}).answer("Tak").press({key::ctrl_ins}).answer("Tak").press({key::esc});
    run(2022);
    EXPECT_EQ(bounds(2022), whole);
    EXPECT_EQ(bounds(2022, second), whole);
    EXPECT_EQ(Podatek(2022, round2(150'000)), round2(20'400));
}

TEST_F(ScaleEditor, Prints)
{
    p_graf = false;
    const std::string page = printed(2022);
    EXPECT_TRUE(page.starts_with(R"(Progi podatkowe na rok 2022           Str.: 1
/-----------------------------------------------------------------\
| Okres |       Od       |       Do       |  Kwota stal`a   |  %   |
|-------+----------------+----------------+----------------+------|
|     I |           0.00 |     120 000.00 |      -5 100.00 | 17 % |
|     I |     120 000.01 | 999 999 999.99 |      15 300.00 | 32 % |
|    II |           0.00 |     120 000.00 |      -3 600.00 | 12 % |
|    II |     120 000.01 | 999 999 999.99 |      10 800.00 | 32 % |
)"_t)) << page;
}

TEST_F(ScaleEditor, PrintsARateThatIsNotWhole)
{
    p_graf = false;
    const std::string page = printed(2019);
    EXPECT_NE(page.find("\n|           0.00 |      85 528.00 |        -548.30 | 17.75 % |\n"), page.npos) << page;
}

}
