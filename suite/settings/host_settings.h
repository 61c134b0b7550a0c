// What a host program outside the suite may set before it calls the library; see also jaki_system.
#pragma once

#include "suite/parameters.h"

namespace dorva {

GLOBAL(Setting<bool> czy_z_dorva, session, "czy_z_dorva");      // the host uses the suite's own lists of enterprises
GLOBAL(Setting<std::string> _path_plac, session, "_path_plac"); // folder of the payroll program, with its final separator

// The payroll product that is the host.
namespace payroll {
inline constexpr int none = 0, basic = 1, standalone = 2, connected = 3;
inline constexpr int folder_of_suite = 6; // the kind of folder of a table that it shares with the suite
}
GLOBAL(Setting<int> okresl_system, session, "okresl_system", payroll::none);
// The kind of folder in which the payroll product keeps its table of establishments.
GLOBAL(Setting<int> net_priorytet, session, "net_priorytet");

}
