// Documents that the user marks in the settlement register: for payment demands, or for one interest note.
#pragma once

#include "tables/rozrach.h"

#include <map>
#include <string>
#include <vector>

namespace dorva {

struct MarkedDocuments : std::vector<RecordNumber> {
    using vector::vector;
    MarkedDocuments(vector numbers) : vector{std::move(numbers)} {}

    std::map<RecordNumber, std::string> notes; // what note_on() told of each document when it was marked for a note
};

std::string note_on(const table::Rozrach& document); // the interest note that has charged it last: "No 5/23", or nothing

// These mark the document, or take its mark off. False: the cursor of the list is to stay on it.
bool mark_for_demand(MarkedDocuments& marked, const table::Rozrach& document);
bool mark_for_note(MarkedDocuments& marked, const table::Rozrach& document); // tells why a document does not belong into the note

// Marks as many documents of the range as there may be, from the one under its cursor on.
void mark_all_for_demand(MarkedDocuments& marked, table::Rozrach& cursor, Range documents);

std::string still_to_pay(const MarkedDocuments& marked); // "1 234.00 PLN + 56.00 EUR"

// True when the document is marked for a note and therefore must not change; it tells the user so.
bool Czy_w_nocie(const MarkedDocuments& marked, const table::Rozrach& document, bool tells = true);

}
