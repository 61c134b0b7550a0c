// Numbered text templates: text files in the data folder in which "#" and two digits stand for a value and "~~" separates
// what is not printed. One reader serves all kinds; each kind's codes are a table of its own.
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

struct TemplateKind {
    // The value of a code from 0 to 99; nothing leaves the code as it stands.
    std::function<std::optional<std::string>(int code)> value;
};

// The lines of the template filled in; nothing, after a message, when it is missing or damaged.
std::optional<Lines> fill_template(std::string_view file, const TemplateKind& kind);

}
