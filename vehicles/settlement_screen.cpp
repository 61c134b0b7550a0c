/*
 * Runs the settling of vehicles: it shows which months of the working year are settled, lets the
 * user pick one, and takes it through the sums, an optional printout and the posting. ksieg_auto
 * opens the tables first and then repeats this round. The statuses are read anew each time, so the
 * effect of one settlement shows before the next choice. The same statuses also decide whether the
 * user is warned about an earlier month.
 */
#include "vehicles/settlement_screen.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/samoch_s.h"
#include "tables/zaklad_s.h"
#include "vehicles/printouts.h"
#include "vehicles/settlement_posting.h"
#include "vehicles/vehicles.h"

#include <map>

namespace dorva {

namespace {

using Unsettled = std::map<int, Lines>; // by month, a line for each vehicle

std::string name_of(int month)
{
    return capitalised(calendar_month_name(month));
}

Unsettled Daj_statusy(int year) // the vehicles that await settlement
{
    Unsettled unsettled;
    table::Samochod vehicle;
    table::SamochS summary;
    const auto takes_part = [&] { return !vehicle.prywatny(); };
    // A single vehicle is enough to make a month unsettled. Private vehicles are left out here, as
    // they get no share in the settlement either.
    for (Range vehicles = vehicle.by_registration_number.range(p_przds, p_zkld).where(takes_part); vehicles.next();)
        for (Range months = summary.by_vehicle_and_month.range(p_przds, p_zkld, vehicle.nr_rej, year); months.next();)
            if (summary.status() == vehicle_status::not_settled)
                unsettled[summary.miesiac()].push_back("     " + vehicle.nr_rej() + "     Pojemnos`c`: "_t +
                                                       decyduj(vehicle.pojemnosc()) + "     ");
    return unsettled;
}

std::optional<Period> pick_month(const Unsettled& unsettled)
{
    Window statuses{{4, 40, 18, 75}, "Statusy rozliczenia pojazdo`w"_t};
    // January is printed on row 6 and December on row 17, within the window's rows 4 to 18. A
    // month that is absent from the map shows as settled, even if it has no summaries.
    for (int month = 1; month <= 12; ++month)
        statuses.print(5 + month, 42,
                       fit(name_of(month), 11) + ": " + (unsettled.contains(month) ? "nie rozliczony" : "rozliczony"));
    return pick_period({.calendar = true, .column = 10});
}

// Asks only when an earlier month is not settled.
bool wants_to_settle(int month, const Unsettled& unsettled)
{
    // The map is sorted, so its first key is the earliest unsettled month. With February and March
    // unsettled, picking March leads to the question, while February goes straight on.
    if (unsettled.empty() || unsettled.begin()->first >= month)
        return true;
    const auto& [earlier, vehicles] = *unsettled.begin();
    // The values follow the order of the choices below, counted from 1. Showing the vehicles leads
    // back to the question, and an answer that is neither `yes` nor `show` counts as a no.
    enum { yes = 1, no, show };
    while (true) {
        const int answer = choose("Czy dokonac` rozliczenia miesia`ca "_t + calendar_month_name(month) + " ?",
                                  {"Tak", "Nie", "Pokax` pojazdy"_t}, no, {name_of(earlier) + " nie jest rozliczony !"});
        if (answer != show)
            return answer == yes;
        menu(vehicles, "Pojazdy nierozliczone. " + name_of(earlier) + ".");
    }
}

// From the sums to the posting the vehicles are reserved: no other station posts a month or renames a vehicle meanwhile.
void settle_month(table::Samochod& vehicles, Period month)
{
    // Held until the function returns, so it covers the printout and the posting as well as the
    // sums.
    const auto reserved = Reservation::of_table(vehicles);
    if (!reserved)
        return;
    const Notice notice{"rozliczanie pojzdo`w ..."_t};
    const auto settlement = settle_vehicles(month);
    if (!settlement)
        return message("Ksie`gowania nie dokonano !"_t);
    // The sums are committed by now, so a user who declines the posting later leaves the month
    // settled but not posted.
    if (ask("Czy sporza`dzic` zestawienie koszto`w eksploatacji pojazdo`w ?"_t))
        Wydruk_auto(*settlement);
    post_vehicle_costs(*settlement);
}

}

void ksieg_auto()
{
    table::Samochod vehicles;
    table::SamochS summaries;
    table::Jazdy trips;
    table::ZestSam costs;
    table::ZakladS totals;
    if (!open_tables({&vehicles, &summaries, &trips, &costs, &totals}))
        return;
    const int year = working_day().year();
    const Window background{full_screen, "Rozliczanie pojazdo`w "_t + str(year, 4), Window::Kind::screen};
    // One vehicle of the enterprise is enough to go on, even a private one.
    if (!vehicles.by_registration_number.seek(p_przds, p_zkld))
        return message("Biex`a`cemu zakl`adowi nie przyporza`dkowano x`adnych pojazdo`w !"_t);
    // Ends only when no month is picked; a declined or failed settlement comes back to the choice.
    while (true) {
        const Unsettled unsettled = Daj_statusy(year);
        const auto month = pick_month(unsettled);
        if (!month)
            return;
        if (wants_to_settle(month->month, unsettled))
            settle_month(vehicles, *month);
    }
}

}
