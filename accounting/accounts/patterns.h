// Work on all accounts, or cost centres, that match a pattern: "?" stands for any character.
#pragma once

#include "platform/table/order.h"

#include <functional>
#include <string>
#include <string_view>

namespace dorva {

class Form;

enum class PatternOf { accounts, cost_centres };

// Adds the item to a form; `pattern` begins as the one that matches everything.
void pattern_field(Form& form, int row, int column, std::string_view label, std::string& pattern, PatternOf what);

// Runs the form; false when the user gives up. He has to confirm a pattern of accounts once more.
bool run_pattern_form(Form& form, PatternOf what);

std::string first_digit(std::string_view pattern); // what every matching account begins with; empty for "?"

struct Walked {
    int matched = 0, changed = 0;
    bool interrupted = false; // by Esc; what was changed before stays so
};

// Calls `change` on every record whose `key` matches. It makes a change of its own, and says whether it did.
Walked walk_matching(Range records, const TextField& key, std::string_view pattern, const std::string& notice,
                     const std::function<bool()>& change);

}
