// The operations log: who did what, when and in which program.
#pragma once

#include <string_view>

namespace dorva {

// Never fails towards the caller. Written after the commit of what it tells of: inside a change it would belong to it.
void log_operation(int code, std::string_view remark); // RAPORT

}
