// Money is entered. Has a cash desk, a bank or the journal got it already? A payment is corrected by deleting it and entering it
// again, and the deleted one leaves its cash document and its posting there. Nothing stored links them, so what it has left can only
// be guessed:
//   1. The contractor's other payments are matched with their own entries. Some entries may remain.
//   2. The likeliest of these is taken, by its amount, its day and the document that it names.
//   3. If there is none, the deleted payment may have been typed for another contractor.
// By default the new money takes the place of that entry. But the entry stays, and the money is not recorded there twice, when
//   - it has other money too, or only a part of this money,
//   - its cash document is still to be sent to the settlements,
//   - it was not made by a payment, but by a bank's statement, in a collective posting or by hand in the journal.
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
