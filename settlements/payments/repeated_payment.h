// A deleted payment leaves its cash document and its postings, and nothing stored links them to it. When it is entered again they
// are told by their day, their amount and the paid document, and by the lack of another payment that they could belong to.
#pragma once

#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <vector>

namespace dorva {

// The amounts, without a sign, of the document's other payments that go in the same direction as this one.
std::vector<Money> other_payments(const table::Rozrach& document, const table::Platnosc& payment);

// The sum, without a sign, of the contractor's payments and prepayments of this one's day, currency and direction, with itself.
Money paid_that_day(const table::Platnosc& payment);

// Like goes_to_accounting, for a payment or for its exchange difference. When the journal has that amount already, the question
// says so, is asked whatever the settings, and proposes "Nie".
bool goes_to_accounting_once(const std::string& question, const table::Rozrach& document, const table::Platnosc& payment,
                             std::optional<Money> difference = {});

}
