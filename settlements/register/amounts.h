// What is still to pay of a document equals its value less its payments and corrections. These functions keep that rule; use
// them inside a change that has locked the records:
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

#include <vector>

namespace dorva {

class Transaction;

// All stations lock documents in the same order, so that no two wait for each other.
[[nodiscard]] bool lock_documents(Transaction& change, std::vector<RecordNumber> numbers);

// Files a new payment, or a prepayment, under the document and lowers what the document has to pay.
void settle(table::Platnosc& payment, table::Rozrach& document);

// The two halves of settle(). Other programs can have a payment filed under one document and lower another: the rule above then
// holds for the two together.
void file_under(table::Platnosc& payment, const table::Rozrach& document); // copies side, contractor, number, currency and links
void lower_by(const table::Platnosc& payment, table::Rozrach& document);

// Gives the document back what the payment has paid of it. The caller then erases or changes the payment.
void take_back(const table::Platnosc& payment, table::Rozrach& document);

// The VAT still to pay (kw_pod_doz) is 0 once a document is settled or overpaid, and never has the opposite sign of its value.
// The functions of this header see to that; call this after changing the amounts in another way.
void bound_vat(table::Rozrach& document);

// How much of what is still to pay is VAT. The field can say more: a part payment that is not split leaves it as it is.
Money vat_to_pay(const table::Rozrach& document);

Money within(Money amount, Money limit); // the amount, cut to lie between 0 and the limit, which may be negative

// Before 1995 amounts were in old zloty, 10000 to one. True when such a document is less than 100 of them from its value.
bool is_old_zloty_trifle(const table::Rozrach& document);

Money value_less_payments(const table::Rozrach& document); // what it would have to pay if there were no corrections

Range payments_of(const table::Rozrach& document, table::Platnosc& payment);     // moves the cursor `payment`
bool find_document_of(const table::Platnosc& payment, table::Rozrach& document); // false for a prepayment
bool is_prepayment(const table::Platnosc& payment);

bool refers_to(const table::Rozrach& correction, const table::Rozrach& base); // by name, whatever the years

// Finds the base, the document that a correction corrects; false when it is not registered. Of documents with the same number
// in several years it takes the last one that is not younger than the correction.
bool find_base_of(const table::Rozrach& correction, table::Rozrach& base);
Range corrections_of(const table::Rozrach& base, table::Rozrach& correction); // moves the cursor `correction`
bool is_correction(const table::Rozrach& document);                           // by its type
bool acts_as_correction(const table::Rozrach& document); // also a negative document of another type that names a base

// The documents among which set-offs of corrections move amounts: first the base that corrects no other document, then its
// corrections, and theirs.
std::vector<RecordNumber> correction_family(const table::Rozrach& member);

// Sets negative corrections off against what their base still has to pay; a rest stays on the correction, to be refunded. Call
// it for a correction or a base whenever its amount to pay has grown. False when a lock is refused.
[[nodiscard]] bool settle_corrections(Transaction& change, table::Rozrach& document);

// Undoes that for a correction, or for all corrections of a base: each document has its own amount to pay again.
[[nodiscard]] bool take_back_corrections(Transaction& change, table::Rozrach& document);

// Erases a payment. Its document owes the money again, and may set it off against its corrections. False when a lock is refused.
[[nodiscard]] bool erase_payment(Transaction& change, table::Platnosc& payment, table::Rozrach& document);

}
