// A few accounts to choose from, by number and name: those of a contractor.
//
//     table::FkKonta account;
//     if (choose_account(account, settlement_accounts(account, year, contractor), {title, hints})) ...
#pragma once

#include "tables/fk_konta.h"

#include <string>
#include <string_view>

namespace dorva {

struct AccountListTexts {
    std::string title;
    std::string_view hints;
    std::string_view number_heading = "Nr konta";
};

// True after Enter, with `account` on the chosen one of its range.
bool choose_account(table::FkKonta& account, Range offered, const AccountListTexts& texts);

}
