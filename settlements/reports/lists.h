// The printed lists of settlement documents and payments, with columns that the user chooses. Totals keep currencies apart.
#pragma once

#include "contractors/contractors.h"

#include <string_view>

namespace dorva {

// `side` is side::receivable or side::payable. The kind of contractors matters in the lists by contractor only.

enum class SettlementList { documents, documents_by_contractor, balance_confirmations };
bool g_rozrach(SettlementList list, std::string_view side,
               std::string_view kind = contractor_kind::all); // false when the tables cannot be opened

// The sums of receipts and payouts are of both sides.
enum class PaymentList { payments, payments_by_contractor, prepayments, prepayments_by_contractor, sums_by_contractor };
void g_platnosc(PaymentList list, std::string_view side, std::string_view kind = contractor_kind::all);

// The records, sorted in the Polish alphabet by a key that no order of their table has. Shows its progress.
Range rob_ind(const Range& records, const std::function<std::string()>& key);

}
