// What was paid of one settlement document, and how it was corrected.
#pragma once

#include "platform/table/order.h"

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

bool Ed_plat_u(table::Platnosc& payment);              // edits form of payment and remarks; false when nothing was written
bool agrees_to_delete(const table::Platnosc& payment); // asks, and says what is lost and what stays

}
