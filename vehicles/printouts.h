// The printouts of a month. Each asks for its options and for the device.
#pragma once

#include "vehicles/items.h"
#include "vehicles/settlement.h"

namespace dorva {

void druk_zest_sam(const VehicleMonth& month);         // a vehicle's cost items
void wydruk_jazd(const VehicleMonth& month);           // its mileage log
void Wydruk_auto(const VehicleSettlement& settlement); // what each vehicle may charge

}
