// Adds and changes enterprises and establishments. Each function stores everything or, returning false, nothing.
#pragma once

#include "enterprise/screens.h"

namespace dorva {

namespace table {
struct Keduzakl;
struct Przeds;
struct Zaklad;
}

// Stores a new enterprise under a number of its own, with its folder and its establishment "0". `place` stands on it then.
// `payer` is the draft of its payer data. The older screens give that establishment a stock name in place of the enterprise's data,
// and document types as add_establishment() does.
bool add_enterprise(table::Przeds& place, const table::Przeds& data, const table::Keduzakl* payer = nullptr,
                    Screens screens = Screens::current);
bool change_enterprise(table::Przeds& enterprise, table::Przeds& edited, const table::Przeds& before);

// Makes the folder and the first establishment of a registered enterprise that lacks them.
bool complete_enterprise(const table::Przeds& enterprise);
bool is_complete(const table::Przeds& enterprise);

// Copies the data of an enterprise into its establishment when it has only one.
bool match_only_establishment(const table::Przeds& enterprise);

// In the supervisor program a new establishment gets the standard document types. The older screens take them from the host's own
// files, and the establishment stays when that fails.
bool add_establishment(table::Zaklad& place, const table::Zaklad& data, Screens screens = Screens::current);
bool change_establishment(table::Zaklad& establishment, const table::Zaklad& edited, const table::Zaklad& before);

}
