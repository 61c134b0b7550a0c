// The register of exchange rates.
#pragma once

#include "currency/rates.h"

#include <optional>

namespace dorva {

void ed_walut(); // the screen that lists and edits the rates

// The register as a picker, also where a form only wants the currency of the chosen rate.
struct RatePick {
    std::string currency{}; // shows its rates alone
    bool nbp_only = false;  // the national bank's
    // The cursor begins at the rates of this day, or else of the last one before it that has any.
    Date from{};
    std::string title{};
    std::string from_currency{}; // within the day `from`, the cursor begins at this currency or a later one
};
std::optional<Rate> pick_rate(const RatePick& which = {});
void edit_rates(const RatePick& which); // ed_walut with the same options

bool exist_wal(std::string_view currency); // the currency is PLN or has a rate of any day; false after a message

}
