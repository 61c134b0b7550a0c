// Old documents with nothing left to pay leave the register, with their payments. No document that stays is changed: an invoice
// goes together with its corrections and an offset with all its documents on both sides, or they all stay. An invoice also
// stays while its interest is unpaid, and an interest document while one of its invoices stays.
#pragma once

#include <string_view>

namespace dorva {

void Usun_rozr(std::string_view side); // asks up to which days and for whom, then removes them

}
