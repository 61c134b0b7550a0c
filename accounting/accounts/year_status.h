// Open and closed months and years of the books. They are closed by other programs; what has no status is open.
#pragma once

#include "platform/text/date.h"

#include <string_view>

namespace dorva {

void Zrob_statusy(std::string_view year); // gives the status "open" to the months that have none

bool is_month_closed(Date day); // the month of this calendar day
bool is_year_closed(std::string_view year);

bool Rok_zamkniety(bool closed, std::string_view year); // tells the user of a closed year; gives `closed` back
bool may_change_year(std::string_view year);            // false, with that message, when it is closed now
bool Nast_rok_z(std::string_view year);                 // true, with a message, when a later year is closed

}
