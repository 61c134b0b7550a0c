// Numbering templates: "*" a digit of the number, "#" free text, "!!" or "!!!!" the year, "@@" the month.
#pragma once

#include "platform/text/date.h"

#include <string>
#include <string_view>

namespace dorva {

std::string szabl_zloz(std::string_view szablon, int numer, std::string_view txt, Date day); // composes a document number
int szabl_num(std::string_view szablon, std::string_view number);         // the running number in a composed one
std::string szabl_txt(std::string_view szablon, std::string_view number); // the free text in it
bool ok_szablon(std::string_view szablon);
std::string daj_nr_15(std::string_view number, std::size_t width = 15); // fits a document number into a column

}
