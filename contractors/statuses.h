// Two ways in which the user classifies a contractor. The kind is one of ten that the user names, such as supplier or customer.
// The status may warn of the contractor or block documents. The screens call both "status".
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
struct Kontrahe;
}

// Kinds. The field dostawca holds their symbols: blank for the first, then "1" to "9".
void SlStKontr();                               // lets the user edit their names
std::string ShStKontr(std::string_view symbol); // the name of a kind

// Labels for a report's column of kinds: all ten symbols with their names in 17 characters. In reports the first symbol is "a",
// and `with_space` puts a blank behind each.
std::vector<std::pair<std::string, std::string>> KntStGen(bool with_space = false);
std::string kind_in_reports(const table::ContractorRecord& contractor); // the value of that column

// For a choice among the kinds, which counts from 1.
Lines kind_names();
int kind_number(std::string_view symbol);
std::string NrStKontr(int kind); // the symbol of a kind

// Status: the field blokada, with the message blok_opis.
void kontr_blok(table::Kontrahe& contractor);                  // lets the user change both, and stores them
std::string daj_n_stat(int status);                            // the name of a status
bool statuses_are_coloured();                                  // in the lists of the running program?
Colour ustaw_kolor(const table::ContractorRecord& contractor); // the colour of the contractor's row
void show_status_colours();                                    // the legend

}
