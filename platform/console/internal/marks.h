// An item of a form in which codes are marked.
#pragma once

#include <functional>
#include <string>

namespace dorva {
struct Marks;
}

namespace dorva::console {

std::string shown_marks(const std::string& value, const Marks& list); // the first marked row, else the first
// Opens the list; a key that it does not know goes to `further`, which may change the value.
void edit_marks(std::string& value, const Marks& list, const std::function<bool(int key)>& further);

}
