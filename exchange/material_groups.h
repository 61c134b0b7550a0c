// The exchanges know their goods by the groups that a material is in.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// The first wanted group of a material of this establishment. Both codes have the full width of their fields.
std::optional<std::string> find_group(std::string_view material, const std::function<bool(const std::string& group)>& wanted);

}
