// Amounts of settlements go on to the revenue-and-expense book.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>

namespace dorva {

struct LedgerAmount {
    std::string oper_kier; // "s" receivable, "z" payable: which columns are offered
    std::string dokument, nr_dowodu, kontrahent;
    Date day{};                       // empty: asked
    Money kwota;                      // in PLN
    bool exchange_difference = false; // columns of the side itself when it is negative, else of the other
};

// Asks what the book needs besides, and posts. False when the user gives up; true also when it was refused, with a message.
bool z_do_ksieg(const LedgerAmount& amount);

}
