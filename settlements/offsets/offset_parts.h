// What an offset has settled.
#pragma once

#include "tables/rozrach.h"

namespace dorva {

void wysw_komp(const table::Rozrach& offset); // shows the parts of both sides, for the offset document of either

}
