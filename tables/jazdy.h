// Trips of the mileage log.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Jazdy : Table {
    explicit Jazdy(std::string_view folder = {});
    Jazdy(const Jazdy& other);
    ~Jazdy() override;

    TextField   przeds{this, "przeds", 4};
    TextField   zaklad{this, "zaklad", 1};
    TextField   nr_rej{this, "nr_rej", 9}; // registration number
    DateField   data{this, "data"};
    WholeField  lp{this, "lp", 5}; // number within the year
    WholeField  km{this, "km", 4};
    NumberField stawka{this, "stawka", 10, 4}; // per kilometre on that day
    TextField   trasa{this, "trasa", 35};      // route
    TextField   cel{this, "cel", 30};          // purpose
    TextField   uwagi{this, "uwagi", 70};

    Order by_vehicle_and_date{this, 1, "jazdy", {przeds, zaklad, nr_rej, data, lp}};
};

}
