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

// Deletes our indexes that no station has open, in a folder and below it, but not in folders that are linked from there. Gives
// the tables that have lost theirs, as real_path() names them. Throws a TableError when the journal cannot be used.
Lines discard_indexes(std::string_view folder);

// Makes the index of a table when it lacks one, which its first search would do otherwise. False, with a message, when that fails.
bool make_index(Table& table);

}
