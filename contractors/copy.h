// Contractors of another enterprise.
#pragma once

#include <string_view>

namespace dorva {

// Copies those of a kind from the enterprise `source` into the current one. True when the copying ran.
bool copy_contractors(std::string_view source, std::string_view kind);

}
