// Monthly depreciation; the fixed-assets program keeps it.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct StMies : Table {
    explicit StMies(std::string_view folder = {});
    StMies(const StMies& other);
    ~StMies() override;

    MoneyField amort{this, "amort"};           // tax depreciation
    MoneyField amort_r{this, "amort_r"};       // book depreciation
    MoneyField amort_zaks{this, "amort_zaks"}; // tax depreciation that is a tax-deductible cost
    MoneyField amort_rzak{this, "amort_rzak"}; // book depreciation that is a tax-deductible cost
};

}
