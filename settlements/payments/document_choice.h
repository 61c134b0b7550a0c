// Which documents does a payment pay, and with how much?
#pragma once

#include "settlements/payments/payment_allocation.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/unpaid_documents.h"

namespace dorva {

struct DocumentChoice {
    bool accepts_typed = false;   // czy_valid: no list opens when the entry names one document
    bool accepts_settled = false; // even if that document has nothing to pay
    std::string symbol{};         // the list shows only documents whose symbol begins so,
    DocumentTest is_offered{};    // which pass this test,
    Date until{};                 // and are of this day or an earlier one
    bool keeps_amount = false;    // the amount of the entry gives way to that of a document only when the user agrees
    bool several = false;         // documents can be marked; in a split payment only if it is collective
    bool collective = false;      // spl_pay_zb: a split payment pays all marked documents whole
    bool divides_amount = false;  // the user says what each marked document gets; else each is paid whole
};

// Checks a form's document field, or opens the list for it. The entry gets symbol, number, date, amount and currency of the
// document, for the form to show. Nothing when the user gives up; else the marked documents with their amounts, and no parts
// when a single document was chosen.
//
//     form.field(9, 5, "Dokument: ", entry.dokument)
//         .on(key::f2, [&] { Dokum_kontr(entry, {}); })
//         .leave([&] { return Dokum_kontr(entry, {.accepts_typed = true}) && pisz(entry.waluta); });
//     form.shown(11, 13, [&] { return entry.waluta; });
std::optional<Payment::Parts> Dokum_kontr(PaymentEntry& entry, const DocumentChoice& choice);

// Puts the cursor on the document that the entry names; false when there is none, or several and no date to tell them apart.
bool find_named_document(const PaymentEntry& entry, table::Rozrach& document);
void forget_document(PaymentEntry& entry); // the entry names none any more

bool pisz(std::string& currency); // checks a currency field: an empty one becomes "PLN", fewer than three letters are refused

}
