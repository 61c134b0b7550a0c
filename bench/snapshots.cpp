// How long the snapshots of 50,000 stock cards take: bench-snapshots FOLDER. The folder holds a new installation
// (dorva-setup FOLDER).
#include "stock/snapshots.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "stock/snapshot_upkeep.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"
#include "tables/przeds.h"
#include "tables/stan_mag.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int cards = 50'000;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_cards()
{
    table::StanMag card;
    Transaction change;
    for (int number = static_cast<int>(card.count()); number < cards; ++number) {
        demand(change.append(card));
        card.przeds = p_przds();
        card.zaklad = p_zkld();
        card.filt = "11";
        card.material = "T" + str(number * 7919 % cards);
        card.magazyn = number % 5;
        card.ilosc = 1 + number % 90;
    }
    demand(change.commit());
}

void move_stock(RecordNumber every)
{
    table::StanMag card;
    Transaction change;
    demand(change.lock_all(card));
    for (RecordNumber number = 1; number <= cards; number += every) {
        demand(change.lock(card, number));
        card.ilosc = card.ilosc() + 1;
    }
    demand(change.commit());
}

void measure(std::string_view what, Date day)
{
    const auto begin = std::chrono::steady_clock::now();
    demand(akt_sta_dz(day));
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), {2024, 5, 1}) && del_stdz_k());
    Ini_sp(p_przds(), p_zkld());
    sp_st_5 = Date{};
    add_cards();

    measure("the month's first snapshot", {2024, 5, 1});
    measure("none is due", {2024, 5, 1});
    move_stock(1);
    measure("every card has changed", {2024, 5, 2});
    for (int day = 3; day < 31; ++day) {
        move_stock(10);
        demand(akt_sta_dz({2024, 5, day}));
    }
    move_stock(10);
    measure("the month's last, a tenth changing every day", {2024, 5, 31});
}
