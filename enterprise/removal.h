// Enterprises and establishments that go, once the user has agreed to it: first all their records, in one change, then their
// files. The user learns how it ended.
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Przeds;
struct Zaklad;
}

// False: nothing has happened. Nobody else may work in the enterprise meanwhile.
bool Usun_prz(table::Przeds& enterprise);
bool Usun_zak(const table::Zaklad& establishment);

void finish_removals(); // removes the folders that a run which was cut short has left behind
void forget_settings(std::string_view przeds, std::string_view zaklad); // the settings files of an establishment

}
