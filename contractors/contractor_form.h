// The contractor under the cursor `kontrahe`: the form that changes or adds one, and his deletion.
#pragma once

#include "contractors/contractors.h"

#include <string_view>

namespace dorva {

namespace table {
struct Delnagl;
}

void edyt_kontr();                                  // the form of the cursor's contractor
bool dane_kontrah(const table::Kontrahe& prepared); // that of a new one; true: he is stored, and the cursor stands on him

// What a new contractor starts with, a detached record. Whoever knows more of him fills it in.
table::Kontrahe new_contractor(std::string_view kind = contractor_kind::all);
void take_payer(table::Kontrahe& contractor, const table::Delnagl& order); // that of an electronic order

void show_dod(); // information window with the additional data

// Deletion, once the user has agreed to it. A contractor stays while any document of the enterprise holds him.
bool del_kontrah();                          // the cursor's contractor
void All_del_kontrah(std::string_view kind); // every one that no document holds

}
