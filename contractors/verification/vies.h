// Asks the European VIES service whether the contractors' VAT numbers are valid, and shows the answer.
#pragma once

#include "suite/period.h"

#include <string_view>

namespace dorva {

namespace table {
struct ContractorRecord;
}

void sprvies(const table::ContractorRecord& contractor);
void sprvies(std::string_view kontrahent);                                        // the contractor with this number
void sprvies(std::string_view rodz_ewid, std::string_view nr_ewid, Period month); // all contractors of a VAT register's month

}
