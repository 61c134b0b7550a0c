/*
 * Turns what a payment entry names, or what the user picks from the list of unpaid documents, into
 * a document record and copies its details back into the entry. A single document leaves its name
 * there, by which the record can be found again later; several marked ones become parts, and the
 * entry keeps only their sums and the currency.
 */
#include "settlements/payments/document_choice.h"

#include "platform/console/dialog.h"
#include "settlements/payments/payment_parts.h"
#include "settlements/register/amounts.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

void take_name(PaymentEntry& entry, const table::Rozrach& document)
{
    // The record number and the day let find_named_document tell this document from its namesakes
    // later.
    entry.document = document.number();
    entry.dokument = document.dokument();
    entry.nr_dowodu = document.nr_dowodu();
    entry.data_dok = document.data_dok();
    entry.waluta = document.waluta();
}

void take_amount(PaymentEntry& entry, const table::Rozrach& document, bool keeps_amount)
{
    const auto wants_whole = [&] {
        // Equal amounts raise no question. With 500 entered and 800 to pay the user is asked, and
        // a refusal keeps the 500 together with the tax already in the entry.
        return entry.kwota != document.do_zaplaty() && confirm(false, "Czy zapl`ata cal`ej kwoty dokumentu"_t,
                                                               {"Kwota do zapl`aty jest ro`x`na od wartos`ci dokumentu."_t});
    };
    if (!keeps_amount || entry.kwota == zero_zl || wants_whole()) {
        entry.kwota = document.do_zaplaty();
        entry.kw_podatku = vat_to_pay(document);
    }
}

Payment::Parts take_marked(PaymentEntry& entry, const std::vector<RecordNumber>& marked, const DocumentChoice& choice)
{
    Payment::Parts parts;
    for (const RecordNumber number : marked)
        parts.push_back(whole_of(number, entry.split_pay));
    // The division needs the amount as entered, so it has to come before the entry receives the
    // sum of the parts.
    if (choice.divides_amount && !entry.split_pay)
        wybierz_zapl(parts, entry.kwota, entry.cash_document != 0);
    // One name cannot stand for several documents. The currency survives this, so it remains that
    // of the document whose name was taken just before.
    forget_document(entry);
    entry.kwota = SumTab(parts);
    entry.kw_podatku = SumTab(parts, &Payment::Part::kw_podatku);
    return parts;
}

}

void forget_document(PaymentEntry& entry)
{
    entry.document = 0;
    entry.dokument = "   ";
    entry.nr_dowodu.clear();
    entry.data_dok = {};
}

bool find_named_document(const PaymentEntry& entry, table::Rozrach& document)
{
    const Range namesakes =
        document.by_number.range(p_przds, p_zkld, entry.oper_kier, entry.dokument, entry.nr_dowodu, entry.kontrahent);
    // Without a day a name counts only when it is unique; otherwise the caller would get an
    // arbitrary namesake.
    if (entry.data_dok.empty())
        return namesakes.count() == 1 && Range{namesakes}.first();
    // Among namesakes of that day the stored record number wins, then one with something left to
    // pay, then the first. The cursor stays on the one found, and callers read it from there.
    Range of_day = namesakes.where([&] { return document.data_dok() == entry.data_dok; });
    // A correction of two invoices is registered for each of them, under one name.
    return of_day.where([&] { return document.number() == entry.document; }).first() ||
           of_day.where([&] { return document.do_zaplaty() != zero_zl; }).first() || of_day.first();
}

std::optional<Payment::Parts> Dokum_kontr(PaymentEntry& entry, const DocumentChoice& choice)
{
    table::Rozrach document;
    if (choice.accepts_typed && find_named_document(entry, document) &&
        (choice.accepts_settled || document.do_zaplaty() != zero_zl)) {
        // A typed document changes the name and currency but not the amount, which only the list
        // replaces.
        take_name(entry, document);
        return Payment::Parts{};
    }
    const auto picked = nie_zaplacone({.oper_kier = entry.oper_kier,
                                       .kontrahent = entry.kontrahent,
                                       .symbol = choice.symbol,
                                       .is_offered = choice.is_offered,
                                       .until = choice.until,
                                       .dokument = entry.dokument,
                                       .nr_dowodu = entry.nr_dowodu,
                                       .data_dok = entry.data_dok,
                                       .several = choice.several && (!entry.split_pay || choice.collective)});
    // Giving up and failing to reach the picked record both leave the entry as it was.
    if (!picked || !document.go(picked->document))
        return {};
    // Comes before the marked documents are handled, because they take the currency of the entry
    // from here.
    take_name(entry, document);
    if (!picked->marked.empty())
        return take_marked(entry, picked->marked, choice);
    take_amount(entry, document, choice.keeps_amount);
    return Payment::Parts{};
}

bool pisz(std::string& currency)
{
    if (blank(currency))
        currency = "PLN";
    // Only the length is checked: "EU" and "EURO" are both refused, while any three characters
    // pass.
    return trim(currency).size() == 3;
}

}
