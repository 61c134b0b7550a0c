// Enterprises may keep descriptions of economic events of their own, and keep them for each year apart.
#pragma once

namespace dorva {

namespace table {
struct Przeds;
}

// Before an edited enterprise is stored: asks what is to become of its descriptions when their place or years change, and takes
// back what cannot be. True: carry_descriptions() is to be called in the change that stores it.
bool descriptions_move(table::Przeds& edited, const table::Przeds& before);
bool carry_descriptions(const table::Przeds& enterprise); // opis2przeds: copies the common ones into its folder

}
