// Writes transfers into a file for the bank. A record is exactly what its format says, or it is not written.
#pragma once

#include "cashbank/home_banking/transfer_data.h"

namespace dorva {

// The caller keeps it from one transfer to the next when several go into one file.
struct TransferFile {
    std::string plik{};                    // its name, in the folder rr_przel_k
    int format = 0;                        // see bank_formats()
    bool replaces = false;                 // the user has agreed to replace an earlier file of this name
    std::string written{};                 // all that is in it
    int count = 0;                         // of its transfers
    Money total{};                         // of their amounts
    std::optional<std::string> replaced{}; // what the earlier file held when the user was asked

    bool is_begun() const { return count > 0; }
    std::string path() const;
};

// Makes the file or adds to it, in one step. False, after a message, leaves it as it was.
bool zapisz_przel(TransferData dane, TransferFile& file, bool split_pay = false);

}
