// Prepayments pay the documents that come after them.
#pragma once

#include "tables/rozrach.h"

namespace dorva {

// Offers the contractor's prepayments, oldest first, as long as the document has something to pay. `propose`: yes is
// preselected. False: the user declines, and would for a further document.
bool real_ppl(table::Rozrach& document, bool propose);

}
