// Where the data of an enterprise lie.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

// "PRZEDS\P0012\" for enterprise 12. The pattern folder beside it holds the files that a new enterprise gets.
std::string folder_of_enterprise(std::string_view przeds);

inline constexpr std::string_view pattern_folder = "PRZEDS\\WZOR\\";

void set_folders(); // tells the platform where the tables of the current enterprise lie; call before opening one

}
