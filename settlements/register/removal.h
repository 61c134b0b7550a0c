// Documents leave the settlement register with all that belongs to them.
#pragma once

#include "platform/text/text.h"
#include "tables/rozrach.h"

#include <optional>

namespace dorva {

class Transaction;

// Lines for the question before a document is deleted.
Lines effects_of_removal(const table::Rozrach& document); // what goes with it, and what the books keep
Lines loss_of_payments(const table::Rozrach& document);   // only the first of these

inline constexpr Text changed_meanwhile = "Inny ux`ytkownik zmienil` wl`as`nie ten dokument lub jego zapl`aty !"_t;

// Deletes a document with its payments, or an offset with its parts, in a change of its own. `seen` is value_less_payments() at
// the question: when another station has changed the document or its payments since, it stays, after a message.
bool kasuj_rekord(table::Rozrach& document, std::optional<Money> seen = {});

// A step of a change that renames or redates a document: interest notes and interest documents go on naming what they have
// charged.
[[nodiscard]] bool redirect_interest(Transaction& change, const table::Rozrach& document, const table::Rozrach& renamed);

bool czy_kompensata(const table::Rozrach& document); // it is an offset document
bool holds_offset(const table::Rozrach& document);   // an offset has settled a part of it

// Removes documents inside the caller's change. Messages wait for tell(), since no key may be awaited inside a change.
class Removal {
public:
    // Removes a document with its payments, or an offset with its parts. Corrections, offset documents and the documents of
    // an interest note become free again. False: the change must not go on.
    [[nodiscard]] bool remove(Transaction& change, table::Rozrach& document);
    void tell(bool done) const;

private:
    bool remove_offset(Transaction& change, table::Rozrach& document);
    bool remove_document(Transaction& change, table::Rozrach& document);

    Lines remark_, removed_;
};

}
