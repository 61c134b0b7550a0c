// Amounts of settlements go on to the revenue-and-expense book.
#pragma once

#include "accounting/posting/book.h"
#include "platform/text/text.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

struct AmountToBook {
    std::string oper_kier; // side::receivable or side::payable: which columns are offered
    std::string dokument, nr_dowodu, kontrahent;
    Date day{};                       // empty: asked, and the working day proposed
    Money kwota;                      // in PLN
    int column = 0;                   // proposed for a sale or a purchase; 0: the first one
    bool exchange_difference = false; // a positive one is offered the columns of the opposite side
    // Called after the last question, during which other stations may have worked. To stop the entry it tells the user why, and
    // returns false.
    std::function<bool()> is_still_due{};
};

// Asks what the book needs besides, and posts. Gives the entry's position in the book, 0 when it was refused, with a message, and
// nothing when the user gives up.
std::optional<int> z_do_ksieg(const AmountToBook& amount);

// Makes the user choose a column, of revenue for side::receivable and else of costs, and returns its code. The first one is
// preselected, unless another is proposed.
int Wyb_kol(std::string_view side, int proposed = 0);

}
