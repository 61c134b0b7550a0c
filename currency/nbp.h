// Exchange rates from the national bank's service.
#pragma once

#include "currency/rate_entry.h"
#include "platform/files/system_settings.h"

#include <vector>

namespace dorva {

GLOBAL(Setting<std::string> nbp_address, system_settings, "nbp_address", "https://api.nbp.pl");
GLOBAL(Setting<int> nbp_seconds, system_settings, "nbp_seconds", 15); // time limit of a request

// Fetches a currency's buying, selling and middle rates of the days that the service calls "today", "last/10", "2024-03-05" or
// "2024-03-01/2024-03-05". Nothing, after a message, unless all of them came.
std::optional<std::vector<RateEntry>> sciag_k_nbp(std::string_view currency, std::string_view days);

// Asks for currency and days, and adds the rates to the register.
void odcz_kur_nbp(table::Waluty& record);

}
