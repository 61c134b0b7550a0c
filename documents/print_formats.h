// Layouts in which the documents of a type are printed.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

std::string format_name(std::string_view rodz_fa); // blank for an unknown code

// Picks the type's first, second ... print format (`which`, from 1) and returns its code; blank after Esc.
std::string form_dom(int which, std::string_view current);

}
