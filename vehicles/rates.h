// Mileage rates, common to all enterprises: what a kilometre is worth for a class of vehicles from a day on.
#pragma once

#include "platform/text/date.h"

#include <optional>
#include <string_view>

namespace dorva {

inline constexpr std::string_view mileage_rate_picture = "99 999.9999";

std::optional<double> bierz_staw(int pojemnosc, Date day); // in force on a day; nothing, with a message, without one

void Stawki(int pojemnosc); // the screen that keeps the rates of a class, with its keys (fun_staw, keybrd_dod)

}
