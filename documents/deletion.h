// Removal of a document type.
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Dokument;
}

void kas_dokum(table::Dokument& type);            // deletes the type under the cursor, unless a document uses it
bool has_cash_documents(std::string_view symbol); // has any cash desk or bank account a document of this type?

}
