/*
 * Removes a document from the register together with what hangs on it. `Removal::remove` decides
 * between three cases: an offset goes with its parts and its counterpart on the other side, a
 * document settled by an offset is refused, and another one goes after its corrections, interest
 * marks and payments have been dealt with. It works inside the caller's transaction and only
 * collects remarks and log lines; tell() issues them once that has ended. A false result means
 * that the caller must not commit, since some steps may already have been made.
 */
#include "settlements/register/removal.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/interest/earlier_charges.h"
#include "settlements/register/amounts.h"
#include "settlements/register/document_posting.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/side.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

constexpr int document_removed = 7000; // in the operations log

// Gives back what the parts of an offset have settled, and erases them.
bool remove_parts(Transaction& change, const table::Rozrach& offset, const std::string& other_contractor)
{
    table::Platnosc part;
    table::Rozrach settled;
    // The symbol and number of an offset may occur with other contractors too, so parts are
    // limited to the two that it involves.
    Range parts = part.by_offset_document.range(offset.przeds, offset.zaklad, offset.dokument, offset.nr_dowodu).where([&] {
        return part.kontrahent() == offset.kontrahent() || part.kontrahent() == other_contractor;
    });
    while (parts.next()) {
        // The settled document is locked as well, because erasing a part gives back what it had
        // settled there. One failure ends the loop, and the caller gives up the whole change.
        if (!change.lock(part) || !find_document_of(part, settled) || !change.lock(settled) ||
            !erase_payment(change, part, settled))
            return false;
    }
    return true;
}

// Changes the mark on the documents of an interest note. With a blank one, another note may charge them.
bool mark_charged(Transaction& change, const table::Rozrach& note, const std::string& symbol, const std::string& number)
{
    if (!is_interest_note(note.dokument()))
        return true;
    table::Rozrach charged;
    Range all = charged.by_interest_note.range(note.przeds, note.zaklad, note.dokument, note.nr_dowodu, note.kontrahent);
    // The index does not cover the currency, so documents in another one are sorted out here.
    all = all.where([&] { return charged.waluta() == note.waluta(); });
    while (all.next()) {
        if (!change.lock(charged))
            return false;
        charged.dok_noty = symbol;
        charged.nr_noty = number;
    }
    return true;
}

bool remove_payments(Transaction& change, const table::Rozrach& document)
{
    table::Platnosc payment;
    return erase_all(change, payments_of(document, payment));
}

}

// True if a payment names this document as the offset it came from. holds_offset() asks the
// reverse: whether a payment of this document came from an offset.
bool czy_kompensata(const table::Rozrach& document)
{
    return table::Platnosc{}.by_offset_document.seek(document.przeds, document.zaklad, document.dokument, document.nr_dowodu,
                                                     document.kontrahent);
}

bool holds_offset(const table::Rozrach& document)
{
    table::Platnosc payment;
    return !payments_of(document, payment).where([&] { return !payment.dok_komp.empty() || !payment.nr_komp.empty(); }).empty();
}

bool Removal::remove(Transaction& change, table::Rozrach& document)
{
    if (!change.lock(document))
        return false;
    // Tested first, since an offset is removed with its parts; the refusal below concerns the
    // documents that an offset has settled.
    if (czy_kompensata(document))
        return remove_offset(change, document);
    if (!holds_offset(document))
        return remove_document(change, document);
    remark_ = {"Brak mox`liwos`ci usunie`cia dokumentu."_t, "Dokument ten jest powia`zany z kompensata`."_t};
    return false;
}

bool Removal::remove_offset(Transaction& change, table::Rozrach& document)
{
    const bool is_receivable = document.oper_kier() == side::receivable;
    table::Rozrach other;
    // Searched without the contractor, because the other side may belong to a different one.
    const bool has_other = other.by_number.seek(document.przeds, document.zaklad, side::opposite(document.oper_kier()),
                                                document.dokument, document.nr_dowodu);
    // A missing counterpart is only remarked on, and the removal goes on. If a lock fails below,
    // its remark takes the place of this one.
    if (!has_other)
        remark_ = {"W bazie ROZRACH.DBF brak dokumentu kompensaty"_t,
                   "po stronie "_t + (is_receivable ? "zobowia`zan`!"_t : "nalex`nos`ci!"_t)};
    if ((has_other && !change.lock(other)) || !remove_parts(change, document, other.kontrahent())) {
        remark_ = {"Brak mox`liwos`ci usunie`cia dokumentu kompensaty."_t, "Dane sa` zablokowane przez innego ux`utkownika!"_t};
        return false;
    }
    if (has_other)
        change.erase(other);
    change.erase(document);
    return true;
}

bool Removal::remove_document(Transaction& change, table::Rozrach& document)
{
    table::Dokument type;
    // Refused before anything is changed: with a negative value, the document type must be known.
    if (document.wartosc() < zero_zl && !find_document_type(type, document)) {
        remark_ = {"W bazie dokumento`w brak symbolu dok."_t, "Prosze` zrobic` porza`dkowanie baz danych przedsie`biorstwa !"_t};
        return false;
    }
    table::Rozrach corrected;
    // The base is looked up while the document still exists; it is needed after the erasure.
    const bool corrects = acts_as_correction(document) && find_base_of(document, corrected);
    if (!take_back_corrections(change, document) || !mark_charged(change, document, "", "") || !remove_payments(change, document))
        return false;
    // Documents of value 0 are removed without a line in the log.
    if (document.wartosc() != zero_zl)
        removed_.push_back("Dok.: " + document.dokument() + " Nr " + trim(document.nr_dowodu()));
    change.erase(document);
    return !corrects || settle_corrections(change, corrected); // the base may now have room for other corrections
}

// To be called after the transaction. A remark may come with a successful removal too, as for an
// offset without a counterpart, while the log gets lines only for what was really committed.
void Removal::tell(bool done) const
{
    if (!remark_.empty())
        message(remark_);
    if (done)
        for (const std::string& line : removed_)
            log_operation(document_removed, line);
}

// An empty result means that there is nothing to lose; callers use it to decide whether to ask.
Lines loss_of_payments(const table::Rozrach& document)
{
    table::Platnosc payment;
    if (payments_of(document, payment).empty())
        return {};
    return {"Jego zapl`aty zostana` usunie`te. Ich dowody kasowe i zapisy ksie`gowe pozostana` !"_t};
}

Lines effects_of_removal(const table::Rozrach& document)
{
    Lines effects = loss_of_payments(document);
    std::ranges::copy(postings_that_stay(document), std::back_inserter(effects));
    return effects;
}

// `seen` is the balance that the user had in view. If it was 100 and a payment of 40 has come
// since, nothing is removed and the user is told. Without it the check is left out.
bool kasuj_rekord(table::Rozrach& document, std::optional<Money> seen)
{
    Removal removal;
    bool has_changed = false;
    const bool done = [&] {
        Transaction change;
        if (!change.lock(document))
            return false;
        // Compared behind the lock, so that the balance cannot shift between the check and the
        // removal.
        has_changed = seen && *seen != value_less_payments(document);
        return !has_changed && removal.remove(change, document) && change.commit();
    }();
    removal.tell(done);
    return has_changed ? refuse({changed_meanwhile}) : done;
}

// Has to run while `document` still has its old name, by which the charged documents are found. An
// interest note passes its new name to the documents it charges; for other documents the charges
// themselves are redirected. If both are listed alike, there is nothing to do.
bool redirect_interest(Transaction& change, const table::Rozrach& document, const table::Rozrach& renamed)
{
    if (listed_as_charged(document) == listed_as_charged(renamed))
        return true;
    return is_interest_note(renamed.dokument()) ? mark_charged(change, document, renamed.dokument(), renamed.nr_dowodu())
                                                : redirect_charges(change, document, renamed);
}

}
