// The operator: the login name of the station's user, and what he may do.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

std::string login_name();      // of the station's user
std::string operator_name();   // QENOPERATOR("NAZWISKO"): first name and surname, else the login name
std::string operator_number(); // QENOPERATOR("NUMER"): blank for an operator without one

// Right to an option of the running program. The first tells of a refusal; `caption` names the option there.
bool allowed(std::string_view option, std::string_view caption = {}); // SPR_UPRAW(..., "f")
bool has_right(std::string_view option);

// Right to work on an enterprise.
bool allowed_enterprise(std::string_view przeds); // SPR_UPRAW(..., "p")
bool has_right_to_enterprise(std::string_view przeds);

int operator_level(); // QENUPRAWN: from 3 he sets credit limits, from 5 no warehouse is closed to him

}
