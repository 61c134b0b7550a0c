// Payment demands.
#pragma once

#include "settlements/register/marked_documents.h"

namespace dorva {

void druk_przel(const MarkedDocuments& documents); // prints demands for these documents

// Prints the demand to pay an interest document. `zaplaty`: the documents that it was charged for, to be listed in the letter.
void wezwanie(const table::Rozrach& interest, const std::vector<RecordNumber>& zaplaty = {});
void podl_odsetki(const table::Rozrach& interest); // shows for which documents this interest was charged

}
