/*
 * Times the chart of accounts on a large set of accounts and journal lines. add_data makes the
 * records, then run queues the whole script of keys and laps, and Pl_kont, called last, opens the
 * screen that plays it.
 */
#include "bench/bench.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/chart.h"
#include "accounting/accounts/turnovers.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_poz.h"

namespace dorva::bench {

namespace {

constexpr int accounts = 10'000, lines = 200'000;

std::string number_of(int account)
{
    // Account 1 is 100070 and account 10,000 is 800000; account 0 is the synthetic one over them
    // all.
    return account == 0 ? synthetic_over("") : str(100'000 + account * 70);
}

void add_data()
{
    table::FkKonta account;
    add(account, 1 + accounts, [&](int number) {
        account.rok = working_year();
        account.konto = number_of(number - 1);
        account.typ_konta = number == 1 ? "s" : "a";
        account.nazwa = "Konto " + str(number);
        demand(Dod_fk_obr(working_year(), account.konto()));
    });
    table::FkPoz line;
    add(line, lines, [&](int number) {
        line.odnosnik = str(number / 4 + 1, 6);
        line.nr_poz = str(number % 4 + 1, 3);
        // 7919 shares no factor with 10,000, so neighbouring lines fall on distant accounts and
        // each analytic account gets 20 lines. The largest product, about 1.58 billion, still fits
        // an int.
        line.konto = number_of(number * 7919 % accounts + 1);
        // 200,000 / 360 is 555 lines a day, so the last line falls 360 days after the first of
        // January, within the year.
        line.data_ksg = first_day(working_year()) + number / (lines / 360);
        line.wn_ma = number % 2 ? "m" : "w";
        line.kwota = Money::from_grosze(number);
        line.status = "0";
    });
}

void run(ScriptedConsole& console)
{
    start(program::accounting, {2024, 12, 31});
    fk.load(p_przds(), p_zkld());
    add_data();
    close_tables();

    console.look(lap("the chart opens", at_once));
    console.press({key::alt_f2, key::enter}).look(lap("Alt+F2 on the account over all", 2s)).press({key::enter});
    move_about(console, "the slowest key, with the balance panel", for_a_key, '4');
    console.press({key::right}).look(lap("the chart is sorted by name", for_a_key));
    console.press({key::down, key::alt_f2, key::enter}).look(lap("Alt+F2 on an analytic account", 50ms));
    console.press({key::enter, key::esc});
    start_watch();
    Pl_kont();
}

const Benchmark benchmark{"10,000 accounts, 200,000 journal lines that are not booked", run};

}

}
