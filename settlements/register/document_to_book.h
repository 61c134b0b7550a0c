// A saved document goes on to the revenue-and-expense book. When the book has an entry of what it was before, that entry is made to
// follow its new value or month.
#pragma once

#include "settlements/register/saved_document.h"

namespace dorva {

// For `zloty` see find_zloty(). `is_unchanged` is asked again before the document is posted.
void offer_to_book(const SavedDocument& saved, std::optional<Converted>& zloty, const Condition& is_unchanged);

}
