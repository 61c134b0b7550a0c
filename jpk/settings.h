// What the programs that write audit files are told, beside the target folder in suite/parameters.h.
#pragma once

#include "platform/files/system_settings.h"

namespace dorva {

GLOBAL(Setting<int> p_pol, system_settings, "p_pol", 2); // Polish letters: 1 Mazovia, 2 Latin 2, which the tables hold

}
