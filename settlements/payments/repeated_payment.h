// A deleted payment leaves its cash document and its posting, and nothing stored links them to it. But the sums show them: the
// registers, or the journal, then hold more of the contractor's money than the settlements. Money that is entered again takes
// the place of such a left-over, and is not recorded there twice.
#pragma once

#include "settlements/payments/payments.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <string>

namespace dorva {

// The cash document that a saved payment can replace, in any register; 0 when there is none.
RecordNumber find_left_over_cash(const Payment& payment);

// Like goes_to_accounting, for a saved payment. When the journal has a left-over of that amount, the question says so, is asked
// whatever the settings, and proposes "Nie".
bool goes_to_accounting_once(const std::string& question, const Payment& payment);

// The same for the exchange difference of a document's payment.
bool difference_goes_to_accounting_once(const std::string& question, const table::Rozrach& document,
                                        const table::Platnosc& payment, Money difference);

}
