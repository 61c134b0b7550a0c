// The choice of a statement file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

inline constexpr std::string_view statement_folder = "WYCIAGI\\"; // of a new installation, whose presets name it

// Lists the files of a folder, which can be viewed and deleted there. Gives the path of the one that is to be imported.
std::optional<std::string> fdaj_plik(const std::string& folder);

}
