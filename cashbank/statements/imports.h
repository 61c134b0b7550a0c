// Statement files of a bank, until their operations have become documents.
#pragma once

#include "tables/kasa.h"
#include "tables/wyc_bank.h"

namespace dorva {

bool ShImpWyc(table::Kasa& kasa); // the screen that imports and lists them; false: the tables cannot be opened

// Imports a file that the user picks in the folder rr_kat_wyc. On true the cursor stands on the new statement.
bool WycImport(const table::Kasa& kasa, table::WycBank& imported);

}
