// Pages of text lines on paper, on the screen and in files.
#pragma once

#include "platform/print/internal/output.h"

#include <vector>

namespace dorva {

Printout text_printout(std::vector<Lines> pages);

}
