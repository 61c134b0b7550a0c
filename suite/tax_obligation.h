// The date on which the obligation to pay VAT arises: three rules by which it is proposed.
#pragma once

#include "platform/text/text.h"

#include <optional>

namespace dorva {

Lines dajParObow(std::optional<int> days = {}); // the names of the rules; `days` appears in the second

}
