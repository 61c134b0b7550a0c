// Tax offices: one list for all enterprises, establishments and taxpayers, whose records hold the code of an office.
#pragma once

#include "platform/console/form.h"

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Skarbowy;
}

void edit_skarb(); // the screen that lists and edits the offices

// Lets the user pick an office. False after Esc; either way the cursor stays where the user left it.
bool find_skarb(table::Skarbowy& office);

std::string name_of_tax_office(std::string_view code);

// For a field that holds the name of an office. Both put the name and the code of the office into their arguments.
bool _ustaw_skarb(std::string& name, TextField& code); // its check: an unknown name opens the list. False: no table of offices
void f1_skarb(std::string& name, TextField& code);     // its F2: always opens the list
// The same check for a host's form, which also stores the code in `nr_skarb`, a field of the host's current record.
bool ustaw_skarb(std::string& name, std::string& code, TextField& nr_skarb);

// An item of a form for the office of an edited record: its name, typed or chosen from the list, where offices can be added.
//     tax_office_field(form, 10, 18, "Urza`d skarbowy: "_t, name, edited.skarbowy);
Item<std::string>& tax_office_field(Form& form, int row, int column, std::string_view label, std::string& name, TextField& code);

}
