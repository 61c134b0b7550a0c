// What the programs that write audit files are told, beside the target folder in suite/parameters.h.
#pragma once

#include "platform/files/system_settings.h"

namespace dorva {

// The Polish letters in the files that other programs write: 1 Mazovia, 2 Latin 2. The library's own tables always hold the latter.
GLOBAL(Setting<int> p_pol, system_settings, "p_pol", 2);

}
