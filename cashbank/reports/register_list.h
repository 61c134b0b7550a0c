// The printed list of the cash desks or of the bank accounts.
#pragma once

#include <optional>
#include <string>

namespace dorva {

void Wydr_kas(std::string_view typ);

std::optional<std::string> Gen_walute(); // for a report's condition: the currency of a rate that the user picks

}
