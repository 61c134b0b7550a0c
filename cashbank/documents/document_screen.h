// The documents of a register in a month or a year.
#pragma once

#include "tables/kasa.h"

namespace dorva {

// Lists them alone or below their contractors, and adds, changes, deletes, prints and sends them.
void Dokumenty(table::Kasa& kasa);

}
