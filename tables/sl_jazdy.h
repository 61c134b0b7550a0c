// Dictionary of recurring trips.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Holds trips as route, purpose and whole kilometres, ordered by route.
struct SlJazdy : Table {
    explicit SlJazdy(std::string_view folder = {});
    SlJazdy(const SlJazdy& other);
    ~SlJazdy() override;

    TextField  trasa{this, "trasa", 35}; // route
    TextField  cel{this, "cel", 30};     // purpose
    WholeField km{this, "km", 4};

    // The purpose is not in the key, so trips sharing a route stand together.
    Order by_route{this, 1, "trasa", {trasa}, Collation::polish};
};

}
