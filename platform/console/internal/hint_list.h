// The hints of the status line as a list. Desktops and terminals keep some keys for themselves; from here every function
// can be reached.
#pragma once

namespace dorva::console {

int choose_hint(); // the key of the hint chosen, key::none for none

}
