// A deleted payment leaves its exchange difference in the books. A payment that is entered in its place makes it once more.
#pragma once

#include "platform/text/money.h"
#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Platnosc;
struct Rozrach;
}

// Warnings that the difference of a saved payment is there already: in the journal, or in the revenue-and-expense book. Empty
// when it is not.
Lines find_left_over_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference);
Lines find_booked_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference);

}
