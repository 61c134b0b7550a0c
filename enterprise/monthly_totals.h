// The records in which the books sum up each month of an establishment.
#pragma once

#include <string_view>

namespace dorva {

// Adds those of the twelve records of a year that are missing. False, with a message: some still are.
bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad);

}
