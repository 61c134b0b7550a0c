// Payments: who pays which documents.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

// Money of one contractor in one currency, and what it pays.
struct Payment {
    struct Part {
        RecordNumber document = 0;         // of ROZRACH; 0: a prepayment, for documents to come
        Money kwota{}, kw_podatku{};       // in a split payment with its VAT
        std::optional<Money> do_zaplaty{}; // of the document, as the user has seen it: another station may be quicker
        RecordNumber record = 0;           // of PLATNOSC, once it is saved
    };

    std::string oper_kier;  // "s" of receivables, "z" of payables
    std::string kontrahent; // internal number
    Date data_zapl;
    std::string forma_zapl{}, uwagi{};
    std::string waluta = "PLN";
    bool split_pay = false;
    std::vector<Part> zaplaty{};
    std::string odnosnik{}; // transfer order that it was made with

    Money kwota() const;
    Money kw_podatku() const;
};

// One change: a record for each part, and each document has its part less to pay. False, after a message, when nothing was
// written: a document is gone or has less to pay than the user has seen and wants to pay.
bool zapis_zapl(Payment& payment);

void zaplata(std::string_view side); // the payment screen; "s" receivables, "z" payables

// Money that a cash desk or bank account has booked already.
struct BookedMoney {
    Money kwota, kw_podatku;
    std::string dokument, nr_dowodu; // what it is said to pay
    Date data_dok;
};
// Asks what the money of the contractor pays, saves it, and offers what may follow: cash desk, accounting, interest. False when
// the user gives up or nothing was written.
bool zapl_rozr(const Payment& payment, const std::optional<BookedMoney>& booked = {});

// Registers a payment of one document for another program, and passes it on to a cash desk or bank account. One change: not
// `done` means that nothing was written.
struct PaymentOfDocument {
    std::string oper_kier, kontrahent, dokument, nr_dowodu;
    Date data_dok{}; // tells apart documents with the same number
    Date data_zapl;
    std::string forma_zapl{}, uwagi{}, waluta = "PLN";
    Money kwota;
    bool split_pay = false;
    Money kw_podatku{};
    bool to_cash_register = true;
};
struct PaymentResult {
    bool done = false; // also when there was nothing left to pay
    bool in_cash_register = false;
};
PaymentResult zaplac(const PaymentOfDocument& payment);

}
