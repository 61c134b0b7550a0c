// Names of enterprises and establishments, and the symbols of establishments.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Firm;
}

// The name for headings. In the suite "skrot, nazwa, miasto...", at most 74 characters; in a host outside it the whole name in
// exactly 100.
std::string display_name(const table::Firm& firm);

bool pytajniki(std::string_view name); // is it a placeholder: blank, or nothing but question marks?
bool spr_naz_o(std::string_view name); // check of a name in a form: false, with a message, when it is blank

inline constexpr std::string_view establishment_symbols = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
std::string SymbNrZkld(int number); // symbol of the establishment with this number from 0; empty when there is none

}
