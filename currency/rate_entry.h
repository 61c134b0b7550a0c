// Rates on their way into the register.
#pragma once

#include "currency/rates.h"
#include "platform/table/order.h"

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

double obl_sred(double buy, double sell);
std::string rate_text(double rate);                         // for lists: blanks before it
void show_rates(Browse& list, const table::Waluty& record); // a column for each of the three

// May there be a rate of this day, and this one? With a message when not; `edited` is the record that takes it, if there is.
bool dat_ok(Date day);
bool dat_ok(const RateEntry& rate, RecordNumber edited = 0);

// Writes the rate into the cursor's record, or into a new one, on which the cursor then stands.
bool store(table::Waluty& record, const RateEntry& rate, bool is_new);

// Adds those of the national bank's rates that are missing; the cursor then stands on the last one. How many, or nothing when
// they could not be written.
std::optional<std::size_t> add_missing(table::Waluty& record, std::span<const RateEntry> rates);

}
