// A demand gets into the register only when its whole letter has reached the screen, the file or the printer.
#pragma once

#include "cashbank/transfers/register_entry.h"

#include <functional>
#include <vector>

namespace dorva {

class PrintJob;

using RegisterEntries = std::vector<RegisterEntry>;

// `write` prints letters and adds the entry of each when it is complete. These are registered in one change once the printout is
// delivered, also one that the user has interrupted. False when nothing was delivered.
bool print_and_register(const std::function<void(PrintJob& job, RegisterEntries& entries)>& write);

}
