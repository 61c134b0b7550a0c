// The settlement register on the screen.
#pragma once

#include "platform/text/date.h"

#include <string>
#include <string_view>

namespace dorva {

// Without arguments it shows both sides and all contractors. With a day it shows what is overdue on that day, for demands.
void rozr_ind(std::string_view side = {}, std::string_view contractor = {}, Date overdue_on = {});

// Symbol and number of a document in a column. A number may be stored flush right, as that of an offset is.
std::string listed_name(std::string_view symbol, std::string_view number);

}
