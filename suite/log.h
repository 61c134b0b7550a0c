// The operations log: who did what, when and in which program.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

std::string time_of_day(); // of the computer's clock, "14:05:09"

// Never reports a failure. Call it after the commit of the operation: inside a change the entry would be undone with it.
void log_operation(int code, std::string_view remark);

}
