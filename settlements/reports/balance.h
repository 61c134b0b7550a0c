// The balance of receivables and payables in a period, per currency.
#pragma once

#include "currency/currency_totals.h"
#include "settlements/reports/list_period.h"

#include <string_view>

namespace dorva {

class Progress;

enum class BalanceOf { all_together = 1, range_of_contractors, one_contractor };
void Bilans(BalanceOf whom); // asks for the contractors and the period, and prints it

struct SideAmounts {
    Money receivable, payable;
    Money difference() const { return receivable - payable; }
};
using SideTotals = CurrencyTotals<SideAmounts>;

// Adds what a document has to pay on the day, or now when the day is empty.
void Policz(const table::Rozrach& document, SideTotals& totals, Date day = {});
// Adds a payment unless it is later than the day. A prepayment counts for the opposite side: one that was received is owed.
void Policz(const table::Platnosc& payment, SideTotals& totals, Date day = {});

// Prepayments count on both bases.
namespace balance_basis {
inline constexpr int documents = 1, payments = 2;
}
struct BalanceTerms {
    Days period;
    int basis = balance_basis::documents;
    Date day{}; // on which the documents are taken; empty: now
};

// An empty `contractor` means all of them. Esc ends the work by Stop.
SideTotals balance_of(std::string_view contractor, const BalanceTerms& terms, Progress& progress);

}
