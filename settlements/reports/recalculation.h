// Repair of the amounts still to pay.
#pragma once

#include "tables/rozrach.h"

namespace dorva {

// Asks, then works out anew from values and payments what is still to pay of the document, its base and their corrections, in one
// change. The user says whether corrections count in their base; they then have nothing left to pay themselves.
void obl_do_zapl(table::Rozrach& document);

}
