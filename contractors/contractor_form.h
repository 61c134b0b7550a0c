// The contractor under the cursor `kontrahe`: the form that changes or adds one, his documents, and his deletion.
#pragma once

#include "contractors/contractors.h"

#include <string_view>

namespace dorva {

namespace table {
struct Delnagl;
}

// The form. True: the contractor is stored, and the cursor stands on him.
bool dane_kontrah();                                // changes the cursor's contractor
bool dane_kontrah(const table::Kontrahe& prepared); // adds one: dane_kontrah(new_contractor(kind))

// A detached record with what a new contractor starts with. Whoever knows more of him fills it in.
table::Kontrahe new_contractor(std::string_view kind = contractor_kind::all);
table::Kontrahe new_contractor(const table::Delnagl& order); // the payer of an electronic order

void show_dod(); // information window with the additional data

// Deletion, once the user has agreed to it. A contractor stays while any document of the enterprise holds him.
bool del_kontrah();                          // the cursor's contractor
void All_del_kontrah(std::string_view kind); // every one that no document holds
void daj_k_doki();                           // lists the documents

}
