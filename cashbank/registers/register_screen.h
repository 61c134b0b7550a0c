// The list of the cash desks or of the bank accounts.
#pragma once

#include "tables/kasa.h"

namespace dorva {

// Keeps the registers of a kind, and leads to their documents, reports and statements. `for_jpk`: a statement can be written
// as an audit file.
void Kasa(std::string_view typ, bool for_jpk = false);

// Puts the cursor on the register of this kind and currency that is to take an amount. The user is asked only when there are
// several, or none: one can then be added. False when the user gives up.
bool pick_register(table::Kasa& kasa, std::string_view typ, const std::string& currency, Money amount);

}
