// Before a cash document is sent on: has its money got there already? It may have come from a payment that was typed, from a
// transfer order, or from the same document before it was deleted and entered again.
#pragma once

#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Kasa;
struct KasaObr;
}

// Warnings that name the payment in the settlements, or the posting in the journal. Empty when there is none.
Lines find_paid_already(const table::Kasa& kasa, const table::KasaObr& document);
Lines find_posted_already(const table::Kasa& kasa, const table::KasaObr& document);

}
