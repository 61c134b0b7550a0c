// Money is entered. Has a cash desk, a bank or the journal got it already? A payment is corrected by deleting it and entering it
// again, and the deleted one leaves its cash document and its posting there. Nothing stored links them, so what it has left can only
// be guessed:
//   1. The contractor's other payments are matched with their own entries. Some entries may remain.
//   2. The likeliest of these is taken, by its amount, its day and the document that it names.
//   3. If there is none, the deleted payment may have been typed for another contractor.
// The new money takes the place of that entry. An entry stays when it holds other money too, or when its cash document is still to be
// sent to the settlements, and the money is not recorded there twice.
#pragma once

#include "cashbank/registers/posting.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/sent_money.h"

namespace dorva {

// The cash document that the money of a saved payment has already.
EarlierEntry find_left_over_cash(const Payment& payment);
PostedAlready find_left_over_posting(const Payment& payment);
PostedAlready find_left_over_posting(const table::Kasa& kasa, const table::KasaObr& document); // the document is to be posted

}
