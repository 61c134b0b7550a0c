// Recorded statements: named periods of a bank account, with the balances that the bank has reported.
#pragma once

#include "platform/table/transaction.h"
#include "tables/kasa.h"
#include "tables/wyciag.h"

#include <optional>

namespace dorva {

// The records of a bank account whose key in an order of WYCIAG, WYC_BANK or WYC_B_PO goes on with `parts`.
template <class... Parts> Range of_account(Order& order, const table::Kasa& kasa, const Parts&... parts)
{
    return order.range(kasa.przeds, kasa.zaklad, kasa.numer_ks, parts...);
}

// Reads the bank anew, after a question or a form. False, with a message: another station has deleted it.
bool refresh_bank(table::Kasa& kasa);

// Adds a statement with the account's next running number, and puts the cursor on it.
[[nodiscard]] bool append_statement(Transaction& change, const table::Kasa& kasa, table::Wyciag& statement);

// Receipts less payouts, both days included; without `from` since the first document. Nothing when the user stops the count.
std::optional<Money> DajObr(const table::Kasa& kasa, Date from, Date to);

struct Closing {
    Date day{};
    Money balance{};
};
Closing DajPopWyc(const table::Kasa& kasa, Date day); // of the last statement that ends before the day; empty without one

// The balance before a day, counted from the previous statement. Without one the count starts at 0, not at the account's opening
// balance.
std::optional<Money> daj_sald_pocz(const table::Kasa& kasa, Date day);

}
