// Interest documents: they charge the interest of one document, or of the documents of one late payment. The functions that
// write one return true when they have; they then offer its demand and its posting.
#pragma once

#include "settlements/interest/calculation.h"

#include <string_view>

namespace dorva {

struct Payment;

bool tworz_odsetki(const table::Rozrach& document); // asks on which amount and to which day, then goes on as odsetki_()

// Ask for the rate and the terms of payment.
bool odsetki_(const table::Rozrach& document, const Debt& debt, Date last_day);
// Each document of a saved payment is charged on what it was paid, up to the day of the payment. With `counts_payments` what was
// paid too much bears no interest, since it was never owed.
bool odsetki_(const Payment& late, bool counts_payments = true);

int ustaldni(std::string_view remarks); // days of late payment, as an interest document tells them in its remarks

}
