// Adding, changing and deleting cost centres. Split lines and turnovers name a centre by its reference number, which never
// changes; its symbol is unique in its year.
#pragma once

#include "tables/fk_m.h"

#include <string_view>

namespace dorva {

// The form of the cursor's centre, or of a new one. True when it was stored; the cursor is on it then.
bool Edytuj_miejsce(table::FkM& centre, std::string_view year, bool is_new);

// Deletes a centre with its turnovers of the year, in one change. False when a split line uses it or a lock is refused;
// unless it `tells`, the user learns neither.
bool Usun_miejsce(table::FkM& centre, bool tells = true);

// Asks for a pattern of symbols and deletes the unused centres that match. False when the user gives up or interrupts.
bool All_Usun_miejsce(std::string_view year);

}
