// What a contractor owes, against the credit limit.
#pragma once

#include "platform/text/money.h"

#include <optional>
#include <string_view>

namespace dorva {

namespace table {
struct Kontrahe;
}

// Receivables less payables, still to pay, in PLN. Nothing when the user gives up entering a missing exchange rate.
std::optional<Money> obl_zadluzenie(std::string_view contractor);

void show_debt(const table::Kontrahe& contractor); // beside the limit, until a key is pressed

}
