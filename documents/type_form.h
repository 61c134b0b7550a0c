// The form of a document type.
#pragma once

#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Dokument;
}

// Installations differ in how many print formats a type has.
struct TypeVariant {
    int formats;
    int template_columns;        // shown beside their names
    bool demands_euro;           // for the one-stop-shop procedure; otherwise it is recommended
    bool markings_need_register; // otherwise a meaning in stock is enough
    Text markings_question;
};
inline constexpr TypeVariant two_formats{2, 50, false, false, "Chcesz ustawic` domys`lne oznaczenia dokumento`w dla JPK_V7?"_t},
    four_formats{4, 25, true, true, "Chcesz ustawic` domys`lne oznaczenia dokumento`w dla JPK?"_t};

enum class TypeFrom {
    record,  // the cursor's type is changed
    nothing, // a new type
    current, // a new type like the cursor's
};
// Edits or adds a type: name, attributes, print formats, VAT register, markings, numbering. True when it was stored; the cursor
// then stands on it.
bool edycja1_d(table::Dokument& type, TypeFrom from, const TypeVariant& variant);

// Edits what only the sales program uses: which price the documents of the type take.
void ed_dok_dod(table::Dokument& type);

}
