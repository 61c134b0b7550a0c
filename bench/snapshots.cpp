/*
 * Times the daily snapshots of 50,000 stock cards through one month. The first takes in every
 * card, a repeat on the same day should cost almost nothing, and the second follows a change of
 * all cards. From then on a tenth of the cards changes before each day, and the snapshot of the
 * 31st shows what the earlier ones have made of the cost.
 */
#include "bench/bench.h"

#include "stock/snapshot_upkeep.h"
#include "stock/snapshots.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"

namespace dorva::bench {

namespace {

constexpr int cards = 50'000;

void move_stock(RecordNumber every)
{
    table::StanMag card;
    Transaction change;
    demand(change.lock_all(card));
    // Steps through record numbers: with 10 it takes 1, 11, 21 and so on, the same 5,000 cards
    // each time; with 1 it takes all.
    for (RecordNumber number = 1; number <= cards; number += every) {
        demand(change.lock(card, number));
        card.ilosc = card.ilosc() + 1;
    }
    demand(change.commit());
}

Taken snapshot(int day)
{
    return time_of([=] { demand(akt_sta_dz({2024, 5, day})); });
}

void run(ScriptedConsole&)
{
    start(program::settlements, {2024, 5, 1});
    demand(del_stdz_k());
    Ini_sp(p_przds(), p_zkld());
    sp_st_5 = Date{};
    table::StanMag card;
    add(card, cards, [&](int number) {
        card.filt = "11";
        // 7919 has no factor in common with 50,000, so every card gets a different material, out
        // of order.
        card.material = "T" + str(number * 7919 % cards);
        card.magazyn = number % 5;
        card.ilosc = 1 + number % 90;
    });

    tell("the month's first snapshot", 2s, snapshot(1));
    tell("what a change of enterprise pays when none is due", 1ms, snapshot(1));
    move_stock(1);
    tell("the next, when every card has changed", 2s, snapshot(2));
    // These 28 snapshots are not told; they build up the month that the last one is measured
    // against.
    for (int day = 3; day < 31; ++day) {
        move_stock(10);
        snapshot(day);
    }
    move_stock(10);
    tell("the month's last, a tenth changing every day", 2s, snapshot(31));
}

const Benchmark benchmark{"50,000 stock cards", run};

}

}
