// The White List of the Ministry of Finance: VAT payers with the bank accounts that they have registered.
//
// Files in the main folder are switches for tests. BLPLIKI.TST: nobody is asked, the answer is BIALISTA\BiaLiWyn.ini.
// BIALISTA.TST: the program is told "TEST". BIALISTA.DBG: the program is the one in BIALISTA\DBG.
#pragma once

#include "platform/table/order.h"
#include "platform/text/text.h"

#include <optional>
#include <span>
#include <vector>

namespace dorva {

struct WhiteListContractor {
    std::string kontrahent;
    std::string nip; // as WyczyscNIP gives it
};

// Asks about at most 30 contractors and shows the answer. With `accounts`, those of each contractor in turn, the user can have
// them compared with the registered ones. Those without a NIP are left out. True when the register has answered.
bool BlWeryfikacja(std::vector<WhiteListContractor> contractors, std::optional<std::vector<Lines>> accounts = {});

bool WerBiaLi(std::span<const RecordNumber> records); // the same for these contractors, with all their accounts

// Only runs the program, which is to write its answer to that file. False, after a message, when the run failed.
bool BlOdczytaj(const std::vector<WhiteListContractor>& contractors, const std::string& answer_file);

}
