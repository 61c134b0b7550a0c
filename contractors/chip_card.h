// A reader of chip cards, which types a contractor's data like a keyboard. The file "czytkart" says that there is one.
#pragma once

#include <optional>
#include <string>

namespace dorva {

namespace table {
struct Kontrahe;
}

// The form that a card fills: for the contractor under the cursor, or with `prepared` for a new one, on which the cursor then
// stands. `automatic` reads the whole card at once. True when the contractor is stored.
bool dan_kon_kar(table::Kontrahe& cursor, const table::Kontrahe* prepared, bool automatic);

// Called with a digit that was just typed. When the keys that follow at once make a NIP with it, takes them and gives its ten
// digits; else it leaves them to be read.
std::optional<std::string> nip_z_czyt(char digit);

void par_czyt_kart(); // the form of the reader's settings

}
