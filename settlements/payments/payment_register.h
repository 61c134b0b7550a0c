// The payments or the prepayments of one contractor, or of all.
#pragma once

#include <string_view>

namespace dorva {

// Lists, edits and prints them. `oper_kier` is any of the four sides, so it also chooses between payments and prepayments.
// False when the tables cannot be opened.
bool Plat_przej(std::string_view oper_kier, std::string_view kontrahent = {});

}
