// The establishments of an enterprise.
#pragma once

#include <optional>
#include <string>

namespace dorva {

namespace table {
struct Przeds;
}

// The symbol of the one that the user chooses; there he also keeps the register. Nothing when he has removed one.
std::optional<std::string> Zaklad(const table::Przeds& enterprise);

}
