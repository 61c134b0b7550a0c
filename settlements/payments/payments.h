// Payments: who pays which documents.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <vector>

namespace dorva {

// Money of one contractor in one currency, and what it pays: documents, or none as a prepayment.
struct Payment {
    struct Part {
        RecordNumber document = 0;         // of ROZRACH; 0: a prepayment, for documents to come
        Money kwota{}, kw_podatku{};       // amount, and its VAT part in a split payment
        std::optional<Money> do_zaplaty{}; // what the user saw as still to pay; another station may have paid since
        RecordNumber record = 0;           // of PLATNOSC, once it is saved
    };
    using Parts = std::vector<Part>;

    std::string oper_kier;  // side::receivable or side::payable
    std::string kontrahent; // internal number
    Date data_zapl;
    std::string forma_zapl{}, uwagi{};
    std::string waluta = "PLN";
    bool split_pay = false;
    Parts zaplaty{};
    bool marked = false;                     // the documents were marked in a list, even if only one
    bool by_transfer = false;                // the user wanted a transfer order, even if he then gave it up
    std::string odnosnik{};                  // number of that order in the register of transfers
    std::optional<std::string> order_file{}; // once the order is made: its file for the bank, empty for a printed one
    RecordNumber cash_document = 0;          // of KASA_OBR, when the money comes from a cash desk or bank account

    bool has_printed_order() const { return order_file == ""; }
};

Money SumTab(const Payment::Parts& parts, Money Payment::Part::*amount = &Payment::Part::kwota); // the sum of the parts
std::vector<RecordNumber> documents_of(const Payment& payment);                                  // none for a prepayment

// Saves a payment in one change: a record for each part, less to pay on each document, and the cash document marked as sent.
// False, after a message, when nothing was written: a document is gone, or another station has paid it meanwhile.
bool zapis_zapl(Payment& payment);

// A payment that another program has taken for a registered document.
struct PaymentOfDocument {
    std::string oper_kier, kontrahent;
    std::string dokument, nr_dowodu;       // the document under which the payment is filed
    std::string dokument1{}, nr_dowodu1{}; // the document that gets less to pay; empty: the same one
    Date data_dok{};                       // tells apart documents with the same number; empty: the day of the payment
    Date data_zapl;
    std::string forma_zapl{}, uwagi{};
    std::string waluta = "PLN"; // stored as given, whatever the currency of the document
    Money kwota;
    bool split_pay = false;
    Money kw_podatku{};
    bool to_cash_register = true; // the amount is offered to a cash desk or bank account
    int mozna_do_kasy = 1;        // the caller's setting; above 1 the cash desk takes nothing
    // The lowered document is added to this list, and all documents of the list get the name of the cash document.
    std::vector<RecordNumber>* zaplaty = nullptr;
};
struct PaymentResult {
    bool done = false; // also when there was nothing left to pay; false means that nothing was written
    bool in_cash_register = false;
};
PaymentResult zaplac(const PaymentOfDocument& payment); // registers it and passes it on to a cash desk or bank account

}
