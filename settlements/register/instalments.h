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

// Is it the document of this number and year, or an instalment of it? The number comes without the blanks around it.
bool is_of_sale(const table::Rozrach& document, std::string_view number, int year);

// The books know a sale in instalments as one document: by its own number, with its whole value.
std::string number_in_books(const table::Rozrach& document); // without the blanks around it
table::Rozrach as_in_books(const table::Rozrach& document);  // a detached record
// The documents that have the same name there, of whatever year; moves the cursor `namesake`.
Range namesakes_in_books(const table::Rozrach& document, table::Rozrach& namesake);

}
