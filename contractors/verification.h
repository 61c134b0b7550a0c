// Contractors in public registers, each reached through a program of its own.
#pragma once

#include "platform/table/order.h"

#include <span>

namespace dorva {

namespace table {
struct ContractorRecord;
}

// Asks for a NIP and fills a detached record with what the statistical office (GUS) knows of it. False: nothing was fetched.
bool KontZInter(table::ContractorRecord& contractor);

void sprvies(const table::ContractorRecord& contractor);     // checks the EU VAT number in VIES
void akn_sprawdz(const table::ContractorRecord& contractor); // checks that the contractor is an active VAT payer

bool WerBiaLi(std::span<const RecordNumber> contractors); // checks them on the White List; true when it answered

}
