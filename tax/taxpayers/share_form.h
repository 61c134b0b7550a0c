// Entering a partner's share, and the day from which it applies.
#pragma once

#include "tax/taxpayers/share.h"

#include <optional>
#include <string_view>

namespace dorva {

// The time for which a share is entered; by default the whole year.
struct ShareScope {
    int month = 0;            // 0: all
    bool to_year_end = false; // the later months too
    int day = 0;              // from this day of the month; 0 and 1: the whole month
};

// Asks for a fraction or a percentage, starting from what the record has. None when the user gives up.
std::optional<Fraction> ask_share(const table::Wlasnosc& record, const ShareScope& scope);

bool Zmiana_udzialu(table::Wlasnosc& record, const ShareScope& scope); // asks and stores; false: nothing was stored

// Asks for the day of the month from which a new share applies. None when the user gives up.
std::optional<int> data_pocz(const table::Wlasnosc& record, int month, std::string_view explanation = {});

}
