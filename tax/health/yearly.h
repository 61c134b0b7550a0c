// The yearly settlement: the health contribution that is due for the whole year, set against what the months have paid.
#pragma once

#include "platform/text/money.h"

#include <optional>
#include <string_view>

namespace dorva {

// Gives what is due and offers a summary; does not store the amount. Nothing when the user gives up, or after a message.
std::optional<Money> skl_zdr_roczna(std::string_view taxpayer, int year, bool flat_rate);

}
