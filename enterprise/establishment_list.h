// The list of the establishments of an enterprise, where their register is kept too.
#pragma once

#include "enterprise/screens.h"

#include <optional>
#include <string>

namespace dorva {

namespace table {
struct Przeds;
}

// The symbol of the establishment that the user chooses; nothing after a removal. With `marked` he marks establishments instead,
// and the result is the current symbol: `marked` holds their symbols in the order of marking, and Esc leaves it as it was.
std::optional<std::string> Zaklad(const table::Przeds& enterprise, std::string* marked = nullptr,
                                  Screens screens = Screens::current);

}
