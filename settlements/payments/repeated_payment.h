// A deleted payment leaves its cash document and its posting, and nothing stored links them to it. But they are what remains when
// every other payment of the contractor has been matched with its own. Money that is entered again takes the place of such a
// left-over, and is not recorded there twice. Neither is money whose cash document is still to be sent.
#pragma once

#include "accounting/posting/posted_document.h"
#include "cashbank/registers/posting.h"
#include "settlements/payments/payments.h"

#include <optional>

namespace dorva {

namespace table {
struct Kasa;
struct KasaObr;
}

// The cash document that the money of a saved payment has already.
EarlierCashDocument find_left_over_cash(const Payment& payment);

// The posting of a deleted payment, which the journal has for the money already.
struct LeftOverPosting {
    Lines warning{};                          // empty when there is none
    std::optional<PostedDocument> outdated{}; // the posting itself, when it has another amount and is to be replaced
};
LeftOverPosting find_left_over_posting(const Payment& payment);
Lines find_left_over_posting(const table::Kasa& kasa, const table::KasaObr& document); // the document is to be posted

}
