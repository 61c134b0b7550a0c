// The statements of a bank account.
#pragma once

#include "tables/kasa.h"

namespace dorva {

struct StatementOptions {
    bool for_jpk = false;      // F6 writes a statement as an audit file
    bool with_imports = false; // F2 opens the imports, when the account has a kind of statement file
};

void wyciagi(table::Kasa& kasa, const StatementOptions& options = {}); // the screen that lists and edits them

}
