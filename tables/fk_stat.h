// Status of the months of an accounting year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkStat : Table {
    explicit FkStat(std::string_view folder = {});
    FkStat(const FkStat& other);
    ~FkStat() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rok{this, "rok", 4};         // accounting year
    TextField miesiac{this, "miesiac", 2}; // of the accounting year, " 1" to "12"
    TextField status{this, "status", 1};   // "0" open, else closed; "2" in month 12: year closed

    Order by_month{this, 1, "miesiac", {przeds, zaklad, rok, miesiac}};
};

}
