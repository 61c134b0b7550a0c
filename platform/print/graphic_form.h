// Graphic forms as PDF: code, title and every numbered position with its value.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace dorva {

using FieldValue = std::variant<std::monostate, std::string, int, Money, Date>;

struct GraphicForm {
    std::string code, title;
    std::vector<FieldValue> values; // position 1 first
    int copies = 1;
    std::vector<bool> with_decimals; // per position; empty: as the value
};

// Writes the form as PDF; false, after a message, when that fails.
bool write_form(const GraphicForm& form, std::string_view path);
bool print_form(const GraphicForm& form); // asks for the device

}
