// The payments or the prepayments of one contractor, or of all.
#pragma once

#include <string_view>

namespace dorva {

// Lists, edits and prints them. `oper_kier`: "s", "z" payments of receivables, payables; "S", "Z" prepayments received, made.
// False when the tables cannot be opened.
bool Plat_przej(std::string_view oper_kier, std::string_view kontrahent = {});

}
