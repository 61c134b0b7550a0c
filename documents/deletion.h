// Removal of a document type.
#pragma once

namespace dorva {

namespace table {
struct Dokument;
}

void kas_dokum(table::Dokument& type); // the cursor's one, unless a document of it exists

}
