// The payment demand of one document: an invoice, or the interest that was charged for one.
#pragma once

#include "cashbank/transfers/register_entry.h"
#include "settlements/demands/letter.h"
#include "tables/rozrach.h"

#include <optional>
#include <vector>

namespace dorva {

// Prints the demand to pay what is left of an interest document. `zaplaty`: the documents to be listed in the letter; they are
// read through a cursor of their own (get_rozrach).
void wezwanie(const table::Rozrach& interest, const std::vector<RecordNumber>& zaplaty = {});
void podl_odsetki(const table::Rozrach& interest); // shows for which documents this interest was charged

// Prints a demand for each of the documents, or for the current one when none is given. The dates of the letters are proposed
// from the current document's due date, and asked for each letter or, without `czy_pytac`, once. A document of which
// nothing is owed gets no letter.
void r_wezwanie(const table::Rozrach& current, std::vector<RecordNumber> dok_wezw = {}, bool czy_pytac = true);

// The two steps of a demand, for programs with a dialogue of their own.

// The demand of a document, or without `czy_rach` of an interest document, with the document's dates. Nothing, after a message,
// when the establishment or the base of the interest is missing.
std::optional<Demand> przyg(const table::Rozrach& document, bool czy_rach);

// Prints the letter and gives its entry for the register, to be made when the printout has been delivered. When there is no
// template, a line of the printout says so and nothing is given. `wybr_plik` numbers the template; with 0 the setting rr_wezwani
// decides whether the user chooses. A variant chosen for an interest demand is written back.
std::optional<RegisterEntry> druk_w(PrintJob& job, const Demand& demand, int& wybr_plik);

}
