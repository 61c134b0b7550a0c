/*
 * Accepts a typed account number if find_account finds it and the pick does not insist on the
 * list.
 */
#include "accounting/accounts/chart.h"

#include "accounting/accounts/accounts.h"
#include "suite/not_built_yet.h"

namespace dorva {

void Pl_kont(std::string_view)
{
    not_built_yet();
}

bool Pl_kont(std::string_view year, std::string& number, const AccountPick& pick)
{
    table::FkKonta account;
    return (!pick.always_list && find_account(account, year, number)) || not_built_yet();
}

}
