// Templates whose fields are "#" and a number of three places: "Kwota: #004 PLN". A line with "~~" ends what is printed.
#pragma once

#include "platform/print/value.h"
#include "platform/text/text.h"

#include <functional>
#include <map>

namespace dorva {

class PrintJob;

struct HashField {
    using Value = std::variant<PrintValue, Lines>; // lines stand below each other, and leave later fields of their line unfilled

    std::variant<PrintValue, Lines, std::function<Value()>> value{};
    std::string picture{}; // of a number
};
using HashFields = std::map<int, HashField>; // by their numbers, from 1; a field that is not there prints as nothing

// Prints the template with its fields filled. False when it is missing or has nothing to print.
bool drukuj_hashe(PrintJob& job, std::string_view file, const HashFields& fields);

}
