// Rates on their way into the register.
#pragma once

#include "currency/rates.h"

#include <span>

namespace dorva {

class Browse;
namespace table {
struct Waluty;
}

struct RateEntry : Rate {
    bool nbp = true;
    std::string bank{"NBP"};
    Date entered = Date::today();
    std::string changed{}; // WALUTY.status
};
Rate rate_of(const table::Waluty& record);
RateEntry entry_of(const table::Waluty& record);

double obl_sred(double buy, double sell); // the middle rate

inline constexpr std::string_view short_rate_picture = "9 999 999.9999";
inline constexpr std::string_view rate_picture = "999 999.99999999"; // as many decimals as a small rate is stored with
bool needs_all_decimals(double rate);                                // does the short picture cut the rate off?
std::string rate_text(double rate);                                  // with the decimals that it needs; blanks before it
void show_rates(Browse& list, const table::Waluty& record);          // a column for each of the three

bool dat_ok(Date day); // false, after a message, for a day that cannot have rates

// Writes the rate into the cursor's record, or into a new one, on which the cursor then stands. The national bank has one
// rate of a currency and day: a second one is refused with a message.
bool store(table::Waluty& record, const RateEntry& rate, bool is_new);

// Adds those of the national bank's rates that are missing; the cursor then stands on the last one. False when none was added.
bool add_missing(table::Waluty& record, std::span<const RateEntry> rates);

}
