// Married taxpayers, filled by the program of yearly returns.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct PitMalz : Table {
    explicit PitMalz(std::string_view folder = {});
    PitMalz(const PitMalz& other);
    ~PitMalz() override;

    TextField podatnik{this, "podatnik", 4};
    TextField malzonek{this, "malzonek", 4}; // spouse, a taxpayer too

    Order by_taxpayer{this, 1, "podatnik", {podatnik}};
    Order by_spouse{this, 2, "malzonek", {malzonek}};
};

}
