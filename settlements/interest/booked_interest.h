// The revenue-and-expense book gets interest when it is paid.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Rozrach;
}

struct BookedInterest {
    Money amount{};  // in zloty
    Lines warning{}; // for goes_to_ledger(), when that is all
};

// What the book has already of an amount that was just paid, or refunded, of an interest document or note. The payment, or all of
// the interest, may have been deleted and entered again, perhaps with another amount.
BookedInterest find_booked_interest(const table::Rozrach& interest, Money paid, Date day);

}
