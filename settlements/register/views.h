// Everything that settlements know of one contractor.
#pragma once

#include <string_view>

namespace dorva {

void K_rozrach(std::string_view contractor); // menu of the contractor's receivables, payables, payments, transfers and demands

}
