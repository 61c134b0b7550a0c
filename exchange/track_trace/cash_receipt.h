// Money received for tobacco is reported to the track-and-trace system.
#pragma once

#include "cashbank/registers/posting.h"

#include <span>

namespace dorva {

namespace table {
struct KasaObr;
}

// Writes the report of the kind "Fi" when the settings that ttr_ini has loaded switch it on, and tells its own failures.
void report_cash_receipt(const table::KasaObr& document, std::span<const CashPosting::TracedPayment> paid = {});

}
