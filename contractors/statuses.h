// What the user says of a contractor: his kind, one of ten with names of the user's own, and his status, which may warn of
// him or block him.
#pragma once

#include "platform/console/window.h"
#include "platform/text/text.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace dorva {

namespace table {
struct ContractorRecord;
}

// Kinds. The field dostawca holds their symbols: blank for the first, then "1" to "9".
void SlStKontr();                                            // form of their names
std::string ShStKontr(std::string_view symbol);              // name
std::vector<std::pair<std::string, std::string>> KntStGen(); // symbols and names of all ten, labels of a report's column

// For a choice among them, which counts from 1.
Lines kind_names();
int kind_number(std::string_view symbol);
std::string NrStKontr(int kind); // symbol

// Status: the field blokada with the message blok_opis.
void kontr_blok();                                             // sets that of the cursor's contractor
std::string daj_n_stat(int status);                            // name
bool statuses_are_coloured();                                  // in lists of the running program
Colour ustaw_kolor(const table::ContractorRecord& contractor); // of his row there
void show_status_colours();                                    // the legend

}
