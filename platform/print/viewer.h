// A finished report that the user reads first, and prints if he wants to keep it.
#pragma once

#include "platform/text/text.h"

#include <string>

namespace dorva {

void view_report(const Lines& report, const std::string& title); // F6 prints it

}
