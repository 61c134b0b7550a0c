// A value on its way to paper: text, number, amount, date, yes or no, or nothing.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <variant>

namespace dorva {

using PrintValue = std::variant<std::monostate, std::string, int, double, Money, Date, bool>;

}
