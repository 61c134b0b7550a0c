// The books keep what was posted for a document that has since been deleted, or renumbered without being posted again. A document
// that is entered in its place must not get there a second time.
#pragma once

#include "accounting/posting/posted_document.h"

namespace dorva {

namespace table {
struct Rozrach;
}

// The entries of the book under a document's name. Those that add up to nothing have been taken back.
PostedDocuments entries_of(const PostedDocument& document);
bool is_in_book(const PostedDocument& document);
// What the book gets of a document that is booked on the day.
Money in_zloty(Money value, const table::Rozrach& document, Date day);
Money booked_value(Money value, Money vat); // VAT is neither revenue nor a cost for a firm that pays and deducts it
// Who deducts VAT books the net amount. Only half the VAT on the costs of a car is deducted.
bool may_be_booked_as(Money amount, const table::Rozrach& document, Date day);

// Exchange differences bear the name of their invoice. Whether an entry is one beside the document's own, made by a payment that may be
// gone. `entries` are all among which it stands.
bool is_left_difference(const PostedDocument& entry, const PostedDocuments& entries, const table::Rozrach& document);

bool is_registered(const PostedDocument& posted, const std::string& side); // some document has the name of the posting

// Documents that the books have and the register has not, as they were posted there.
// For the document that the register has as the record `stored`, or had before an edit: its own entries, else those of documents
// whose place it may have taken.
PostedDocuments find_left_in_book(const table::Rozrach& document, RecordNumber stored);
// For one that has no posting of its own: those whose place it may have taken.
PostedDocuments find_left_in_journal(const table::Rozrach& document);

}
