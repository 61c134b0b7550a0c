// Dictionary of recurring trips.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct SlJazdy : Table {
    explicit SlJazdy(std::string_view folder = {}) : Table{"SL_JAZDY", Home::main, folder} {}
    SlJazdy(const SlJazdy& other) : Table{other} {}

    TextField  trasa{this, "trasa", 35}; // route
    TextField  cel{this, "cel", 30};     // purpose
    WholeField km{this, "km", 4};

    Order by_route{this, 1, "trasa", {trasa}, Collation::polish};
};

}
inline table::SlJazdy sl_jazdy;
}
