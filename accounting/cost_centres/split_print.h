// The printout of how journal lines are split over cost centres.
#pragma once

#include "accounting/cost_centres/split.h"

namespace dorva {

enum class SplitOf { line, document };

void dr_koszty(SplitOf what, const table::FkPoz& line, const SplitDocument& document); // of this line, or of its whole document

}
