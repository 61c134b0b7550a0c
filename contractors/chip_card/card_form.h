// The contractor's form at a station with a chip-card reader: what a card delivers stands above a line, the rest below it.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Kontrahe;
}

// For the contractor under the cursor, or with `prepared` for a new one, on which the cursor then stands. With `automatic` the
// fields of a card come only from a card. True when the contractor is stored.
bool dan_kon_kar(table::Kontrahe& cursor, const table::Kontrahe* prepared, bool automatic);

bool all_numerics(std::string_view text); // not empty, and nothing but digits and blanks

}
