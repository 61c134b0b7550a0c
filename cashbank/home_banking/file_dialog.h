// The dialog before a transfer is written into a file.
#pragma once

#include "cashbank/home_banking/record_writer.h"

namespace dorva {

// Asks for name and format of a file that is not begun, for the title and, where they may change, for the amounts. On true `opis`
// has the lines that the format takes; false: the user gives up.
bool ask_for_file(Transfer& transfer, TransferFile& file, Lines& opis, bool may_change_amounts);

}
