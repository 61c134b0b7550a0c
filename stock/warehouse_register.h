// The list of the warehouses of the current establishment.
#pragma once

#include "records/warehouse_options.h"
#include "suite/warehouse_list.h"

#include <optional>

namespace dorva {

enum class WarehouseMode {
    pick, // Enter and Esc both take the warehouse under the cursor
    view, // the same, but Enter does nothing
    edit,
    mark,
};

struct WarehouseRequest {
    WarehouseMode mode = WarehouseMode::pick;
    bool ebi = false;           // the exchange with the distributor follows the changes
    int magazyn = no_warehouse; // the list opens on this one
    WarehouseList marked{};     // at the beginning, and after Esc
};

struct WarehouseChoice {
    int magazyn;          // where the list was left; no_warehouse when it is empty
    WarehouseList marked; // empty when all are marked, or none
};

// Shows the list, with the keys of the mode (_db_wybor). Nothing when it could not be shown.
std::optional<WarehouseChoice> wyb_mag(const WarehouseRequest& request = {});

}
