// Every operation of an imported statement needs a contractor before it can become a document.
#pragma once

#include "cashbank/statements/imported.h"
#include "tables/kontrahe.h"

#include <vector>

namespace dorva {

// What the user has pointed at. Each function below asks, works on the marked operations or else on the current one or all, and
// reports.
struct Selection {
    const table::WycBank& imported;
    const table::WycBPo& current;
    std::vector<RecordNumber> marked{};
};

bool koj_kontr(const Selection& selection);  // matches by account number; false: no operation got a contractor
bool koj_kont1(const Selection& selection);  // matches with a contractor that the user names; false: the same
bool del_kojkon(const Selection& selection); // removes matches; false: the user has declined

// Checks the short code in a field, and lists the contractors when it names none. On true both texts hold the chosen one.
bool spr_kontrah(bool may_be_empty, std::string& skrot, std::string& number);

// Writes an account into the first free field of a locked or detached contractor, unless one of the fields holds it already.
// False: there is no room for it.
bool keep_account(table::Kontrahe& contractor, std::string_view account);

}
