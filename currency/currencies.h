// The dictionary of currencies.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

void slownik_walut(); // maintenance
std::optional<std::string> pick_currency(std::string_view current = {});
// Check of a currency field: in the dictionary, else the list opens. "PLZ" becomes "PLN".
bool ok_slo_wal(std::string& currency, bool may_be_empty = true, bool foreign_only = false);
bool exist_wal(std::string_view currency); // has it any rate? With a message when not

}
