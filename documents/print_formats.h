// Layouts in which the documents of a type are printed.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

std::string format_name(std::string_view rodz_fa); // blank when there is none of this code

// Picks one of the formats that a type may have, `which` from 1. Esc takes the format away: the code is blank then.
std::string form_dom(int which, std::string_view current);

}
