// How fast a year of 100 vehicles with 40 trips a month is settled, and a mileage log answers: bench-vehicles FOLDER. The folder
// holds a new installation (dorva-setup FOLDER).
#include "vehicles/vehicles.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/files/presets.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/jazdy.h"
#include "tables/przeds.h"
#include "vehicles/month_register.h"
#include "vehicles/settlement.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

using Clock = std::chrono::steady_clock;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_vehicle(const std::string& nr_rej)
{
    demand(cd_dod({nr_rej, 2}));
    table::Jazdy trip;
    Transaction change;
    for (int i = 0; i < 12 * 40; ++i) {
        demand(change.append(trip));
        trip.przeds = p_przds();
        trip.zaklad = p_zkld();
        trip.nr_rej = nr_rej;
        trip.data = Date{2024, i / 40 + 1, i % 40 / 2 + 1};
        trip.lp = i + 1;
        trip.km = 10 + i;
        trip.stawka = 1.15;
    }
    demand(change.commit());
}

void report(std::string_view what, Clock::time_point begin, int times = 1)
{
    std::cout << str(std::chrono::duration<double, std::milli>{Clock::now() - begin}.count() / times, 10, 2) << " ms  " << what
              << '\n';
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    read_presets();
    qenconfig = std::string{program::ledger};
    p_query = 1;
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), Date{2024, 12, 15}));
    for (int i = 0; i < 100; ++i)
        add_vehicle("WA " + str(10'000 + i));

    auto begin = Clock::now();
    demand(settle_vehicles({2024, 12}).has_value());
    report("December is settled", begin);

    constexpr int rounds = 50;
    console.press({key::enter, key::enter}).look([&] { begin = Clock::now(); });
    for (int i = 0; i < rounds; ++i)
        console.press({key::page_down, key::down, key::page_up, key::up});
    console.look([&] { report("a key in the mileage log", begin, 4 * rounds); }).press({key::esc});
    Eksploat(false);
}
