// The operator: the login name of the station's user, and that user's rights.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

std::string login_name();         // of the station's user
std::string operator_name();      // first name and surname, else the login name
std::optional<int> operator_id(); // nothing for one who is not in the table of operators
void note_operator();             // adds the operator to that table, at the first start

// Right to an option of the running program. allowed() reports a refusal, naming the option by `caption`; has_right() is silent.
bool allowed(std::string_view option, std::string_view caption = {});
bool has_right(std::string_view option);

// Right to work on an enterprise.
bool allowed_enterprise(std::string_view przeds);
bool has_right_to_enterprise(std::string_view przeds);

// Level 3 may set credit limits, level 5 may use every warehouse. An operator for whom none is entered has 9.
int operator_level();

}
