// A trip of the mileage log on the screen.
#pragma once

#include "vehicles/items.h"

namespace dorva {

class Window;

// Changes the cursor's trip (`zmiana`) or adds one; either way the trip takes the rate of its day. True when saved.
bool edit_jazdy(table::Jazdy& trip, const VehicleMonth& month, bool zmiana);

void nagl_jazdy(Window& panel, const table::Jazdy& trip); // shows a trip below the list

}
