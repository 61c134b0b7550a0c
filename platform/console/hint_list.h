// The hints of the status line as a list. Desktops and terminals keep some keys for themselves; from here every function
// can be reached.
#pragma once

#include <string_view>

namespace dorva::console {

int key_named(std::string_view name); // "F4", "Ctrl_W", "Shift+F6", "Plus"; key::none for anything else
int choose_hint();                    // the key of the hint chosen, key::none for none

}
