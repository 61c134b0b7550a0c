// What a document type means to each program, as codes with a text each.
#pragma once

#include "platform/print/report.h"

#include <string_view>

namespace dorva {

namespace table {
struct Dokument;
}

// The form of these meanings (get_dane).
void show_attributes(const table::Dokument& type); // shows them until a key is pressed
void edit_attributes(table::Dokument& type);       // edits them in a detached record

std::string attribute_text(const Field& field);      // the text of the field's present code
Report::Labels attribute_labels(const Field& field); // all codes of the field, with their texts

}
