// A document that was typed by hand goes on to the revenue-and-expense book and to the journal. Both know it as a whole: with all
// its instalments, and with the amounts that were merged in.
#pragma once

#include "settlements/register/registration.h"

#include <optional>

namespace dorva {

// Asks, as the settings say. `rate`: the one that has turned a value typed in zloty into the document's currency.
void post_document(const Registered& saved, std::optional<double> rate = {});

// For the question before a document is deleted: what the books have under its name, and will keep.
Lines postings_that_stay(const table::Rozrach& document);

}
