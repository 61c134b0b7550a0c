/*
 * Keeps the links from charges to an invoice when the invoice gets another name. Interest
 * documents refer to it as their base or by a line in a memo, notes only by their description, so
 * each kind is searched in its own way. It must be called with the old name in `invoice`, as the
 * texts are found by that name.
 */
#include "settlements/interest/earlier_charges.h"

#include "platform/table/transaction.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/note_memo.h"
#include "settlements/register/amounts.h"

namespace dorva {

namespace {

using table::Rozrach;

Range charges_beside(const Rozrach& invoice, Rozrach& charge, bool is_note)
{
    // A charge has the side, contractor and currency of what it charges, so no others need to be
    // read.
    return charge.by_contractor_and_number
        .range(invoice.przeds, invoice.zaklad, invoice.kontrahent, invoice.oper_kier,
               charge_symbol(is_note, invoice.oper_kier(), invoice.waluta()))
        .where([&charge, currency = invoice.waluta()] { return charge.waluta() == currency; });
}

bool redirect_interest_documents(Transaction& change, const Rozrach& invoice, const Rozrach& renamed)
{
    Rozrach interest, base;
    for (Range all = charges_beside(invoice, interest, false); all.next();) {
        const bool has_its_name = find_base_of(interest, base) && base.number() == invoice.number();
        const std::string memo = replaced(interest.odsetki(), listed_as_charged(invoice), listed_as_charged(renamed));
        // Charges that do not name the invoice are passed over before the lock, so that another
        // station holding one of them does not stop the change.
        if (!has_its_name && memo == interest.odsetki())
            continue;
        if (!change.lock(interest))
            return false;
        // Neither the memo nor the base is part of the index being walked, so the loop does not
        // lose its place.
        interest.odsetki = memo;
        if (has_its_name) {
            interest.dokument_r = renamed.dokument;
            interest.nr_dow_r = renamed.nr_dowodu;
        }
    }
    return true;
}

bool redirect_notes(Transaction& change, const Rozrach& invoice, const Rozrach& renamed)
{
    Rozrach note;
    for (Range all = charges_beside(invoice, note, true); all.next();) {
        const std::string memo = renamed_in(note.opis(), {invoice.dokument(), invoice.nr_dowodu(), {}, invoice.data_plat()},
                                            {renamed.dokument(), renamed.nr_dowodu()});
        // An unchanged text means that the note does not name the invoice.
        if (memo == note.opis())
            continue;
        if (!change.lock(note))
            return false;
        note.opis = memo;
    }
    return true;
}

}

std::string listed_as_charged(const Rozrach& invoice)
{
    // Stored memos are searched for exactly this text, so another format would no longer match the
    // lines already written.
    return invoice.dokument() + " " + invoice.nr_dowodu() + " " + invoice.data_dok().text() + "\r\n";
}

bool redirect_charges(Transaction& change, const Rozrach& invoice, const Rozrach& renamed)
{
    return redirect_interest_documents(change, invoice, renamed) && redirect_notes(change, invoice, renamed);
}

}
