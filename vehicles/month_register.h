// The screen on which the cost items or the trips of a vehicle are kept, a calendar month at a time.
#pragma once

namespace dorva {

// Has a vehicle and a month chosen, and shows their cost items (`czy_koszty`) or their mileage log. A month that is closed in the
// book is only shown.
void Eksploat(bool czy_koszty);

}
