// Removal of a document type.
#pragma once

namespace dorva {

namespace table {
struct Dokument;
}

void kas_dokum(table::Dokument& type); // deletes the type under the cursor, unless a document uses it

}
