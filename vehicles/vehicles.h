// The vehicles of the current establishment. The registration number ties a vehicle to its trips, its cost items and its
// monthly summaries.
#pragma once

#include "platform/text/text.h"

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Samochod;
}

inline constexpr std::string_view vehicle_amount_picture = "999 999 999.99";

std::string decyduj(int pojemnosc);    // the name of a class of vehicles, 12 characters
bool sam_ist(std::string_view nr_rej); // true when a vehicle has this registration number

struct NewVehicle {
    std::string nr_rej;
    int pojemnosc;         // class: 1 up to 900 cm3, 2 above, 3 motorcycle, 4 moped
    bool prywatny = false; // takes no part in the monthly settlement
    bool rozl_vat = false; // settled in VAT
};
// Adds a vehicle with its summaries of the working year. False when a lock is refused or, with a message, the number is taken.
bool cd_dod(const NewVehicle& vehicle);

// Both add those of a vehicle's twelve monthly summaries of a year that are missing. False when some still are.
bool dod_sum_auto(int year, std::string_view nr_rej); // refuses a year before 1900 with a message
[[nodiscard]] bool add_summaries(int year, std::string_view nr_rej);

// The cursor's vehicle changes in all four tables or in none.
enum class Renamed { yes, number_taken, refused };
Renamed rename_vehicle(table::Samochod& vehicle, std::string_view nr_rej);
bool remove_vehicle(table::Samochod& vehicle);

}
