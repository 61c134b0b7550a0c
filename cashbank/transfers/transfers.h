// Transfer orders, and what is printed for the other side of a payment.
#pragma once

namespace dorva {

struct Payment;

bool issues_transfers(); // else neither they nor acknowledgements are offered

// They make a transfer order for a payment that is not saved yet and register it: `odnosnik` tells under which number. A part
// that is the only one can be changed there. False: there is no order.
bool dr_przel(Payment& payment);   // printed
bool pisz_przel(Payment& payment); // in a file for home banking

void dr_potwier(const Payment& payment); // prints an acknowledgement of money received, for documents or as a prepayment

}
