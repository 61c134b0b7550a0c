// The screen on which the bands of the tax scale are kept.
#pragma once

namespace dorva {

// Edits and prints the scale of the working year, in 2022 both of its scales. Whatever the user does, each band begins one grosz
// above the end of the one before it.
void Tablica();

}
