// Which interest documents and notes have charged an invoice. A charge does not store the days and amounts that it covered, so
// nothing can be deducted from a later one: the user is told of them, and invoice and charge are not removed without each other.
#pragma once

#include "platform/text/text.h"
#include "settlements/interest/document_state.h"

#include <vector>

namespace dorva {

class Transaction;
namespace table {
struct Platnosc;
}

struct EarlierCharge {
    std::string dokument, nr_dowodu;
    Date data_dok{}; // the last day charged; empty for a note of which only the invoice's mark is left
    Money do_zaplaty{};

    bool is_note() const;
    std::string name() const; // "Oo 12 z dnia 31.10.2023"
};
using EarlierCharges = std::vector<EarlierCharge>;

// The invoice's note, other notes that list it, and the interest documents that name it as their base or in their memo.
EarlierCharges charges_of(const table::Rozrach& invoice);

// Without those that have each charged one of the document's payments, but for the given one. An interest document of the day of a
// payment is taken to have charged only what was paid by then. Any other charge may have covered what was still unpaid.
EarlierCharges beyond_payments(EarlierCharges charges, const table::Rozrach& document, const Reduction& given = {});

Lines names_of(const EarlierCharges& charges);
Lines warning_of(const EarlierCharges& charges); // for a question; nothing when there are none
// Tells the user that they keep their amounts, if there are any. `change` is what they do not know of, in the genitive.
void warn_of_outdated(const EarlierCharges& charges, const std::string& change);

std::string listed_as_charged(const table::Rozrach& invoice); // its line in the memo of a collective interest document

// The registered invoices that an interest document charges; none for any other document.
std::vector<RecordNumber> invoices_of(const table::Rozrach& interest);

// For the question before a deletion: the charges of an invoice, or the invoices of an interest document.
Lines ties_of_interest(const table::Rozrach& document);

// The charges that depend on whether the payment is there: all of its document from that day on, but for those that have charged
// another payment. They keep their amounts when it is deleted, or entered late.
EarlierCharges charges_since(const table::Platnosc& payment);

// A step of a change that gives an invoice the name and date of `edited`: its notes and interest documents go on naming it.
[[nodiscard]] bool redirect_charges(Transaction& change, const table::Rozrach& invoice, const table::Rozrach& edited);

}
