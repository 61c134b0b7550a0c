// An order is issued again when the first one was lost or wrong. The bank carries out one of them, so its money is recorded once.
#pragma once

namespace dorva {

struct Transfer;

// May the amount of an order go on to a cash desk or bank and to the books? Asks when one of the registers has paid the same
// contractor the same amount a few days ago.
bool is_new_money(const Transfer& transfer);

}
