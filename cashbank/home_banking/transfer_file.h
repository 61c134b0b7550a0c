// Transfers in files for the bank's program.
#pragma once

#include "cashbank/home_banking/record_writer.h"

namespace dorva {

struct TransferRecord {
    Lines opis = Lines(4);         // title; the fourth line names the paid documents
    bool czy_kasabank = false;     // offers to pass the amount on to a cash desk or bank account
    TransferFile* batch = nullptr; // a file that collects several transfers; none: the transfer gets a file of its own
};

// Asks for file, format and title, writes the transfer and registers it. False: nothing was written.
bool pisz_przel(Transfer& transfer, const TransferRecord& record = {});

}
