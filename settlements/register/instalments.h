// A document that is paid in monthly instalments is registered as a document for each.
#pragma once

#include "settlements/register/registration.h"

#include <vector>

namespace dorva {

inline constexpr std::size_t instalment_number_width = 22; // of such a document: lists show 25 characters

int pytaj_o_raty(Money value); // asks how many; 1 when the user gives up

// Equal shares of value and VAT, what is left over in the first; numbers ":01", ":02" behind that of the document; due on the
// same day of each month.
std::vector<SettlementEntry> instalments_of(const SettlementEntry& document, int count);

}
