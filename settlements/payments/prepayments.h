// Prepayments pay the documents that come after them.
#pragma once

#include "tables/platnosc.h"
#include "tables/rozrach.h"

namespace dorva {

// Offers the contractor's prepayments, oldest first, as long as the document has something to pay. `propose`: yes is
// preselected. False: the user declined, so do not ask for the next instalment either.
bool real_ppl(table::Rozrach& document, bool propose);

void delete_prepayment(table::Platnosc& prepayment); // it stays, with a message, when another station has realised it

bool is_realised_prepayment(const table::Platnosc& payment);               // told by the form of payment that real_ppl writes
std::string loss_of_prepayment(Money amount, const std::string& currency); // the warning before such a payment is deleted

// A realised prepayment takes the day of its document, if that is the later one; its cash document and its posting keep the day
// of the money.
Date day_of_money(const table::Platnosc& payment);

}
