// What is still to pay of a document equals its value less its payments and corrections. Whatever changes one of them does
// it by these functions, inside a change that has locked the records:
//
//     Transaction change;
//     if (!change.lock(rozrach) || !change.append(platnosc))
//         return false;
//     platnosc.kwota = amount;
//     platnosc.data_zapl = day;
//     settle(platnosc, rozrach);
//     return change.commit();
//
// To change the amount of a payment: take_back(), the new amount, settle().
#pragma once

#include "tables/platnosc.h"
#include "tables/rozrach.h"

namespace dorva {

class Transaction;

// The payment, a new one or until now a prepayment, becomes one of the document, which it takes its side, contractor,
// number, currency and links from. The document has its amount less to pay, and the VAT part when the payment is split.
void settle(table::Platnosc& payment, table::Rozrach& document);

// The document gets back what the payment has paid of it. The payment is left as it is, to be erased.
void take_back(const table::Platnosc& payment, table::Rozrach& document);

// How much of what is still to pay is VAT. The field alone does not tell: payments that are not split leave it as it is.
Money vat_to_pay(const table::Rozrach& document);

Range payments_of(const table::Rozrach& document, table::Platnosc& payment);     // moves the cursor `payment`
bool find_document_of(const table::Platnosc& payment, table::Rozrach& document); // false for a prepayment
bool is_prepayment(const table::Platnosc& payment);

// The document that a correction corrects; false when it is not registered. Of those with the same number, in several years,
// the last one that is not younger than the correction.
bool find_base_of(const table::Rozrach& correction, table::Rozrach& base);
Range corrections_of(const table::Rozrach& base, table::Rozrach& correction); // moves the cursor `correction`
bool is_correction(const table::Rozrach& document);                           // by its type

// Corrections that lower a document take off that what it still has to pay; the rest is to be given back by itself. To be done
// whenever a document, a correction or a corrected one, has got more to pay. Locks them: false when that is refused.
[[nodiscard]] bool settle_corrections(Transaction& change, table::Rozrach& document);

// Undoes it, for a correction or for all corrections of a document: each has its own amount to pay again.
[[nodiscard]] bool take_back_corrections(Transaction& change, table::Rozrach& document);

}
