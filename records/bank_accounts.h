// Bank accounts in a record with the fields bank and konto, bank1 and konto1 and so on. Accounts of firms and taxpayers have dates.
#pragma once

#include "records/identifiers.h"

#include <functional>
#include <optional>

namespace dorva {

class Table;

void Pok_banki(Table& record); // shows the accounts until a key is pressed

// These edit the detached record of a form, which decides whether it is stored. Esc takes back only the item under the cursor.
void Dod_banki(Table& record); // all accounts, as contractors have them
// All but the first, which is on the record's own form, and the accounts for contributions and taxes.
void edit_further_accounts(Table& record);

// A host's own list of banks. When it is set, F2 in the name or number of an account fills both from it; the form shows the new
// values by itself (freshGet). It gives nothing when the user gives up.
extern std::function<std::optional<BankAccount>()> _F2_BankBlok_;

}
