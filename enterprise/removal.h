// Enterprises and establishments that go, once the user has agreed to it: first they leave the register, then all their data
// follow. The user learns how it ended.
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Przeds;
struct Zaklad;
}

// False: nothing has happened. Nobody else may work in the enterprise then.
bool Usun_prz(table::Przeds& enterprise);
bool Usun_zak(table::Zaklad& establishment);

void finish_removals(); // of data that a run has left behind, because it was cut short or a station was in its way
bool is_being_removed(std::string_view przeds, std::string_view zaklad); // its symbol is not free yet

}
