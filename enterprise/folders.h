// The data folders of enterprises as a whole, and the exchange folders of SET devices in them.
#pragma once

#include "platform/table/order.h"
#include "suite/parameters.h"

#include <string>
#include <string_view>

namespace dorva {

// Removes the folder of an enterprise with all that the suite keeps there. False: there is more in it, or a file is in use.
// Its tables are closed.
bool usun_kat_p(const std::string& folder);

// Writes the list of enterprises and their folders, in the order of these records of PRZEDS. False, with a message, when that
// fails.
bool plik_przeds(Range enterprises);
inline constexpr std::string_view list_of_folders = "PRZEDS\\PRZEDS.OPS";

// The devices of a warehouse leave their documents in a folder of its own.
std::string set_katalog(int magazyn, std::string_view przeds = p_przds(), std::string_view zaklad = p_zkld());
bool set_del_kat(int magazyn, std::string_view przeds = p_przds(), std::string_view zaklad = p_zkld()); // true: it is gone
bool set_del_za(std::string_view przeds, std::string_view zaklad); // all those of an establishment; false with a message

}
