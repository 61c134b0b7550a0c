// Transfers in files for the bank's program.
#pragma once

#include "cashbank/transfers/transfer.h"
#include "platform/text/text.h"

namespace dorva {

// A file that takes several transfers. The caller keeps it from one transfer to the next.
struct TransferFile {
    int paczka = 1;     // 1 until the user has chosen file and format for the first transfer, then more
    std::string plik{}; // name
    int format = 0;
    std::string payee_account{}; // cKontoKontr; of the transfer last written
};

struct TransferRecord {
    Lines opis = Lines(4);         // title; the fourth line names the paid documents
    bool czy_kasabank = false;     // offers to pass the amount on to a cash desk or bank account
    TransferFile* batch = nullptr; // none: the transfer gets a file of its own
};

// Asks for file, format and title, writes the transfer and registers it. False: nothing was written.
bool pisz_przel(Transfer& transfer, const TransferRecord& record = {});

}
