// Deleting accounts that nothing uses. An account goes in one change with its turnovers, its assignments to goods and
// assets, and its share in the opening balances above it.
#pragma once

#include "tables/fk_konta.h"

#include <string_view>

namespace dorva {

void delete_account(table::FkKonta& account);         // asks first, and tells why the account has to stay
bool delete_matching_accounts(std::string_view year); // asks for a pattern; false when the user gives none

// Removes an account from the assignments of the installed programs, in the establishment that keeps the books; false when a
// lock is refused. Those of goods and of goods groups go only when both have the account. When posting meets an assignment
// that is left, it reports the missing account.
bool del_matkonta(std::string_view year, std::string_view number);

}
