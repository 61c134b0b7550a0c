// Documents leave the settlement register with all that belongs to them.
#pragma once

#include "platform/text/text.h"
#include "tables/rozrach.h"

#include <functional>
#include <map>

namespace dorva {

class Transaction;

// The money that goes with a document. An agreement to a removal holds only while this is as it was at the question.
struct MoneyAtStake {
    Money value;
    std::map<RecordNumber, Money> payments;
    bool operator==(const MoneyAtStake&) const = default;
};
MoneyAtStake money_at_stake(const table::Rozrach& document);
// Lines for that question: what becomes of its payments, prepayments, corrections and interest. An entry that takes its place may
// keep the last two. Before a deletion the user is also told which postings stay behind.
Lines losses_on_removal(const table::Rozrach& document, const table::Rozrach* successor = nullptr);
Lines effects_of_removal(const table::Rozrach& document);
inline constexpr Text changed_meanwhile = "Inny ux`ytkownik zmienil` wl`as`nie ten dokument lub jego zapl`aty !"_t;

// Deletes a document with its payments, or an offset with its parts, in a change of its own. `agrees` asks the user, and asks
// anew when another station has changed the money at stake or charged interest; without it the caller has asked.
bool kasuj_rekord(table::Rozrach& document, const std::function<bool(const Lines& effects)>& agrees = {});

// A step of a change that renames or redates a document: interest notes and interest documents go on naming what they have charged.
[[nodiscard]] bool redirect_interest(Transaction& change, const table::Rozrach& document, const table::Rozrach& edited);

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
