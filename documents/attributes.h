// What a document type means to each program, as codes with a text each.
#pragma once

#include "platform/print/report.h"

#include <string_view>

namespace dorva {

namespace table {
struct Dokument;
}

// get_dane
void show_attributes(const table::Dokument& type); // until a key is pressed
void edit_attributes(table::Dokument& type);       // of a detached record

std::string attribute_text(const Field& field);      // what its code stands for
Report::Labels attribute_labels(const Field& field); // all its codes

}
