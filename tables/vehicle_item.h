// What the cost items and the trips of a vehicle have in common.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct VehicleItem : Table {
    using Table::Table;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  nr_rej{this, "nr_rej", 9}; // registration number
    DateField  data{this, "data"};
    WholeField lp{this, "lp", 5}; // number within the year

    Order by_vehicle_and_date{this, 1, name(), {przeds, zaklad, nr_rej, data, lp}};

protected:
    VehicleItem(const VehicleItem& other) : Table{other} {}
};

}
