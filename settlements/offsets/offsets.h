// Offsets: receivables and payables that settle each other.
#pragma once

#include "tables/rozrach.h"

namespace dorva {

void wysw_komp(const table::Rozrach& offset); // shows the documents that it settled
void druk_komp(const table::Rozrach& offset); // prints it again

}
