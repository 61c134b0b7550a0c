// An imported statement waits in WYC_BANK, with its operations in WYC_B_PO, until these become documents of the bank account.
#pragma once

#include "platform/table/transaction.h"
#include "tables/kasa.h"
#include "tables/wyc_b_po.h"
#include "tables/wyc_bank.h"

namespace dorva {

// The operations of a statement whose key in an order of WYC_B_PO goes on with `parts`.
template <class... Parts> Range of_statement(Order& order, const table::WycBank& imported, const Parts&... parts)
{
    return order.range(imported.przeds, imported.zaklad, imported.numer_ks, imported.numer, parts...);
}

// Imports the statements of a file that are new to the account, in one change, and puts the cursor on the first. Those that stand
// together in the file become one, under the first number. The user is told of known statements, and decides about doubtful ones
// and about operations that do not add up to the balances. False, after a message or the user's refusal: nothing was imported.
bool File2Bazy(const table::Kasa& kasa, table::WycBank& imported, const std::string& path);

[[nodiscard]] bool erase_import(Transaction& change, table::WycBank& imported); // with its operations
bool usun_wyc_b(table::WycBank& imported);                                      // the same in a change of its own

}
