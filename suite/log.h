// The operations log: who did what, when and in which program.
#pragma once

#include <string_view>

namespace dorva {

// Never reports a failure. Call it after the commit of the operation: inside a change the entry would be undone with it.
void log_operation(int code, std::string_view remark); // RAPORT

}
