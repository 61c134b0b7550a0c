// Under the flat-rate tax the health contribution is 9 % of a part of the average wage; the revenue only chooses that part.
#pragma once

#include "platform/text/money.h"
#include "suite/period.h"

#include <optional>

namespace dorva {

Money flat_rate_contribution(Money revenue, Money average_wage); // of one month

std::optional<Money> sr_przych(int year); // the average wage for that year; nothing, after a message, when it is not known

// The contribution that belongs in this row of the taxpayer's sheet; the amount is not stored. In January the user chooses the
// year's method, which is stored. Nothing when he gives up, or after a message: the row then keeps what it has.
std::optional<Money> skl_zdr_ry(std::string_view taxpayer, Period row);

}
