// Repair of the amounts still to pay.
#pragma once

#include "tables/rozrach.h"

namespace dorva {

void obl_do_zapl(table::Rozrach& document); // works out anew what is still to pay of the document

}
