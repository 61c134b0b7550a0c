// Removal of an enterprise or establishment, after the user has agreed to it. The record is deleted first, then its data.
#pragma once

#include "enterprise/screens.h"

#include <string_view>

namespace dorva {

namespace table {
struct Przeds;
struct Zaklad;
}

// Each reports the outcome. False: nothing was removed, as when another station works in the enterprise. They serve the older
// screens too.
bool Usun_prz(table::Przeds& enterprise, Screens screens = Screens::current);
bool Usun_zak(table::Zaklad& establishment);

// False, with a message: the first establishment, and the one that keeps the common books of all.
bool may_be_removed(const table::Zaklad& establishment);

void finish_removals(); // removes the data that an interrupted or obstructed removal has left behind
bool is_being_removed(std::string_view przeds, std::string_view zaklad); // its symbol is not free yet

}
