// The transfer order for a payout that a cash desk or bank account has booked already.
#pragma once

namespace dorva {

namespace table {
struct Kasa;
struct KasaObr;
}

// Prints it for the contractor, amount and date of the document. Nothing is posted again.
void przel_zus(const table::Kasa& desk, const table::KasaObr& payout);

}
