// A document that was typed by hand goes on to the revenue-and-expense book and to the journal.
#pragma once

#include "settlements/register/registration.h"
#include "tables/rozrach.h"

#include <vector>

namespace dorva {

enum class FormUse { new_document, copy, edit };

// What the document form has saved.
struct SavedDocument {
    FormUse use;
    const table::Rozrach& before; // what the form opened with: blank, the source of the copy, or the edited entry
    const table::Rozrach& after;  // as typed, under the number of the whole series; its value is given below
    bool replaces_edited;         // the edited entry was updated or removed, not kept beside the new one
    std::vector<SavedAs> entries; // one, or one for each instalment of a new series
    Money wartosc{}, wartosc_n{}; // in zloty, unless it was typed in the currency; in a foreign currency, else 0
    bool is_correction;
    Date base_day{};           // of the corrected document; empty when there is none
    Overwritten overwritten{}; // the namesake that the user has chosen to replace
    RecordNumber stored = 0;   // the first of the entries, in the register
};

void post_document(const SavedDocument& saved); // asks, as the settings say

// For the question before a document is deleted: which books hold it, or its series of instalments, and will keep it.
Lines postings_that_stay(const table::Rozrach& document);

}
