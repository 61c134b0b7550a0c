// The screen on which payments are typed.
#pragma once

#include <string_view>

namespace dorva {

void zaplata(std::string_view side); // takes one payment after the other, for side::receivable or side::payable

}
