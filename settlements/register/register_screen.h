// The settlement register on the screen.
#pragma once

#include "platform/text/date.h"

#include <string_view>

namespace dorva {

// Without arguments it shows both sides and all contractors. With a day it shows what is overdue on that day, for demands.
void rozr_ind(std::string_view side = {}, std::string_view contractor = {}, Date overdue_on = {});

}
