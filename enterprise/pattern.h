// Every enterprise begins as a copy of the pattern folder.
#pragma once

#include <string_view>

namespace dorva {

class Table;

// Makes the folder of an enterprise with all that it lacks: tables and texts as the pattern has them, and the folders for
// settings, printouts and e-invoices. What is there stays as it is. False, with a message, when it is not complete.
bool copy_pattern(std::string_view przeds); // kopiuj_bazy, tworz_ksef

// The records of a table that came with the pattern become those of an enterprise and establishment.
bool Zm_pola_pz(Table& table, std::string_view przeds, std::string_view zaklad);

// Adds the records that the pattern has in this table, for a further establishment.
bool Standardy(Table& table, std::string_view przeds, std::string_view zaklad);

}
