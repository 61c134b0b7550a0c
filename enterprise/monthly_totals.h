// The records in which the books sum up each month of an establishment.
#pragma once

#include <string_view>

namespace dorva {

// Adds those of the twelve records of a year that are missing. False, with a message: some still are.
bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad);

// Counts the records of the current enterprise that repeat a month, and with `czy_poprawa` deletes them; the first of each month
// stays. With `czy_wybor` the user may choose the totals of vehicles instead. The counts are reported when p_query is above 2.
void Zaklad_s(bool czy_poprawa, bool czy_wybor = true);

}
