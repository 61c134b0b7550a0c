// The operations log: who did what, when and in which program.
#pragma once

#include <string_view>

namespace dorva {

// A change of its own, which no running one undoes or waits for. Never fails towards the caller.
void log_operation(int code, std::string_view remark); // RAPORT

}
