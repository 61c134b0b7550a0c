// Interest documents and notes name the invoices that they have charged.
#pragma once

#include "tables/rozrach.h"

#include <string>

namespace dorva {

class Transaction;

std::string listed_as_charged(const table::Rozrach& invoice); // its line in the memo of a collective interest document

// A step of a change that gives an invoice the name and date of `renamed`: its notes and interest documents go on naming it.
[[nodiscard]] bool redirect_charges(Transaction& change, const table::Rozrach& invoice, const table::Rozrach& renamed);

}
