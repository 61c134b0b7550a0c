// A dialog that walks through the folders of the disk.
#pragma once

#include <optional>
#include <string>

namespace dorva {

std::optional<std::string> pick_folder(const std::string& start); // nothing when the user gives up

}
