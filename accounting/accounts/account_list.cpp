/*
 * Shows a range of accounts in two columns; only Enter counts as a choice.
 */
#include "accounting/accounts/account_list.h"

#include "accounting/accounts/account_number.h"
#include "platform/console/screen.h"

namespace dorva {

bool choose_account(table::FkKonta& account, Range offered, const AccountListTexts& texts)
{
    Browse list{account};
    // Worked out from `account`, the cursor the list moves, so it follows the row.
    list.column(texts.number_heading, [&] { return Zwroc_konto(account.konto()); });
    list.column("Nazwa konta", account.nazwa);
    offered.first();
    list.show(offered);
    Screen screen{list, texts.title, texts.hints};
    return screen.ends_on({key::enter}).run() == key::enter;
}

}
