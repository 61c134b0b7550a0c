/*
 * Checks the dialog of z_do_ksieg(), which enters an amount into the book of revenue and expense.
 * The tests change the prepared AmountToBook, queue what the user sees and presses, and then make
 * the call. They cover amounts that are refused, the column offered for income or cost, and the
 * extra questions about research costs.
 */
#include "settlements/register/amount_to_book.h"

#include "suite/settings/settlement_settings.h"
#include "tables/bad_opis.h"
#include "tables/opis.h"
#include "tables/vivuvu.h"
#include "tests/settlements/register.h"
#include "tests/support/records.h"

using namespace dorva;

namespace {

// Switches the book on and gives it a single description, which the dialog then offers. No
// register is needed, as the amount is passed in directly.
struct BookingOfAmounts : testing::Test, Installation {
    BookingOfAmounts()
    {
        _brv_vivuvu = true;
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    }
    ~BookingOfAmounts() override { EXPECT_TRUE(console.finished()); }

    // A valid amount to start from; the tests alter just the fields that matter to them.
    AmountToBook amount{.oper_kier = "s", .dokument = "Fa ", .nr_dowodu = "1", .kontrahent = "     1", .kwota = round2(123.45)};
};

// An unsuitable type, nothing to book and an amount too large for the book each end with a
// message.
TEST_F(BookingOfAmounts, RefusesWhatTheBookDoesNotTake)
{
    const struct {
        std::string_view type;
        double amount;
        Text said;
    } cases[]{
        {"Wz ", 10, "nie ma znaczenia w module VIVUVU."_t},
        {"Fa ", 0, "Kwota do zaksie`gowania jest ro`wna 0."_t},
        {"Fa ", 1'000'000'000, "Przekroczenie zakresu."_t},
    };
    for (const auto& [type, value, said] : cases) {
        amount.dokument = type;
        amount.kwota = round2(value);
        is_told(said);
        // The result is true although nothing was booked. False is what a user gets who breaks
        // off, as at the end of the next test.
        EXPECT_TRUE(z_do_ksieg(amount));
    }
}

// For an ordinary amount the side alone decides: "s" is income and "z" is cost. For an exchange
// difference the sign counts too: on side "s" -123.45 is income and 123.45 is cost, and on side
// "z" 123.45 is income.
TEST_F(BookingOfAmounts, OffersTheColumnsOfTheSide)
{
    const struct {
        std::string_view side;
        double amount;
        bool difference;
        Text column;
    } cases[]{
        {"s", 123.45, false, "Pozostal`y przychody (8)"_t}, {"z", 123.45, false, "Pozostal`e wydatki (14)"_t},
        {"s", -123.45, true, "Pozostal`y przychody (8)"_t}, // an exchange difference
        {"s", 123.45, true, "Pozostal`e wydatki (14)"_t},   {"z", 123.45, true, "Pozostal`y przychody (8)"_t},
    };
    for (const auto& [side, value, difference, column] : cases) {
        amount.oper_kier = side;
        amount.kwota = round2(value);
        amount.exchange_difference = difference;
        sees("15.05.2024");
        // The amount is shown without its sign, also in the case of -123.45.
        sees("    123.45").press({key::enter, key::enter});
        sees("Faktury").press({key::enter, key::esc}); // there is no way out of the columns
        sees(column).press({key::enter, key::enter});
        is_told("Pozycja ksie`gi: "_t);
        EXPECT_TRUE(z_do_ksieg(amount));
    }
    // Leaving the first form and answering "Nie" books nothing, and the caller is told so by
    // false.
    console.press({key::esc}).answer("Nie");
    EXPECT_FALSE(z_do_ksieg(amount));
}

// Both questions are first answered wrongly. "Inny" is not in the dictionary, and 200 is more than
// the 123.45 that is being booked. After the corrections the whole 123.45 is in badania and 100 of
// it in badan_odl.
TEST_F(BookingOfAmounts, AsksAboutResearchCosts)
{
    rr_bad_odl = true;
    amount.oper_kier = "z";
    amount.day = {2024, 5, 10};
    put<table::BadOpis>({{"badan_opis", "Prototyp"}});
    console.press({key::enter, key::enter, key::page_down, key::enter}); // the last column
    console.type("Inny").press({key::enter, key::esc});                  // not in the dictionary, which is left
    is_told("Wprowadzany opis jest niepoprawny!").press({key::enter, key::enter}).type("200").press({key::enter});
    is_told("nix` kwota wprowadzona do ewidencji!"_t).type("100").press({key::enter, key::enter, key::enter});
    EXPECT_TRUE(z_do_ksieg(amount));
    table::Vivuvu entry;
    ASSERT_TRUE(entry.go(1));
    EXPECT_EQ(std::pair(entry.badania(), entry.badan_odl()), std::pair(round2(123.45), round2(100)));
    EXPECT_EQ(trim(entry.badan_opis()), "Prototyp");
}

}
