// The form of a document type.
#pragma once

namespace dorva {

namespace table {
struct Dokument;
}

enum class TypeFrom {
    record,  // the cursor's type is changed
    nothing, // a new type
    current, // a new type like the cursor's
};
// Edits or adds a type. True when it was stored; the cursor then stands on it.
bool edycja1_d(table::Dokument& type, TypeFrom from);

// Edits what only the sales program uses: which price the documents of the type take.
void ed_dok_dod(table::Dokument& type);

// Installations differ in how many print formats a type has.
struct TypeVariant {
    int formats;
    int template_columns; // shown beside their names
    bool demands_euro;    // for the one-stop-shop procedure; otherwise it is recommended
};
const TypeVariant& type_variant();

}
