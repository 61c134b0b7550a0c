// Tax offices: one list for all enterprises, establishments and taxpayers, whose records hold the code of theirs.
#pragma once

#include "platform/console/form.h"

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Skarbowy;
}

void edit_skarb(); // the register

// The list for choosing. The cursor stays on the office on which it is left, also after Esc, which alone gives false.
bool find_skarb(table::Skarbowy& office);

std::string name_of_tax_office(std::string_view code);

// An item of a form for the office of an edited record: its name, typed or chosen from the list, where offices can be added.
//     tax_office_field(form, 10, 18, "Urza`d skarbowy: "_t, name, edited.skarbowy);
Item<std::string>& tax_office_field(Form& form, int row, int column, std::string_view label, std::string& name, TextField& code);

}
