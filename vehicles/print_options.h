// The form with which every printout of a vehicle's month begins.
#pragma once

#include "platform/text/date.h"

#include <optional>

namespace dorva {

// An option without a value is not offered.
struct VehiclePrintOptions {
    Date data_wydr = Date::today();  // date of the printout
    bool czy_rozdziel = false;       // a rule follows every item
    std::optional<int> dlug_nrdok{}; // width of the documents' numbers
    std::optional<bool> czy_uwagi{}; // remarks are printed
    std::optional<bool> czy_memo{};  // the description of the vehicle is printed
};

void Dod_dane(VehiclePrintOptions& options); // Esc ends the form, not the printout

}
