// Amounts of settlements go on to the revenue-and-expense book.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <string_view>

namespace dorva {

struct LedgerAmount {
    std::string oper_kier; // "s" receivable, "z" payable: which columns are offered
    std::string dokument, nr_dowodu, kontrahent;
    Date day{};                       // empty: asked
    Money kwota;                      // in PLN
    bool exchange_difference = false; // a positive one is offered the columns of the opposite side
};

// Asks what the book needs besides, and posts. False when the user gives up; true also when it was refused, with a message.
bool z_do_ksieg(const LedgerAmount& amount);

int Wyb_kol(std::string_view side); // makes the user choose a column of revenue ("s") or of costs, and returns its code

}
