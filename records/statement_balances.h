// The operations of a bank statement have to lead from its opening to its closing balance.
#pragma once

#include "platform/text/money.h"

#include <string>

namespace dorva {

// Is the computed balance, the opening one with all operations, that of the statement? Otherwise shows the difference and asks
// whether to go on all the same; "Nie" is proposed.
bool accept_balances(Money computed, Money closing, const std::string& question);

}
