// The two kinds of WarehouseList that the current establishment keeps in files: the marking of the warehouse register, and
// the warehouses that each operator works with. Both only guide the programs; they keep nobody from the data.
#pragma once

#include "suite/warehouse_list.h"
#include "tables/ho.h"

#include <optional>

namespace dorva {

std::string filt_mem();   // the file of the marking; by sp_filt_me one for each station
std::string op_fil_mag(); // the file of the operators' warehouses

WarehouseList saved_marking();
bool save_marking(const WarehouseList& marked); // false with a message

// The number under which an operator's warehouses are kept. One who has none is known by the table's own, wider number.
std::string number_of(const table::Ho& person);

// The warehouses of the operator with this number; empty: all. Without a number those of the current operator, who from
// level 5 on is never limited.
WarehouseList daj_mag_op(std::optional<std::string> number = {});
bool limit_operator(std::string_view number, const WarehouseList& warehouses); // false with a message

}
