// An exchange point is the folder through which a connector's program passes its files. EBI has one for each of its
// warehouses, named by the number, below ebi_fcat; PCO has a single one, pco_fcat. Load the settings first.
#pragma once

#include "suite/warehouse_list.h"

namespace dorva {

// Removes and makes exchange points, so that the wanted warehouses have one. `new_magi` then names those that do, except
// one that could not be removed. False, with a message, after the first failure.
bool zrob_styk(const WarehouseList& old_magi, WarehouseList& new_magi);

bool has_exchange_point(int warehouse); // its folder exists, though it may be incomplete

bool pco_styk(); // makes what the PCO exchange point lacks; false, with a message, when it stays incomplete

}
