// The operations of an imported statement.
#pragma once

#include "tables/kasa.h"
#include "tables/wyc_bank.h"

namespace dorva {

// The screen in which they are matched with contractors and, in the end, made documents of the bank account.
void WycOperacje(table::Kasa& kasa, table::WycBank& imported);

}
