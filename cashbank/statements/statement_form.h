// A recorded statement in the panel below its list.
#pragma once

#include "cashbank/statements/recorded.h"
#include "platform/console/window.h"

namespace dorva {

void ShowWyciag(Window& panel, const table::Wyciag& statement); // three lines of details

// Edits the statement under the cursor, or a new one, in a form over the panel. True: it was saved.
bool DaneWyciag(const table::Kasa& kasa, table::Wyciag& statement, bool is_new, int top);

}
