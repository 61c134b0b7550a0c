// The form that changes or adds a contractor.
#pragma once

#include "contractors/contractors.h"

#include <string_view>

namespace dorva {

namespace table {
struct Delnagl;
}

void edyt_kontr(table::Kontrahe& contractor); // edits and stores the record under this cursor
// Adds a contractor, beginning with the prepared values. True: it is stored, and `cursor` stands on it.
bool dane_kontrah(table::Kontrahe& cursor, const table::Kontrahe& prepared);

// The values that a new contractor starts with, as a detached record to which a caller may add what it knows.
table::Kontrahe new_contractor(std::string_view kind = contractor_kind::all);
void take_payer(table::Kontrahe& contractor, const table::Delnagl& order); // fills in the payer of an electronic order

}
