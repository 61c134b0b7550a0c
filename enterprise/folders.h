// The data folders of enterprises as a whole, and the exchange folders of SET devices in them.
#pragma once

#include "platform/table/order.h"
#include "suite/parameters.h"

#include <string>
#include <string_view>

namespace dorva {

// Removes the folder of an enterprise with all that the suite keeps there; the caller has closed its tables. False: the folder
// holds something else too, or a file is in use.
bool usun_kat_p(const std::string& folder);

// Writes the list of enterprises and their folders, in the order of these records of PRZEDS. False, with a message, when that
// fails.
bool plik_przeds(Range enterprises);
inline constexpr std::string_view list_of_folders = "PRZEDS\\PRZEDS.OPS";

// Each warehouse with a SET device has an exchange folder, where the device leaves its documents. This is its path.
std::string set_katalog(int magazyn, std::string_view przeds = p_przds(), std::string_view zaklad = p_zkld());
// These remove the folder of a warehouse, those of an establishment, and those of an enterprise. True: they are gone. The last
// two name a folder that stays.
bool set_del_kat(int magazyn, std::string_view przeds = p_przds(), std::string_view zaklad = p_zkld());
bool set_del_za(std::string_view przeds, std::string_view zaklad);
bool set_del_przeds(std::string_view przeds);

}
