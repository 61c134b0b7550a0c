// The presets of an installation: one text file in UTF-8, written by hand, whose values take the place of the declared
// defaults of settings.
//
//     # A comment.
//     rr_dni = 21
//     kk_uprzywi = true
//     rr_kat_wyc = "WYCIAGI\"
#pragma once

#include "platform/text/text.h"

#include <string_view>

namespace dorva {

inline constexpr std::string_view presets_file = "ustawienia.txt"; // in the main folder

// Puts the presets of a text in the place of those used so far. Returns a complaint, with its number, for every line that
// cannot be used; the other lines count.
Lines use_presets(std::string_view utf8);

Lines read_presets(); // the same for the installation's file, which may be missing

}
