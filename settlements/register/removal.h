// Documents leave the settlement register with all that belongs to them.
#pragma once

#include "platform/text/text.h"
#include "tables/rozrach.h"

namespace dorva {

class Transaction;

// Deletes a document with its payments, or an offset with its parts, in a change of its own. The caller has asked the user.
bool kasuj_rekord(table::Rozrach& document);
Lines losses_on_removal(const table::Rozrach& document); // for that question: the payments and prepayments that go with it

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
