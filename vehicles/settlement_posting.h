// The way of a settlement of vehicles into the books.
#pragma once

#include "vehicles/settlement.h"

namespace dorva {

// Asks, posts the month's amount and records it in the monthly totals and in the vehicles' summaries. When a month is posted again, a
// new entry takes the place of the one in the book, while the journal gets the difference. An amount of 0 is not posted; the user is
// offered to remove an earlier entry of the book instead.
// The caller holds a Reservation of the vehicles from before it settled them.
void post_vehicle_costs(const VehicleSettlement& settlement);

}
