// How a document that is being registered was paid: the form for programs that register a payment with it.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>

namespace dorva {

struct PaymentData {
    std::string forma_plat{};
    bool may_change_form = false;
    Money proposed; // value of the document, which the amount must not exceed
    Money kwota;
    std::string waluta = "PLN";
    bool may_split = false; // the user chooses whether the payment is split
    bool split_pay = false;
    Money kw_podatku{}; // VAT part of a split payment
    Date data_dok;      // no payment before it
    Date data_zapl;
    std::string uwagi{};
};
bool daj_plat(PaymentData& payment); // runs the form; false on Esc, with the data unchanged

}
