// The statements of a bank account.
#pragma once

#include "tables/kasa.h"

namespace dorva {

// The screen that lists and edits them. With `for_jpk` F6 writes one as an audit file. False: the table cannot be opened.
bool wyciagi(table::Kasa& kasa, bool for_jpk = false);

}
