// The settings of the installation, and those among them that belong to the platform.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

inline SettingSet system_settings{"dorva", SettingSet::Scope::installation};

inline Setting<bool> p_graf{system_settings, "p_graf", true};      // printed frames: box characters, or plain ones
inline Setting<int> p_licz_wie{system_settings, "p_licz_wie", 60}; // lines on a printed page
inline Setting<bool> p_nowa_str{system_settings, "p_nowa_str"};    // the printer waits for a new sheet
inline Setting<bool> p_10_cali{system_settings, "p_10_cali"};      // a narrow printer: shorter tables
inline Setting<int> p_druk{system_settings, "p_druk", 1};          // pitch: 1 pica, 2 elite, else condensed
inline Setting<std::string> p_lpt{system_settings, "p_lpt"};       // printer of the station
inline Setting<int> p_pol{system_settings, "p_pol", 2};            // Polish letters in files: 1 Mazovia, 2 Latin 2, 4 none

}
