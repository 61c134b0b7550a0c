// The enterprises whose books are kept here, and their establishments.
#pragma once

#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// The user chooses what he works on; there he also keeps the registers. Whoever needs to know what has become of it compares
// p_przds and p_zkld before and after.
void wyb_zakl();
bool zmien_p_z(std::string_view przeds, std::string_view zaklad); // goes over to both; false: there is no such pair

// Picks an enterprise: "Wybierz przedsie`biorstw" and `ending` are the title. Nothing when the user gives up. He can mark
// further ones when there is a place for their numbers.
std::optional<std::string> wyb_przeds(std::string_view ending, Lines* marked = nullptr);

// Marks establishments of the current enterprise: their symbols, in the order in which they were marked.
std::string wyb_zaklady(const std::string& marked = {});

// Adds those of the twelve records for the monthly totals of a year that are missing. False, with a message: some still are.
bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad);

}
