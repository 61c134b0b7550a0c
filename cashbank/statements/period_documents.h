// The documents of a bank account in the period of a statement, to check one against the other.
#pragma once

#include "tables/kasa.h"
#include "tables/wyciag.h"

namespace dorva {

// Only shows them. False, after a message: no type of payment suits the account's currency.
bool Dokumenty_wyc(const table::Kasa& kasa, const table::Wyciag& statement, bool for_jpk = false);

}
