// Contractors in public registers, each reached through a program of its own.
#pragma once

#include "platform/table/order.h"

#include <span>

namespace dorva {

namespace table {
struct ContractorRecord;
}

bool KontZInter(table::ContractorRecord& contractor); // asks for a NIP and fills in what the GUS register knows of it

// The contractor under the cursor `kontrahe`
void sprvies();     // in VIES
void akn_sprawdz(); // is he an active VAT payer?

bool WerBiaLi(std::span<const RecordNumber> contractors); // the White List; true when it answered

}
