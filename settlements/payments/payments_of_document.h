// What was paid of one settlement document, and how it was corrected.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <vector>

namespace dorva {

namespace table {
struct Platnosc;
struct Rozrach;
}

// Shows the payments and corrections of the document, or the prepayments of its contractor.
// `keeps_payments`: asked before a payment is deleted; true, after a message, when the document must keep it now.
void podl_plat(table::Rozrach& document, const Condition& keeps_payments = {});

// Shows the corrections of the document; for a correction, names its base.
void podl_kor(const table::Rozrach& document);

bool Ed_plat_u(table::Platnosc& payment); // edits form of payment and remarks; false when nothing was written

struct ListedPayment {
    RecordNumber payment; // 0 for a correction
    Money kwota;          // what a correction takes off the document
    Date data_zapl;
    std::string waluta, forma_zapl;
    std::string dokument; // the correction, or the offset that the payment is part of
    std::string uwagi;
};
void print_payments(const std::vector<ListedPayment>& payments, bool prepayments);

}
