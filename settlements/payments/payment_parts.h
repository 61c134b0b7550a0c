// How a payment is divided among the documents that it pays.
#pragma once

#include "settlements/payments/payments.h"

namespace dorva {

// All that is still to pay of a document, with its VAT when the payment is split.
Payment::Part whole_of(RecordNumber document, bool split_pay);

// Spreads the amount over the documents in their order. A document with a negative amount to pay adds to what the others get.
void divide(Money amount, Payment::Parts& parts);

// Corrects the VAT of parts that are paid out of this amount and its VAT: they never have more than that VAT together, and have
// more than their own when the rest of the amount is too small for the rest of the VAT.
void divide_vat(Money vat, Money amount, Payment::Parts& parts);

// The list, with its keys (klaw_men), in which the user changes what each document gets. An amount above 0 is first spread over
// the documents, and they cannot get more than that together. The same holds for a negative amount that a cash document has
// `booked`. Documents left with 0 drop out.
void wybierz_zapl(Payment::Parts& parts, Money amount, bool booked);

// Checks of fields; false after a message.
bool spr_kw_dok(Money amount, Money owed, bool may_be_zero); // the amount is within what the document has to pay
bool spr_kw_pod(Money vat, Money amount);                    // the VAT part is within the amount
bool is_vat_payable(const Payment::Part& part);              // the document owes this VAT, and the rest can be paid later

void op_suma(Money amount); // shows "Suma: " below a list of amounts

}
