// A saved document goes on to the revenue-and-expense book. When the book has it already, it gets the change.
#pragma once

#include "accounting/posting/posted_document.h"
#include "settlements/register/registration.h"

#include <functional>
#include <optional>

namespace dorva {

// `in_zloty` converts an amount of the document, unless the user gives up. `is_unchanged` is asked again before it is posted.
void offer_to_book(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                   const Condition& is_unchanged);

// What the book has under the document's name in its year; nothing when that adds up to 0.
PostedDocuments entries_of(const table::Rozrach& document);

}
