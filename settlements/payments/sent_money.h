// Before a cash document is sent on: has its money got there already? It may have come from a payment that was typed, from a
// transfer order, or from the same document before it was deleted and entered again.
#pragma once

#include "platform/table/order.h"
#include "platform/text/text.h"

#include <set>
#include <vector>

namespace dorva {

struct Transfer;
namespace table {
struct Kasa;
struct KasaObr;
}

// Warnings that name the payment in the settlements, or the posting in the journal. Empty when there is none.
Lines find_paid_already(const table::Kasa& kasa, const table::KasaObr& document);
Lines find_posted_already(const table::Kasa& kasa, const table::KasaObr& document);
// The same for an order; `document` is its own cash document, 0 when it has none.
Lines find_posted_already(const Transfer& order, RecordNumber document);
// Those documents of a register that were sent to the journal, or whose money has got there as above. They may be thousands.
std::set<RecordNumber> find_posted_among(const std::vector<RecordNumber>& documents, const table::Kasa& kasa);

}
