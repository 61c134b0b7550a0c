// Snapshots of the stock cards, in a table for each month. A snapshot stores only the quantities that differ from the
// month's earlier ones: a card's stock on a day is that of its last record up to the day, and 0 without one.
#pragma once

#include "platform/text/date.h"

namespace dorva {

// Takes the snapshot of the current establishment when one is due, by the computer's date and not the working one. False: it
// was interrupted or failed. Nothing of it is stored then, and it is not tried again on that day.
bool akt_sta_dz(Date today = Date::today());

}
