// The date on which the obligation to pay VAT arises: three rules by which it is proposed.
#pragma once

#include "platform/text/text.h"

#include <optional>

namespace dorva {

Lines dajParObow(std::optional<int> days = {}); // their names, by number; `days` are those of the second one

}
