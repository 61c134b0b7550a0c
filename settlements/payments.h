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

// One payment and the documents it pays.
struct Payment {
    std::string oper_kier;         // "s" of receivables, "z" of payables
    std::string kontrahent, skrot; // contractor: internal number and short code
    Date data_zapl;
    std::string forma_zapl, uwagi;
    std::string waluta;
    Money wplata;     // still to be given to documents
    Money kw_podatku; // VAT part of a split payment
    bool split_pay = false;
    // The documents paid, with what each gets of the payment.
    struct Part {
        RecordNumber document;
        Money kwota, kw_podatku;
    };
    std::vector<Part> zaplaty;
};

void zaplata(std::string_view side); // the payment screen; "s" receivables, "z" payables

// Registers a payment of one document for another program. One change: false means that nothing was written.
struct PaymentOfDocument {
    std::string oper_kier, kontrahent, dokument, nr_dowodu;
    Date data_dok, data_zapl;
    std::string forma_zapl, uwagi, waluta = "PLN";
    Money kwota, kw_podatku;
    bool split_pay = false;
    bool to_cash_register = true;
    std::string dok_zewn, nr_zewn; // the cash or bank document it comes from
};
bool zaplac(const PaymentOfDocument& payment);

}
