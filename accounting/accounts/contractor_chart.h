// The ways from the contractor register into the chart of accounts of the working year.
#pragma once

#include <string_view>

namespace dorva {

// Opens the chart: on `account`; without one, with the form of a new settlement account for the contractor `add_for`; without
// both, on the account of the contractor under the cursor `kontrahe`.
void K_pl_kont(std::string_view add_for = {}, std::string_view account = {});

void Pokaz_konta(); // lists the accounts of the contractor under the cursor `kontrahe`; Enter opens the chart on one

}
