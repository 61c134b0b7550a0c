// A saved document goes on to the journal, where it replaces the postings of what it was before.
#pragma once

#include "settlements/register/saved_document.h"

namespace dorva {

void offer_to_journal(const SavedDocument& saved, std::optional<Converted>& zloty); // see find_zloty()

}
