// A line of free text for an entry of the books.
#pragma once

#include <string>

namespace dorva {

// The user types the detailed part of a description, or a line of remarks; blanks after Esc.
std::string Daj_szcz(bool czy_uwagi = false);

}
