// The list of contractors. It owns the global cursor `kontrahe`; callers come through contractors.h.
#pragma once

#include "contractors/contractors.h"

namespace dorva {

// Opens on the contractor under the cursor, or as if `typed` had been searched for. True: the cursor stands on the chosen one.
enum class ListedFor { keeping, picking };
bool show_contractors(const ContractorPick& pick, ListedFor purpose, std::string_view typed = {});

}
