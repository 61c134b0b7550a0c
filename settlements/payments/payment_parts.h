// How a payment is divided among the documents that it pays.
#pragma once

#include "settlements/payments/payments.h"

namespace dorva {

// All that is to be paid of a document, with its VAT when the payment is split.
Payment::Part whole_of(RecordNumber document, bool split_pay);

// Gives the amount to the documents of the payment, in their order. What some of them give back goes to the others.
void divide(Money amount, Payment& payment);

// The user changes what each document gets of the amount. False on Esc.
bool wybierz_zapl(Money amount, Payment& payment, bool may_get_nothing);

// Checks of fields
bool spr_kw_dok(Money amount, Money owed, bool may_be_zero);
bool spr_kw_pod(Money vat, Money amount);
bool vat_fits(const Payment::Part& part); // of a split payment: what it leaves over can be paid, too

}
