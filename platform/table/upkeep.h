// Upkeep that few callers need; making, packing and removing a table are in table.h.
#pragma once

#include "platform/table/table.h"

namespace dorva {

enum class Reindexed { done, table_in_use, index_stays, unreadable };

// Throws the table's orders away and makes them from its records. Nobody else may have it open. An unreadable table is reported.
Reindexed reindex(Table& table);

}
