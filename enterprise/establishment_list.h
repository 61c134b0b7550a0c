// The establishments of an enterprise.
#pragma once

#include <string>

namespace dorva {

namespace table {
struct Przeds;
}

// The user chooses one and may keep the register there. False: one was removed, and its first one is chosen.
bool Zaklad(const table::Przeds& enterprise, std::string& chosen);

}
