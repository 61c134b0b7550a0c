// The books keep what was posted for a document that has since been deleted, or renumbered without being posted again. A document
// that is entered in its place must not get there a second time.
#pragma once

#include "accounting/posting/book.h"
#include "accounting/posting/earlier_postings.h"

#include <vector>

namespace dorva {

// The entries of the book under a document's name. Those that add up to nothing have been taken back.
std::vector<BookedAmount> entries_of(const PostedDocument& document);

// Documents that the books have and the register has not, as they were posted there. The cost of a transfer order has no name.
using FormerDocuments = std::vector<PostedDocument>;

// For a registered document: its own entries, else those of documents whose place it may have taken.
FormerDocuments find_left_in_book(const table::Rozrach& document);
// For one that has no posting of its own: those whose place it may have taken.
FormerDocuments find_left_in_journal(const table::Rozrach& document);

}
