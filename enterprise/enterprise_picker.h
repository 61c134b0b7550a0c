// Picks an enterprise without making it the current one.
#pragma once

#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// The number of the chosen one; nothing when the user gives up. The title is "Wybierz przedsie`biorstw" followed by `ending`.
// With `marked` the user can mark further enterprises, whose numbers go there.
std::optional<std::string> wyb_przeds(std::string_view ending, Lines* marked = nullptr);

}
