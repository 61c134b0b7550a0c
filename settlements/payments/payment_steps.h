// What comes with a payment beside its records: each a step of its own, which the user can leave out.
#pragma once

namespace dorva {

struct Payment;

// Has a transfer order made for a payment that is not saved yet: printed, or in a file for the bank when the settings say so
// and it is no prepayment. The payment takes over an amount that the user changes there. False: there is no order.
bool make_transfer(Payment& payment);
void recall_transfer(const Payment& payment); // the payment could not be saved: tells the user that its order must not be sent

// These follow the saving.
void offer_acknowledgement(const Payment& payment); // of money received
void follow_payment(const Payment& payment);        // cash desk, accounting, interest, exchange differences
// A part of follow_payment: offers the book what has gone to interest documents and notes.
void post_interest(const Payment& payment);

}
