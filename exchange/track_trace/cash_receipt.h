// Money received for tobacco is reported to the track-and-trace system.
#pragma once

#include "platform/table/order.h"
#include "platform/text/money.h"

#include <span>

namespace dorva {

namespace table {
struct KasaObr;
}

struct TracedPayment {
    RecordNumber document; // of ROZRACH
    Money kwota;
};

// Writes the report of the kind "Fi" when the settings that ttr_ini has loaded switch it on, and tells its own failures.
void report_cash_receipt(const table::KasaObr& document, std::span<const TracedPayment> paid = {});

}
