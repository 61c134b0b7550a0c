// Dictionary of descriptions of research-and-development costs.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct BadOpis : Table {
    explicit BadOpis(std::string_view folder = {});
    BadOpis(const BadOpis& other);
    ~BadOpis() override;

    TextField badan_opis{this, "badan_opis", 50}; // stays the first field

    Order by_text{this, 1, "badan_opis", {badan_opis}, Collation::polish};
};

}
GLOBAL(table::BadOpis bad_opis);
}
