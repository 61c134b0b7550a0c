/*
 * Gives 100 vehicles a year of trips, then times the settlement of December and the slowest key in
 * the mileage log. Keys are queued before Eksploat opens the log, and the last Esc leaves it.
 */
#include "bench/bench.h"

#include "tables/jazdy.h"
#include "vehicles/month_register.h"
#include "vehicles/settlement.h"
#include "vehicles/vehicles.h"

namespace dorva::bench {

namespace {

constexpr int vehicles = 100, trips_of_month = 40;

void add_vehicle(const std::string& nr_rej)
{
    demand(cd_dod({nr_rej, 2}));
    table::Jazdy trip;
    add(trip, 12 * trips_of_month, [&](int number) {
        trip.nr_rej = nr_rej;
        // Trips 1 to 40 fall in January and 41 starts February. Within a month the days go from 1
        // to 20, two trips on each: trip 39 is on day 39 / 2 + 1 = 20, and trip 40 back on day 1.
        trip.data = Date{2024, (number - 1) / trips_of_month + 1, number % trips_of_month / 2 + 1};
        trip.lp = number;
        trip.km = 10 + number;
        trip.stawka = 1.15;
    });
}

void run(ScriptedConsole& console)
{
    start(program::ledger, {2024, 12, 15});
    for (int number = 0; number < vehicles; ++number)
        add_vehicle("WA " + str(10'000 + number));

    measure("December is settled", 500ms, [] { demand(settle_vehicles({2024, 12}).has_value()); });
    console.press({key::enter, key::enter});
    move_about(console, "the slowest key in the mileage log", for_a_key, '2');
    console.press({key::esc});
    Eksploat(false);
}

const Benchmark benchmark{"a year of 100 vehicles with 40 trips a month", run};

}

}
