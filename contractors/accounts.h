// A contractor's accounts in the chart of accounts.
#pragma once

#include <string_view>

namespace dorva {

void K_pl_kont(std::string_view contractor = {}); // the chart of accounts; with a contractor: adds an account for him
void Pokaz_konta();                               // those of the contractor under the cursor `kontrahe`

}
