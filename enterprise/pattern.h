// Every enterprise begins as a copy of the pattern folder.
#pragma once

#include <string_view>

namespace dorva {

class Table;

// Makes the folder of an enterprise with all that it lacks: tables and texts as the pattern has them, and the folders for
// settings, printouts and e-invoices (tworz_ksef). What is there stays as it is. False, with a message, when it is incomplete.
bool copy_pattern(std::string_view przeds);

// Renumbers the records that a table was copied with, so that they belong to this enterprise and establishment. A record
// that carries the number of its enterprise already is never changed.
bool Zm_pola_pz(Table& table, std::string_view przeds, std::string_view zaklad);

// Where the standard records of a table lie.
enum class Standards {
    pattern_folder,
    program_folder, // in a file "NAME.wzr" beside the programs, for hosts outside the suite
};
// Adds the standard records of a table for an establishment. False: nothing was added. Inside a change no message can be shown,
// so a caller that opens one asks has_standards() first, and takes them from the pattern folder.
bool Standardy(Table& table, std::string_view przeds, std::string_view zaklad, Standards place = Standards::pattern_folder);
bool has_standards(const Table& table, Standards place = Standards::pattern_folder); // false with a message

}
