// What a contractor owes, against his credit limit.
#pragma once

#include "platform/text/money.h"

#include <optional>
#include <string_view>

namespace dorva {

// Receivables less payables, still to pay, in PLN. Nothing when the user gives up.
std::optional<Money> obl_zadluzenie(std::string_view contractor);

void show_debt(); // of the contractor under the cursor `kontrahe`

}
