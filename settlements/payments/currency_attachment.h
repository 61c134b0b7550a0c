// The attachment to a document in a foreign currency: its value in zloty and, once it is paid, its payments and the exchange
// difference.
#pragma once

#include "tables/rozrach.h"

#include <string_view>

namespace dorva {

void zal_dew(const table::Rozrach& document); // prints it for this document
void zal_dew(std::string_view side);          // asks for one document after the other

}
