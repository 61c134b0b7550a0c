// The dictionary of recurring trips, common to all enterprises.
#pragma once

namespace dorva {

namespace table {
struct Jazdy;
}

// The screen that keeps it. Enter gives the distance, route and purpose of an entry to a detached trip; false without a choice.
bool Sl_jazdy(table::Jazdy& edited);

}
