/*
 * Checks how account numbers are shown, validated, counted on, reserved per year and picked in a
 * form, and how financial years get their months and close. Messages and keys are queued on the
 * console before the call that will consume them, so the order of statements is part of each
 * script. A closing console.finished() proves that nothing queued was left over.
 */
#include "accounting/accounts/account_fields.h"
#include "platform/console/form.h"
#include "tests/accounting/chart_of_accounts.h"

namespace dorva {
namespace {

using AccountNumbers = ChartOfAccounts;

TEST_F(AccountNumbers, AreShownByThePictureOfTheirFirstDigit)
{
    fk_p[4] = "999/99";
    fk_p[5] = "9-9-9-9-9-9-9-9-9-9-9-9-9-9";
    // The first digit picks the picture. Digits beyond a short picture follow bare: 4010203 fills
    // 999/99 as 401/02 and then gets 03. Fourteen digits in 18 places leave room for four
    // separators, so 5-1-2-3- is followed by ten plain digits.
    const std::pair<std::string, std::string> cases[]{
        {"20100100000001", "201-001-00-00-0001"},
        {"2011", "201-1"},
        {"201", "201"},
        {"", ""},
        {stored("*"), "***-***-**-**-****"},
        {"4010203", "401/0203"},
        {"51234567890123", "5-1-2-3-4567890123"},
    };
    for (const auto& [number, shown] : cases)
        EXPECT_EQ(Zwroc_konto(number), fit(shown, 18));
}

TEST_F(AccountNumbers, BeginWithADigitAndHoldNoBlank)
{
    for (const char* good : {"201", "2*", "*", "2A"})
        EXPECT_TRUE(Nr_ko_pic(stored(good))) << good;
    for (const char* misplaced : {"2*            ", "2*0***********"})
        EXPECT_FALSE(Nr_ko_pic(misplaced));
    is_told("Pierwszy znak");
    EXPECT_FALSE(Nr_ko_pic(stored(" 20")));
    is_told("znak pusty");
    EXPECT_FALSE(Nr_ko_pic(stored("20 1")));
    EXPECT_TRUE(console.finished());
}

TEST_F(AccountNumbers, AreCountedOnBehindTheKeptCharacters)
{
    std::string number = "20000000000099";
    EXPECT_TRUE(NastKonto(number, 1));
    EXPECT_EQ(number, "20000000000100");
    // Counting must not carry into the kept character (299), meet a letter (2A1) or find nothing
    // to count (2). A refusal leaves the number as it was.
    for (const auto& [refused, why] : {std::pair{"299", "obecnej"}, {"2A1", "numerykami"}, {"2", "pozycji kursora"}}) {
        is_told(why);
        EXPECT_FALSE(NastKonto(number = stored(refused), 1));
        EXPECT_EQ(number, stored(refused));
    }
}

TEST_F(AccountNumbers, AreFreeOnceInAYearOfTheCommonBooks)
{
    p_wsp = "1";
    given("201");
    given("202", {{"rok", "2025"}});
    EXPECT_TRUE(Spr_konto("2024", stored("201"), false));
    is_told("rok 2024 istnieje");
    EXPECT_FALSE(Spr_konto("2024", stored("201")));
    is_told("Nie zmieniono");
    EXPECT_FALSE(Spr_konto("2024", stored("201"), true, account("201").number()));
    is_told("naste`pny: 2025"_t);
    EXPECT_TRUE(Spr_konto("2024", stored("202")));
    is_told("kont syntetycznych nie");
    EXPECT_FALSE(Z_valid_a("2024", stored("3*"), true, "Ta"));
    is_told("kont analitycznych nie");
    EXPECT_FALSE(Z_valid_a("2024", stored("300"), true, "ks"));
    // The 201 above was stored under p_wsp 1; without it the same number is free in 2024.
    p_wsp = "";
    EXPECT_TRUE(Spr_konto("2024", stored("201")));
    EXPECT_TRUE(console.finished());
}

TEST_F(AccountNumbers, AndSidesAreCheckedAndPickedInAForm)
{
    given("201", {{"rozrach", "T"}});
    given("700");
    std::string number = "201", side = "xx";
    Form form{full_screen};
    account_field(form, 3, 3, "Konto: ", "2024", number);
    side_field(form, 4, 3, "Strona: ", side);
    console.press({key::enter});
    // Refusing 201 keeps the cursor in the field, where F2 opens the chart and Down moves on to
    // 700.
    sees({"jest kontem rozrachunkowym"}).answer("Nie").press({key::f2, key::down, key::enter, key::enter});
    console.press({key::enter}).answer("Ma");
    EXPECT_EQ(form.run(), key::enter);
    EXPECT_EQ(number + side, stored("700") + "Ma");

    qenconfig = std::string{program::settlements};
    EXPECT_TRUE(ss_kont("2024", number = "201", false));
    is_told("rok obrachunkowy 2023");
    EXPECT_FALSE(czy_rozrach("2023", number));
}

using Years = ChartOfAccounts;

TEST_F(Years, GetTheirMissingMonthsAndAreClosedByTheLast)
{
    // April is month 1 here, so month 11 of 2024 is February 2025 and November 2024 is month 8.
    begin_years_in_april();
    put<table::FkStat>({{"miesiac", "11"}, {"status", "1"}});
    close_year("2026");
    Zrob_statusy("2024");
    // Twelve months of 2024, one of them put beforehand, and one record of 2026.
    EXPECT_EQ(table::FkStat{}.count(), 13u);
    EXPECT_TRUE(is_month_closed({2025, 2, 28}));
    EXPECT_FALSE(is_month_closed({2024, 11, 1}));
    EXPECT_TRUE(may_change_year("2024"));
    EXPECT_FALSE(Nast_rok_z("2026"));
    is_told("Rok naste`pny 2026"_t);
    EXPECT_TRUE(Nast_rok_z("2024"));
    is_told("Rok obrachunkowy 2026");
    EXPECT_FALSE(may_change_year("2026"));
}

TEST_F(Years, OfTheWorkingDateAreTheSameInEveryProgram)
{
    for (const auto running : {program::accounting, program::settlements}) {
        begin_years_in_april({2025, 2, 10}, running);
        EXPECT_EQ(working_year(), "2024");
        EXPECT_EQ(working_month(), 11);
        EXPECT_EQ(last_day("2024"), (Date{2025, 3, 31}));
    }
}

}
}
