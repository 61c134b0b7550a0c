#include "suite/station.h"

#include "platform/files/files.h"
#include "suite/parameters.h"
#include "suite/period.h"

namespace dorva {

namespace {

const Date first_day = Date::today(); // of this run

std::string station_file() // PLIK_BRV
{
    return "stacja_" + replaced(replaced(qenoperator(), "\\", "_"), "/", "_") + ".brv";
}

}

void recall_station()
{
    const std::string station = read_file(station_file()).value_or("");
    if (station.empty())
        return;
    p_przds = fit_right(part(station, 0, 4), 4);
    p_zkld = fit(part(station, 4, 1), 1);
    if (const Date day = Date::from_key(part(station, 5, 8)); !day.empty())
        qen_data = day;
}

void remember_station()
{
    // A date that nobody has chosen is not kept: the next start takes its own day.
    const Date day = working_day();
    write_file(station_file(), p_przds() + p_zkld() + (day == first_day ? Date{} : day).key());
}

}
