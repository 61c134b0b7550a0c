#include "suite/station.h"

#include "platform/files/files.h"
#include "suite/parameters.h"
#include "suite/period.h"

namespace dorva {

namespace {

// The working date as the clock gave it, also after midnight. Empty once the user has chosen a date.
Date day_of_clock = Date::today();

std::string station_file()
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
    const Date day = working_day();
    const bool is_chosen = day != Date::today() && day != day_of_clock;
    day_of_clock = is_chosen ? Date{} : day;
    write_file(station_file(), p_przds() + p_zkld() + (is_chosen ? day : Date{}).key());
}

}
