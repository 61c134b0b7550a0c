/*
 * Offers the same functions without any reporting: ttr_ini succeeds, receipts are ignored,
 * reporting is off.
 */
#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/cash_receipt.h"

namespace dorva {

TrackTraceStart ttr_ini(bool)
{
    return {};
}

void report_cash_receipt(const table::KasaObr&, std::span<const CashPosting::TracedPayment>) {}

bool reports_track_trace()
{
    return false;
}

}
