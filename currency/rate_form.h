// The form of one exchange rate.
#pragma once

#include "currency/rate_register.h"
#include "currency/rates.h"

namespace dorva {

namespace table {
struct Waluty;
}

// Edits the cursor's record, or adds one, on which the cursor then stands. Values given in `fixed` cannot be changed.
void kur_dodac(table::Waluty& record, bool is_new, const RatePick& fixed);

// Asks for a rate that is missing; F2 fetches that of the national bank.
std::optional<Rate> zapis_wal(std::string_view currency = {}, Date day = Date::today(), bool nbp_only = false);

}
