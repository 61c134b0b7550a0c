// The dialogue that finds out what a payment pays.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>

namespace dorva {

// A payment while the user enters it. Texts need not be filled to their widths.
struct PaymentEntry {
    std::string oper_kier;  // side::receivable or side::payable
    std::string kontrahent; // internal number
    Date data_zapl{};
    std::string forma_zapl{}, uwagi{};
    bool split_pay = false;
    Money kwota{}, kw_podatku{}; // amount, and its VAT part in a split payment
    std::string waluta{};
    std::string dokument{}, nr_dowodu{}; // the document that is being paid; empty when several are
    Date data_dok{};
    RecordNumber document = 0; // its record in ROZRACH, once it is found
    // The record of KASA_OBR that has booked this money. The payments then stay within its amount and currency, and go to no cash
    // desk and no accounting. It is marked as sent (status2) in the same change as the first of them.
    RecordNumber cash_document = 0;
};

// Asks what the money pays, saves a payment for each answer, and offers what may follow: cash desk, accounting, interest. False
// when the user gives up or a payment cannot be saved; those saved before stay. The entry keeps what the user typed last.
bool zapl_rozr(PaymentEntry& entry);

}
