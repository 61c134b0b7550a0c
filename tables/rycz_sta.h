// Percentages of the ten flat-rate tax rates, one record per year.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct RyczSta : Table {
    explicit RyczSta(std::string_view folder = {});
    RyczSta(const RyczSta& other);
    ~RyczSta() override;

    WholeField rok{this, "rok", 4};

    NumberedFields<NumberField, 0, 9> rycz{this, "rycz_", 6, 2}; // percent of the rates 0 to 9, 0 unused

    Order by_year{this, 1, "rok", {rok}};
};

}
