// A value on its way to paper: text, number, amount, date, yes or no, or nothing.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <variant>

namespace dorva {

using PrintValue = std::variant<std::monostate, std::string, int, double, Money, Date, bool>;

std::optional<double> value_number(const PrintValue& value); // of a number or an amount
std::string value_text(const PrintValue& value);             // an amount with two decimals; empty for yes or no

}
