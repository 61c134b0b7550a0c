// Units of measure of the sales-and-stock program.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Jm : Table {
    explicit Jm(std::string_view folder = {});
    Jm(const Jm& other);
    ~Jm() override;

    TextField jm{this, "jm", 5}; // code, right-aligned
    TextField nazwa{this, "nazwa", 20};

    Order by_code{this, 1, "jm", {jm}};
};

}
