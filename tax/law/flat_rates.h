// The flat-rate tax on revenue has ten rates, numbered 0 to 9. The table RYCZ_STA gives their percentages year by year.
#pragma once

#include "platform/text/money.h"

#include <array>
#include <optional>
#include <string_view>

namespace dorva {

inline constexpr int flat_rate_count = 10;
constexpr bool is_flat_rate(int number)
{
    return number >= 0 && number < flat_rate_count;
}

using FlatRates = std::array<double, flat_rate_count>; // percent by rate number; 0: not in use

// The percentages of the working year. The flat-rate program reads them; in others they stay the starting ones.
inline constexpr FlatRates starting_flat_rates{0, 3.3, 6.0, 9.5};
extern FlatRates ry_staw;

// Reads a year's percentages. False, and all are 0, when the enterprise keeps no flat-rate register, and, with a message, when
// the year has none.
bool czytaj_rycz(int year, FlatRates& rates);

// Percentage of a rate: of that year, else of the working one. 0 when the enterprise keeps no flat-rate register, and for an
// unknown rate or year.
double Ry_staw(int number, std::optional<int> year = {});

std::optional<int> nr_st_rycz(double percent); // the lowest rate that has this percentage in the working year

// The revenue of a sales document of the current enterprise by rate number; of a correction, what it changes.
std::array<Money, flat_rate_count> sumy_rycz(std::string_view zaklad, std::string_view reference, bool in_currency = false);

}
