// Months of the VAT settlement.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct SumyVat : Table {
    explicit SumyVat(std::string_view folder = {});
    SumyVat(const SumyVat& other);
    ~SumyVat() override;

    TextField  przeds{this, "przeds", 4};
    WholeField rok{this, "rok", 4};
    WholeField miesiac{this, "miesiac", 2};
    WholeField status{this, "status", 1};       // 0 open, 1 totals computed, 2 closed
    WholeField stat_pods{this, "stat_pods", 1}; // above 0: the summary is computed
    WholeField jpk{this, "jpk", 1};             // not 0: the JPK file was made

    Order by_month{this, 1, "miesiac", {przeds, rok, miesiac}};
};

}
