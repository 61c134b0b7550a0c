// Settlements that came from an entry of the VAT register, when that entry goes.
#pragma once

#include <string_view>

namespace dorva {

enum class OfVatEntry { ask, remove, unlink };

// Removes the documents and payments that carry this reference, or only takes the reference off them: all or none. False when
// nothing was changed because a lock was refused, or, after a message, because an offset has settled one of the documents.
bool del_rozr(std::string_view odnosnik, OfVatEntry co = OfVatEntry::ask);

}
