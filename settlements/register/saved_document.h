// What the document form has saved, and what both the book and the journal need to know of it.
#pragma once

#include "accounting/posting/posted_document.h"
#include "currency/conversion.h"
#include "platform/text/text.h"
#include "settlements/register/registration.h"
#include "tables/rozrach.h"

#include <optional>
#include <vector>

namespace dorva {

struct SavedDocument {
    const table::Rozrach& before; // what the form opened with: blank, the source of the copy, or the edited entry
    const table::Rozrach& after;  // as typed, under the number of the whole series; its value is given below
    bool replaces_edited = false; // the edited entry was updated or removed, not kept beside the new one
    std::vector<SavedAs> entries; // one, or one for each instalment of a new series
    Money wartosc{}, wartosc_n{}; // in zloty, unless it was typed in the currency; in a foreign currency, else 0
    bool is_correction = false;
    Date base_day{};           // of the corrected document; empty when there is none
    Overwritten overwritten{}; // the namesake that the user has chosen to replace
    RecordNumber stored = 0;   // the first of the entries, in the register

    bool was(SavedAs how) const; // at least one of the entries
    bool is_addition() const;    // the amount was merged into another entry
    Money value() const;         // in the currency of the document
    // A new sale in instalments counts as one document. False for an amount that was merged, and for a single instalment.
    bool find_registered(table::Rozrach& document) const;
};

// Converts the value to zloty, in which the books are kept, unless `zloty` has it already. False when the user gives up.
bool find_zloty(const SavedDocument& saved, std::optional<Converted>& zloty);

// For one that the register has, or had, as the record `stored`.
PostedDocument as_posted(const table::Rozrach& document, RecordNumber stored);

// The whole sale, if the document is an instalment.
std::optional<PostedDocument> series_of(const table::Rozrach& document);

// A sale in instalments is posted as a whole. True, with a message, when the saved document is a part of one that the books hold.
bool is_posted_with_series(const SavedDocument& saved, bool (*books_hold)(const PostedDocument&), Text in_books);

}
