// What comes into the registers of enterprises and establishments and what changes there: each step is stored whole, or
// nothing has happened and the user knows why.
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Przeds;
struct Zaklad;
}

// Stores a new enterprise under a number of its own, with its folder and its establishment "0". `place` stands on it then.
bool add_enterprise(table::Przeds& place, const table::Przeds& data);
bool change_enterprise(table::Przeds& enterprise, table::Przeds& edited, const table::Przeds& before);

// zrob_kat_p: makes what an enterprise lacks to be worked on: its folder, or the records that were to come with it.
bool complete_enterprise(const table::Przeds& enterprise);
bool is_complete(const table::Przeds& enterprise);

// An enterprise with a single establishment has the same data there. They are copied unless they are equal.
bool match_only_establishment(const table::Przeds& enterprise);

bool add_establishment(table::Zaklad& place, const table::Zaklad& data);
bool change_establishment(table::Zaklad& establishment, const table::Zaklad& edited, const table::Zaklad& before);
inline constexpr std::string_view establishment_symbols = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

}
