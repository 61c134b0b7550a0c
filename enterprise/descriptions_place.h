// Enterprises may keep descriptions of economic events of their own, and keep them for each year apart.
#pragma once

namespace dorva {

namespace table {
struct Przeds;
}

// Called before an edited enterprise is stored. When the place of its descriptions or their keeping by year has changed, asks
// whether to copy them; a change that fails is undone in `edited`. True: the storing change must call carry_descriptions().
bool ask_about_descriptions(table::Przeds& edited, const table::Przeds& before);
bool carry_descriptions(const table::Przeds& enterprise); // copies the common ones into its folder

}
