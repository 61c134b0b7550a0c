// The form of one account. The account, its twelve turnover records and the synthetic sums are stored in one change.
#pragma once

#include "tables/fk_konta.h"

#include <string_view>

namespace dorva {

struct NewAccount {
    std::string_view year;
    std::string_view kind{};       // the number must be of its level, see chart.h
    std::string_view contractor{}; // proposes his settlement account
};

// True when the account was stored; the cursor is on it then.
bool add_account(table::FkKonta& account, const NewAccount& what);
bool edit_account(table::FkKonta& account);

bool Zmien_nr_konta(); // the entry for renumbering an account: numbers never change, so it does nothing and is false

}
