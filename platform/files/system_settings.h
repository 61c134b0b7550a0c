// The settings of the installation. Those that only one layer reads are declared there.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet system_settings, "dorva", SettingSet::Scope::installation);

}
