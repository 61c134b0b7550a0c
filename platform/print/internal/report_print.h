// The walk through the chosen records of a list, and its printout.
#pragma once

#include "platform/print/internal/report_parts.h"

namespace dorva::report {

// Visits every record of the choice, with the range of its details if the list has any; false when there was none. Esc ends it
// by Stop.
bool each_record(const Parts& parts, const Choice& choice, const std::function<void(Range* details)>& visit);
inline constexpr Text nothing_found = "X`aden rekord nie spel`nia podanych warunko`w."_t;
void print(const Parts& parts, const Choice& choice, const Lines& title);

}
