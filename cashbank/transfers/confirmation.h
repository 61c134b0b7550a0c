// Confirmations of transfers: a framed block that shows payee, date, amount and title.
#pragma once

#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Przelwez;
}

// The five lines of the block, for a printout or a file. The record may be a detached one, of a transfer that was not registered.
// The printout around a series of blocks (potw_pocz, potw_kon) is opened and closed by print_out().
Lines rob_potw(const table::Przelwez& transfer);

void druk_potw(); // prints the confirmations of those registered transfers of the establishment that the user selects

}
