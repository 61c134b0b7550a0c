// Interest documents: they charge the interest of one document, or of the documents of one late payment. The functions that
// write one return true when they have; they then offer its demand and its posting. They refuse, with a message, when another
// station has meanwhile changed what a document bears, or charged it.
#pragma once

#include "settlements/interest/calculation.h"

#include <string_view>

namespace dorva {

struct Payment;

bool tworz_odsetki(const table::Rozrach& document); // asks on which amount and to which day, then goes on as odsetki_()

// Ask for the rate and the terms of payment, and name earlier charges before they save.
bool odsetki_(const table::Rozrach& document, const Debt& debt, Date last_day);
// Charges each document of a saved payment on its own part. With `counts_payments` the late payments and lowering corrections
// since the document's latest interest document are charged with it.
bool odsetki_(const Payment& late, bool counts_payments);

int ustaldni(std::string_view remarks); // days of late payment, as an interest document tells them in its remarks

}
