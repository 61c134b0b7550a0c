// Operators of the suite.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Ho : Table {
    explicit Ho(std::string_view folder = {});
    Ho(const Ho& other);
    ~Ho() override;

    TextField  id{this, "id", 24}; // one blank and the login name
    WholeField id_ho{this, "id_ho", 4};
    TextField  numer{this, "numer", 3}; // of the operator

    Order by_name{this, 1, "id", {id}, Collation::polish};
};

}
}
