// Trips of the mileage log.
#pragma once

#include "tables/vehicle_item.h"

namespace dorva::table {

struct Jazdy : VehicleItem {
    explicit Jazdy(std::string_view folder = {});
    Jazdy(const Jazdy& other);
    ~Jazdy() override;

    WholeField  km{this, "km", 4};
    NumberField stawka{this, "stawka", 10, 4}; // per kilometre on that day
    TextField   trasa{this, "trasa", 35};      // route
    TextField   cel{this, "cel", 30};          // purpose
    TextField   uwagi{this, "uwagi", 70};
};

}
