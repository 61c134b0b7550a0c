// A document that is paid in monthly instalments is registered as a document for each.
#pragma once

#include "settlements/register/registration.h"

#include <vector>

namespace dorva {

inline constexpr std::size_t instalment_number_width = 22; // leaves room for ":01" in the 25 characters that lists show

int pytaj_o_raty(Money value); // asks how many; 1 when the user gives up

// Instalments get equal shares of value and VAT, and the first also gets the remainder. They are numbered ":01", ":02" behind the
// document's number, and are due on the same day of each month.
std::vector<SettlementEntry> instalments_of(const SettlementEntry& document, int count);

// False, after a message, when instalments of an earlier sale with that number would stay beside the new ones, and so double it.
bool replaces_whole_sale(const std::vector<SettlementEntry>& instalments);

// The books know a sale in instalments as one document: by its own number, with its whole value.
std::string number_in_books(const table::Rozrach& document); // without the blanks around it
table::Rozrach as_in_books(const table::Rozrach& document);  // a detached record
// The documents that have the same name there, of whatever year; moves the cursor `namesake`.
Range namesakes_in_books(const table::Rozrach& document, table::Rozrach& namesake);

}
