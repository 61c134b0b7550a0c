// How fast the chart answers with 10,000 accounts and 200,000 journal lines that are not booked: bench-accounts FOLDER. The
// folder holds a new installation (dorva-setup FOLDER); it gets the records when it has no accounts.
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/chart.h"
#include "accounting/accounts/turnovers.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_poz.h"
#include "tables/przeds.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int accounts = 10'000, lines = 200'000;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

std::string number_of(int account)
{
    return account == 0 ? synthetic_over("") : str(100'000 + account * 70);
}

void add_accounts()
{
    table::FkKonta account;
    Transaction change;
    for (int i = 0; i <= accounts; ++i) {
        demand(change.append(account));
        account.przeds = p_przds();
        account.zaklad = p_zkld();
        account.rok = working_year();
        account.konto = number_of(i);
        account.typ_konta = i == 0 ? "s" : "a";
        account.nazwa = "Konto " + str(i);
        demand(Dod_fk_obr(working_year(), account.konto()));
    }
    demand(change.commit());
}

void add_lines()
{
    table::FkPoz line;
    Transaction change;
    for (int i = 0; i < lines; ++i) {
        demand(change.append(line));
        line.przeds = p_przds();
        line.zaklad = p_zkld();
        line.odnosnik = str(i / 4 + 1, 6);
        line.nr_poz = str(i % 4 + 1, 3);
        line.konto = number_of(i * 7919 % accounts + 1);
        line.data_ksg = first_day(working_year()) + i / (lines / 360);
        line.wn_ma = i % 2 ? "m" : "w";
        line.kwota = Money::from_grosze(i);
        line.status = "0";
    }
    demand(change.commit());
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    qenconfig = std::string{program::accounting};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), {2024, 12, 31}));
    fk.load(p_przds(), p_zkld());
    p_query = 1;
    if (table::FkKonta{}.count() == 0) {
        add_accounts();
        add_lines();
    }
    close_tables();

    auto begin = std::chrono::steady_clock::now();
    const auto measure = [&](std::string_view what, std::initializer_list<int> keys) {
        console.press(keys).look([&begin, what] {
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
            std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
            begin = std::chrono::steady_clock::now();
        });
    };
    measure("opens", {});
    measure("Alt+F2 on the account over all", {key::alt_f2, key::enter});
    measure("down", {key::enter, key::down});
    measure("page down", {key::page_down});
    measure("last row", {key::ctrl_page_down});
    measure("a character", {'4'});
    measure("by name", {key::right});
    measure("Alt+F2 on an analytic account", {key::alt_f2, key::enter});
    console.press({key::enter, key::esc});
    Pl_kont();
}
