// A saved document goes on to the journal, where it replaces the postings of what it was before.
#pragma once

#include "settlements/register/saved_document.h"

namespace dorva {

// For `zloty` see find_zloty(). `is_unchanged` is asked again before the document is posted.
void offer_to_journal(const SavedDocument& saved, std::optional<Converted>& zloty, const Condition& is_unchanged);

}
