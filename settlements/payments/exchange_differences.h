// Money in a foreign currency is worth more or less on the day of its payment than when the document was issued.
#pragma once

#include "currency/rate_register.h"
#include "currency/rates.h"
#include "platform/text/text.h"

namespace dorva {

struct Payment;
namespace table {
struct Rozrach;
}

bool is_of_foreign_type(const table::Rozrach& document); // only such documents have exchange differences

// In zloty and not rounded. A gain is positive on either side.
double exchange_difference(std::string_view side, Money paid, double rate_of_document, double rate_of_payment);

// Settles the differences of a saved payment, document by document: asks for both rates, stores them with the document and its
// payment, and offers the posting and the attachment.
void Roznice(const Payment& payment);

// The lookup behind a rate field. Without `pick` it finds the rate with this number; with it the user picks a rate in the
// register, which begins at that one. Nothing when there is no such rate, or the user gives up.
std::optional<Rate> wyb_walut(std::string_view id, std::optional<RatePick> pick = {});

}
