// Documents that the user marks in the settlement register: for payment demands, or for one interest note.
#pragma once

#include "platform/table/order.h"

#include <string>
#include <vector>

namespace dorva {

using MarkedDocuments = std::vector<RecordNumber>;

// These mark the document under the cursor `rozrach`, or take its mark off. False: the user is to look at it again.
bool mark_for_demand(MarkedDocuments& marked);
bool mark_for_note(MarkedDocuments& marked); // tells why a document does not belong into the note

void mark_for_demand(MarkedDocuments& marked, Range documents); // from the cursor's one on, as many as there may be

std::string still_to_pay(const MarkedDocuments& marked); // "1 234.00 PLN + 56.00 EUR"

// Is the document under the cursor `rozrach` marked? It must not change then: a message says so.
bool Czy_w_nocie(const MarkedDocuments& marked);

}
