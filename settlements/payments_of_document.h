// What was paid of one settlement document, and how it was corrected.
#pragma once

#include "platform/table/order.h"

namespace dorva {

namespace table {
struct Platnosc;
}

// The payments and corrections of the document under the cursor `rozrach`, or the prepayments of its contractor.
// `keeps_payments`: asked before a payment is deleted; true, after a message, when the document must keep it now.
void podl_plat(const Condition& keeps_payments = {});

// The corrections of the document under the cursor `rozrach`; of a correction, what it corrects.
void podl_kor();

bool Ed_plat_u(table::Platnosc& payment); // edits form of payment and remarks; false when nothing was written

}
