// A flat-rate taxpayer's revenue: his share of the registers of his enterprises, less their deductions and his own
// contributions.
#pragma once

#include "platform/text/money.h"
#include "suite/period.h"

#include <optional>

namespace dorva {

struct FlatRateRevenue {
    Money so_far; // from January to the end of the month, never negative
    Money before; // to the end of the month before
};

// Nothing, after a message, when the taxpayer owns nothing in that year or a register cannot be opened.
std::optional<FlatRateRevenue> przych_rycz(std::string_view taxpayer, Period last);

}
