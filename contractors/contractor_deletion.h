// Deletion of contractors, after the user has agreed to it. A contractor that any document names is never deleted.
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Kontrahe;
}

bool del_kontrah(table::Kontrahe& contractor); // one; reports the outcome, and is false when the contractor stays
void All_del_kontrah(std::string_view kind);   // every unused one of a kind; ends with a report on each

}
