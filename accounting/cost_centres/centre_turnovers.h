// The booked turnovers of a cost centre.
#pragma once

#include "tables/fk_m.h"
#include "tables/fk_obr_m.h"

namespace dorva {

Range turnovers_of(table::FkObrM& turnover, const table::FkM& centre); // in the centre's year, by date

void Daj_sumy(const table::FkM& centre); // asks for a period, and shows the sums before, within and after it

}
