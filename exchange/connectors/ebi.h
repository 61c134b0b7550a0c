// The EBI connector: every warehouse that takes part in the exchange has a folder, its exchange point.
#pragma once

#include "suite/warehouse_list.h"

namespace dorva {

struct ConnectorStart {
    int error = 0; // 1004: the working folder cannot be made
    std::string detail{};
    explicit operator bool() const { return error == 0; }
};
// Loads the set `ebi` and makes the connector's working folder. Ebi_release is ebi.release().
ConnectorStart ini_ebi();

// Removes and makes exchange points, so that the wanted warehouses have one. `new_magi` then names those that do; false
// after the first failure.
bool zrob_styk(const WarehouseList& old_magi, WarehouseList& new_magi);

// Writes the warehouse card, the file that tells the distributor the names and addresses. False when it is not written.
bool ebi_magtxt(const WarehouseList& warehouses, std::string_view przeds, std::string_view zaklad);

}
