// Settings of track-and-trace, the reporting of the movements of tobacco. ttr_ini() loads them; ttr.release() unloads them
// (ttr_release).
#pragma once

#include "exchange/setup.h"

namespace dorva {

GLOBAL(EnterpriseSettings ttr, "xpf\\ttr_?.mem");
GLOBAL(Setting<bool> ttr_init, ttr, "ttr_init", false);     // the file of the set was found
GLOBAL(Setting<int> ttr_wlacz, ttr, "ttr_wlacz", 1);        // 1 switched on, any other value off
GLOBAL(PathSetting ttr_fcat, ttr, "ttr_fcat", ".\\");       // folder of the reports
GLOBAL(Setting<std::string> ttr_grtyt, ttr, "ttr_grtyt");   // the material group of cigarettes, with its final blanks
GLOBAL(Setting<int> ttr_mh_id, ttr, "ttr_mh_id", -1);       // identifier of the wholesale warehouse; negative: not set
GLOBAL(Setting<std::string> ttr_mh_naz, ttr, "ttr_mh_naz"); // its name
GLOBAL(Setting<std::string> ttr_magdet, ttr, "ttr_magdet"); // number of the retail warehouse
GLOBAL(Setting<std::string> ttr_md_fid, ttr, "ttr_md_fid"); // EU identifier of the establishment and its retail warehouse
GLOBAL(Setting<std::string> ttr_dokiwz, ttr, "ttr_dokiwz"); // kept for other programs

}
