// Transfer orders on the banks' forms, printed by the form printer.
#pragma once

#include "cashbank/transfers/form_fields.h"
#include "cashbank/transfers/transfer_order.h"

namespace dorva {

// Gathers the data, has them accepted, prints the order and registers it. False: nothing was printed.
bool newprzel(Transfer& transfer, const TransferOrder& order = {});

bool przel_org(const FormData& data, FormOptions options = {}); // prints a transfer or a cash deposit; false: it did not

void przel_punkt(FormKind jaki = FormKind::ordinary); // prints the calibration sample of the layout that the settings name

}
