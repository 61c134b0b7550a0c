// Shares of a taxpayer in an enterprise, one record per year.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Wlasnosc : Table {
    explicit Wlasnosc(std::string_view folder = {});
    Wlasnosc(const Wlasnosc& other);
    ~Wlasnosc() override;

    TextField  przeds{this, "przeds", 4};
    TextField  podatnik{this, "podatnik", 4};
    WholeField rok{this, "rok", 4};

    NumberedFields<NumberField, 1, 12> licz{this, "licz_", 6, 2};   // share: numerator, or percent of 100
    NumberedFields<WholeField, 1, 12>  mian{this, "mian_", 3};      // denominator
    NumberedFields<WholeField, 1, 12>  dzienp{this, "dzienp_", 2};  // first day of the second share in the month, 0 none
    NumberedFields<NumberField, 1, 12> liczp{this, "liczp_", 6, 2}; // second share
    NumberedFields<WholeField, 1, 12>  mianp{this, "mianp_", 3};

    WholeField wybrany{this, "wybrany", 1}; // 1 marks one partner per enterprise and year

    Order by_enterprise{this, 1, "przeds", {przeds, rok, podatnik}};
    Order by_taxpayer{this, 2, "podatnik", {podatnik, rok, przeds}};
};

}
}
