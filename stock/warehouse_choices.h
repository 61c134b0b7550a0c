// What forms and menus ask the warehouse register for.
#pragma once

#include "tables/ho.h"

namespace dorva {

int slow_mag(); // has a warehouse picked; no_warehouse when there is none

// The check of a typed warehouse number: one that does not exist is replaced by a picked one. False when there is none.
bool ok_magazyn(int& magazyn);

std::string jm_nazwa(std::string_view code); // name of a unit of measure; blanks for an unknown one

void dost_magi(const table::Ho& person); // has the warehouses of this operator marked
void choose_operators_warehouses();      // the same for operators picked from a menu

}
