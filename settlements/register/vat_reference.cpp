/*
 * Follows the reference of a VAT entry to its documents and payments, and deletes them or blanks
 * the reference. del_rozr() settles which of the two, asking if need be, and release() does it in
 * one transaction, documents before payments. Reasons for a failure gather in a Removal and are
 * shown once that transaction is over.
 */
#include "settlements/register/vat_reference.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/register/amounts.h"
#include "settlements/register/removal.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

// The question describes one document, the first that del_rozr() finds, but the answer holds for
// everything under the reference.
bool wants_removal(const table::Rozrach& document)
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, document.kontrahent);
    Lines about{"Dokument: " + document.dokument() + " " + rtrim(document.nr_dowodu()),
                "dla kontrahenta: " + trim(contractor.nazwa()) + "."};
    std::ranges::copy(effects_of_removal(document), std::back_inserter(about));
    return confirm(false, "Czy usuna`c` dokument z rozrachunko`w ?"_t, about);
}

// For a payment whose document stays. A part of an offset goes only with the whole offset.
bool remove_payment(Transaction& change, table::Platnosc& payment)
{
    table::Rozrach document;
    // False here ends release() before its commit, so one payment that is part of an offset keeps
    // the whole group in place.
    if (!payment.dok_komp.empty())
        return false;
    // The document stays and its amounts depend on the payment, so it is locked before the payment
    // is erased. A payment without a document needs no such care.
    if (find_document_of(payment, document))
        return change.lock(document) && erase_payment(change, payment, document);
    change.erase(payment);
    return true;
}

bool release(std::string_view odnosnik, bool removes, Removal& removal)
{
    Transaction change;
    table::Rozrach document;
    for (Range documents = document.by_vat_reference.range(p_przds, p_zkld, odnosnik); documents.next();) {
        if (!(removes ? removal.remove(change, document) : change.lock(document)))
            return false;
        if (!removes)
            document.vat_odn = "";
    }
    table::Platnosc payment;
    // When removing, this must come second: the documents have taken their own payments with them,
    // and what is left belongs to documents that stay or to none.
    for (Range payments = payment.by_vat_reference.range(p_przds, p_zkld, odnosnik); payments.next();) {
        if (!change.lock(payment) || (removes && !remove_payment(change, payment)))
            return false;
        if (!removes)
            payment.vat_odn = "";
    }
    return change.commit();
}

}

bool del_rozr(std::string_view odnosnik, OfVatEntry co)
{
    if (!open_tables({&rozrach, &platnosc, &kontrahe}))
        return false;
    if (blank(odnosnik)) // it would name everything that has no reference
        return true;
    if (co == OfVatEntry::ask) {
        table::Rozrach document;
        if (!document.by_vat_reference.seek(p_przds, p_zkld, odnosnik))
            return true;
        // A refusal is not a way out: the documents stay, but still lose their reference.
        co = wants_removal(document) ? OfVatEntry::remove : OfVatEntry::unlink;
    }
    // Declared outside release(), since its messages have to outlive the transaction.
    Removal removal;
    const bool done = release(odnosnik, co == OfVatEntry::remove, removal);
    removal.tell(false); // only why it failed: the log is left to the program that deletes its entry
    return done;
}

}
