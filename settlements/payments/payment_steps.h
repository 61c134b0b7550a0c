// What comes with a payment beside its records: each a step of its own, which the user can leave out.
#pragma once

namespace dorva {

struct Payment;

bool make_transfer(Payment& payment);  // as the settings say; false: there is no transfer order
void offer_transfer(Payment& payment); // of money that is still to be sent; before the payment is saved

// After it is saved. `booked`: a cash desk or bank account has the money already, and has passed it on to accounting.
void follow_payment(const Payment& payment, bool booked);

}
