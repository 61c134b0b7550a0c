// Making, packing, reindexing and removing a table's files.
#pragma once

#include "platform/table/table.h"

namespace dorva {

// Makes the file, with its memo file, when it is missing. An existing table is opened; false when that fails.
bool create_table(Table& table);

// Removes the records marked deleted; false when anyone else has the table open.
bool pack(Table& table);

// Removes the table's files; false when anyone has it open.
bool remove_table(Table& table);

enum class Reindexed { done, table_in_use, index_stays, unreadable };

// Throws the table's orders away and makes them from its records. Nobody else may have it open. An unreadable table is reported.
Reindexed reindex(Table& table);

}
