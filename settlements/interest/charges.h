// What interest documents and interest notes share. Either is a charge: a document of the register, made here, that can be paid
// like any other.
#pragma once

#include "accounting/posting/posting.h"
#include "currency/rates.h"
#include "documents/numbering.h"
#include "tables/rozrach.h"

#include <optional>

namespace dorva {

std::string charge_symbol(bool is_note, std::string_view side, std::string_view currency);

// The next number of the charge's document type. Nothing, after a message, when the type is missing or wrongly defined.
std::optional<NewNumber> Ost_dok_noty(bool is_note, std::string_view side, std::string_view currency = {});

// Checks for forms; false after a message.
bool czy_nal(Date last_day, Date due);         // interest is charged to a day after the due day
bool sprawdz_date(Date pay_by, Date last_day); // the charge is not due before its own date

// A record in memory: the charge for this document's contractor, side and currency, with its symbol, date and due date.
table::Rozrach new_charge(bool is_note, const table::Rozrach& document, Date last_day);

// Puts `other` on the registered document with the name, contractor and currency of the charge, or on one in another currency
// that the journal could not tell from it.
bool find_namesake(const table::Rozrach& charge, table::Rozrach& other);

// Registers the charge, all of it to pay and with a free link number; `stored` then stands on it. False when a lock is refused
// and when another station has taken its name.
[[nodiscard]] bool append_charge(Transaction& change, const table::Rozrach& charge, table::Rozrach& stored);

// Sends it to full accounting, if the settings and the answer to the question say so.
void post_charge(const table::Rozrach& charge, const std::string& question, const PostedDocument& source, const RateOfDay& rate);

}
