/*
 * Drives the dictionary of currencies: the check of a code in an entry field, the upkeep of the
 * list and its printout. Keys are queued first and used up by the call, so console.finished shows
 * that nothing was left over. Changes are verified by opening the table anew after the list has
 * closed.
 */
#include "currency/currencies.h"

#include "tables/wal_slo.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Currencies : testing::Test, Installation {};

TEST_F(Currencies, AreCheckedInFields)
{
    // An unknown code opens the dictionary at the next one, so USE with Enter gives XDR and PLZ
    // with Down gives SEK. After Esc the message takes an Enter and the code stays as typed. A
    // blank passes where the currency is optional, and PLN is refused as a foreign one.
    const struct {
        std::string typed;
        CurrencyField kind;
        std::vector<int> keys; // in the dictionary and at the message
        std::string result;
        bool is_right;
    } cases[]{
        {"   ", CurrencyField::optional, {}, "   ", true},
        {"EUR", CurrencyField::foreign, {}, "EUR", true},
        {"PLN", CurrencyField::required, {}, "PLN", true},
        {"USE", CurrencyField::optional, {key::enter}, "XDR", true}, // the next one
        {"USE", CurrencyField::optional, {key::esc, key::enter}, "USE", false},
        {"PLN", CurrencyField::foreign, {key::esc, key::enter}, "PLN", false},
        {"PLZ", CurrencyField::foreign, {key::down, key::enter}, "SEK", true},
        {"   ", CurrencyField::required, {key::esc, key::enter}, "   ", false},
    };
    for (const auto& [typed, kind, keys, result, is_right] : cases) {
        for (const int key : keys)
            console.press({key});
        std::string currency = typed;
        EXPECT_EQ(ok_slo_wal(currency, kind), is_right) << typed;
        EXPECT_EQ(currency, result) << typed;
        EXPECT_TRUE(console.finished()) << typed;
    }
}

TEST_F(Currencies, AreAddedRenamedAndRemoved)
{
    p_query = 1;
    // Enter after Del closes the refusal for PLN, while for BGN Left and Enter confirm the
    // removal.
    console.press({key::ins})
        .type("eur") // is there already
        .press({key::enter, key::enter, key::home})
        .type("kwd")
        .press({key::enter})
        .type("Dinar")
        .press({key::enter})
        .press({key::f4, key::end})
        .type(" kuwejcki")
        .press({key::ctrl_w})
        .look([&] { EXPECT_TRUE(console.shows("Dinar kuwejcki")); })
        .press({key::f10})
        .type("PLN")
        .press({key::del, key::enter}) // refused
        .press({key::f10})
        .type("BGN")
        .press({key::del, key::left, key::enter})
        .press({key::esc});
    wal_slo_();
    EXPECT_TRUE(console.finished());
    table::WalSlo stored;
    // Typed in small letters and stored in capitals.
    EXPECT_TRUE(stored.by_code.seek("KWD"));
    EXPECT_TRUE(stored.by_code.seek("PLN"));
    EXPECT_FALSE(stored.by_code.seek("BGN"));
}

TEST_F(Currencies, ArePrinted)
{
    p_query = 1;
    report_shows(console, {"Sl`ownik walut"_t, "CHF"}).press({key::esc});
    wal_slo_();
}

}
