// Adding, changing and deleting the warehouses of the current establishment.
#pragma once

#include "tables/id_magaz.h"
#include "tables/set_nagl.h"

namespace dorva {

// The form of a new warehouse, or of the cursor's. True when it was stored; the cursor is then on it.
bool edyc_mag(table::IdMagaz& warehouse, bool is_new);

// Deletes the cursor's warehouse with the folder of its SET device. False when it stays: it has stock cards, the device has
// documents that were not transferred, or its folder cannot be removed.
bool del_mag(table::IdMagaz& warehouse);

// Warns when a SET device serves the warehouse. False, with a message, only when that cannot be found out.
bool set_del_mag(int magazyn);
// May the folder of the warehouse's SET device go? False, with a message, when documents wait there.
bool set_del_mozna(int magazyn);
bool doki_w_sys(table::SetNagl& documents); // have all documents of a device been transferred?

}
