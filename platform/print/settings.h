// How this installation prints.
#pragma once

#include "platform/files/system_settings.h"

namespace dorva {

GLOBAL(Setting<int> p_licz_wie, system_settings, "p_licz_wie", 60); // lines on a page
GLOBAL(Setting<bool> p_nowa_str, system_settings, "p_nowa_str");    // the printer waits for every new sheet
GLOBAL(Setting<bool> p_graf, system_settings, "p_graf", true);      // frames of box characters; false: of plain ones
GLOBAL(Setting<bool> p_10_cali, system_settings, "p_10_cali");      // a narrow printer: shorter tables
GLOBAL(Setting<int> p_druk, system_settings, "p_druk", 1);          // largest pitch: 1 pica, 2 elite, else condensed
GLOBAL(Setting<std::string> p_lpt, system_settings, "p_lpt");       // the station's printer; empty: the system's own choice
GLOBAL(Setting<bool> p_genpodka, system_settings, "p_genpodka");    // layouts of printed lists lie in the enterprise's folder

}
