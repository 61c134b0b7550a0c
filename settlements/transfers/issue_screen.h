// Transfers that pay no registered document.
#pragma once

namespace dorva {

// The user chooses one contractor after the other, and each gets a transfer: printed, or in a file for the bank.
void przel_zus();

}
