// The register of income taxed at flat rates. The totals of a period are the sums of its entries: both change together.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <array>
#include <string>

namespace dorva {

namespace table {
struct RyczalS;
}

struct FlatRateEntry {
    Date data_przch;                // the day on which the income was earned
    Date data_wpisu{};              // the day of recording
    std::string nr_dow_spr{};       // number of the sales document
    std::array<Money, 10> przych{}; // income by the number of its rate
    bool czy_spis = false;          // a stock-taking: the rates 1 to 3 are its value, which counts in no total
    std::string uwagi{};            // remarks
    std::string id_kurs{};          // the exchange rate used
    int kurs_walut = 0;             // 1 buying, 2 selling, 3 mid rate
    std::string nr_ksef{};          // number in the e-invoice system
};
int vizivoruj(const FlatRateEntry& entry); // writes it; its position in its month, or 0 after a message

bool czy_kwartal(); // the enterprise settles the tax quarterly, not monthly

// Puts the cursor on the totals of the period that holds a month, and adds them when they are missing. False after a message.
bool ust_mcpods(table::RyczalS& totals, int year, int month);

}
