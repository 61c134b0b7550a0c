// Contractors of another enterprise.
#pragma once

#include <string_view>

namespace dorva {

bool copy_contractors(std::string_view kind); // asks from which enterprise; true when they were copied

}
