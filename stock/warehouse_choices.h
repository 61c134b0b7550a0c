// What forms and menus ask the warehouse register for.
#pragma once

#include "platform/text/text.h"
#include "tables/ho.h"

#include <vector>

namespace dorva {

int slow_mag(); // has a warehouse picked; no_warehouse when there is none

// The check of a typed warehouse number: one that does not exist is replaced by a picked one. False when there is none.
bool ok_magazyn(int& magazyn);

struct WarehouseOptions {
    std::vector<int> numbers;
    Lines labels;
};
// The warehouses for a choice in a form; `with_none` puts no_warehouse before them.
WarehouseOptions dajTabMagi(bool with_none = false);

std::string jm_nazwa(std::string_view code); // name of a unit of measure; blanks for an unknown one

void dost_magi(const table::Ho& person); // has the warehouses of this operator marked
void choose_operators_warehouses();      // the same for operators picked from a menu

}
