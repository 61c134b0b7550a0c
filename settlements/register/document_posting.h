// A document that was typed by hand goes on to the revenue-and-expense book and to the journal.
#pragma once

#include "settlements/register/saved_document.h"

namespace dorva {

void post_document(const SavedDocument& saved); // asks, as the settings say

// For the question before a document is deleted: which books hold it, or its series of instalments, and will keep it.
Lines postings_that_stay(const table::Rozrach& document);

}
