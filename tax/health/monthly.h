// The monthly health contribution under the scale and the linear tax.
#pragma once

#include "platform/text/money.h"
#include "suite/period.h"

#include <optional>

namespace dorva {

namespace table {
struct Podatnik;
}

// The contribution that belongs in this row of the taxpayer's sheet, with those of his co-ownerships; offers a summary and does
// not store the amount. Nothing when the user gives up, or after a message.
std::optional<Money> skl_zdr(const table::Podatnik& taxpayer, Period row);

}
