// A deleted payment leaves its cash document and its posting, and nothing stored links them to it. But they are what remains when
// every other payment of the contractor has been matched with its own. Money that is entered again takes the place of such a
// left-over, and is not recorded there twice. Neither is money whose cash document is still to be sent.
#pragma once

#include "cashbank/registers/posting.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/sent_money.h"

namespace dorva {

// The cash document that the money of a saved payment has already.
EarlierCashDocument find_left_over_cash(const Payment& payment);
PostedAlready find_left_over_posting(const Payment& payment);
PostedAlready find_left_over_posting(const table::Kasa& kasa, const table::KasaObr& document); // the document is to be posted

}
