// All tables of an installation, for work on them as a whole: making, copying, cleaning up. Temporary ones, and those
// that lie in folders of their own, are not among them.
#pragma once

#include "platform/table/table.h"

#include <memory>
#include <string_view>
#include <vector>

namespace dorva {

using Tables = std::vector<std::unique_ptr<Table>>; // a cursor on each; none is opened before it is used

Tables main_tables();
// The tables of the current enterprise, or of a given folder, in the order in which a new enterprise gets them.
Tables enterprise_tables(std::string_view folder = {});

bool open_tables(const Tables& tables); // reports by itself what cannot be opened

}
