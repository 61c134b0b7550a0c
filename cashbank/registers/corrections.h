// The three ways in which the operator sets a balance of a register.
#pragma once

#include "tables/kasa.h"

#include <optional>

namespace dorva {

// Both count the documents, show the result beside the stored balance, and store it when the user agrees.
void correct_balance(table::Kasa& kasa); // of the register itself (Daj_kwoty, when it corrects)
void wyl_st_vat(table::Kasa& kasa);      // of the VAT account of a bank

// The VAT parts of a bank's receipts less those of its payouts. Nothing when the user stops the count.
std::optional<Money> st_vat_doki(const table::Kasa& kasa);

void type_balance(table::Kasa& kasa); // any amount, whatever the documents say

}
