// Settings of the EBI connector, the exchange with a distributor.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet ebi, "ebi", SettingSet::Scope::installation);
GLOBAL(Setting<bool> ebi_init, ebi, "ebi_init", false);           // the exchange is set up
GLOBAL(Setting<std::string> ebi_fcat, ebi, "ebi_fcat", ".\\");    // root folder of the exchange points
GLOBAL(Setting<std::string> ebi_przds, ebi, "ebi_przds", "   0"); // the enterprise
GLOBAL(Setting<std::string> ebi_zkld, ebi, "ebi_zkld", "0");      // and establishment that it is set up for
GLOBAL(Setting<std::string> ebi_magi, ebi, "ebi_magi", "");       // text of the WarehouseList that has exchange points

}
