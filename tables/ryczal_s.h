// Flat-rate income totals per settlement period.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct RyczalS : Table {
    explicit RyczalS(std::string_view folder = {});
    RyczalS(const RyczalS& other);
    ~RyczalS() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    WholeField rok{this, "rok", 4};
    WholeField miesiac{this, "miesiac", 2}; // or last month of a quarter
    WholeField status{this, "status", 1};   // 2 closed

    NumberedFields<MoneyField, 0, 9> przych{this, "przych_"}; // income at the rates 0 to 9

    Order by_month{this, 1, "okres", {przeds, zaklad, rok, miesiac}};
};

}
