/*
 * Leads from the contractor under the cursor `kontrahe` to the chart of the working year. One way
 * settles which account or new-account form the chart begins with; the other lists the
 * contractor's settlement accounts and hands the chosen number to the first.
 */
#include "accounting/accounts/contractor_chart.h"

#include "accounting/accounts/account_list.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/chart.h"
#include "platform/console/dialog.h"
#include "tables/kontrahe.h"

namespace dorva {

void K_pl_kont(std::string_view add_for, std::string_view account)
{
    table::FkKonta own;
    if (!open_tables({&own}))
        return;
    const std::string year = working_year();
    AccountPick pick{.kind = account_kind::any, .always_list = true};
    std::string number = rtrim(account);
    // A given account wins over `add_for`, and `add_for` over the contractor's first account. If
    // none applies, `number` stays empty.
    if (number.empty() && !blank(add_for))
        pick.add_for_contractor = add_for;
    else if (number.empty() && settlement_accounts(own, year, kontrahe.kontrahent()).first())
        number = own.konto();
    Pl_kont(year, number, pick);
}

void Pokaz_konta()
{
    table::FkKonta account;
    if (!open_tables({&account}))
        return;
    const std::string year = working_year();
    const Range accounts = settlement_accounts(account, year, kontrahe.kontrahent());
    if (accounts.empty())
        return message({"Kontrahent nie ma skojarzonego konta w planie kont", "w roku " + year + " !"});
    const std::string title = "Rok: " + year + ". Kontrahent: " + trim(kontrahe.skrot()) + " " + first(kontrahe.nazwa(), 40);
    if (choose_account(account, accounts, {title, "Enter-Przejs`cie do planu kont,Esc-Koniec"_t}))
        K_pl_kont({}, account.konto());
}

}
