// Dictionary of descriptions of research-and-development costs.
#pragma once

#include "platform/table/table.h"
#include "platform/text/text.h"

namespace dorva {
namespace table {

struct BadOpis : Table {
    explicit BadOpis(std::string_view folder = {});
    BadOpis(const BadOpis& other);
    ~BadOpis() override;

    TextField badan_opis{this, "badan_opis", 50}; // stays the first field

    std::string shown() const { return fit(display(badan_opis()), 50); } // older records hold backticks

    Order by_text{this, 1, "badan_opis", {computed<&BadOpis::shown>(50)}, Collation::polish};
};

}
GLOBAL(table::BadOpis bad_opis);
}
