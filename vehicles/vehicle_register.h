// The screen that lists, keeps and picks the vehicles of the current establishment.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// Gives the registration number of the vehicle chosen by Enter. With `only_settled`, one that takes no part in the monthly
// settlement is refused. The cursor starts on the vehicle `nr_rej`, else on the first one.
std::optional<std::string> obsl_samoch(bool only_settled = false, std::string_view nr_rej = {});

}
