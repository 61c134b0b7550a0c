// The warehouse card tells the EBI distributor the names and addresses of the warehouses that take part in the exchange.
#pragma once

#include "suite/parameters.h"
#include "suite/warehouse_list.h"

namespace dorva {

// Writes the card of the day, "EBI\MAG_0307.TXT" on 7 March, and says so. False, with a message, when it is not written.
bool ebi_magtxt(const WarehouseList& warehouses, std::string_view przeds = p_przds(), std::string_view zaklad = p_zkld());

}
