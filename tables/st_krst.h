// Classification of fixed assets with ranges of depreciation rates.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct StKrst : Table {
    explicit StKrst(std::string_view folder = {});
    StKrst(const StKrst& other);
    ~StKrst() override;

    TextField   grupa{this, "grupa", 6}; // symbol
    TextField   nazwa{this, "nazwa", 150};
    NumberField stopa_od{this, "stopa_od", 4, 1}; // lowest depreciation rate in percent
    NumberField stopa_do{this, "stopa_do", 4, 1}; // highest depreciation rate in percent

    Order by_symbol{this, 1, "grupa", {grupa}};
    Order by_name{this, 2, "nazwa", {nazwa}, Collation::polish};
    Order by_lowest_rate{this, 3, "stopa_od", {stopa_od}};
    Order by_highest_rate{this, 4, "stopa_do", {stopa_do}};
};

}
