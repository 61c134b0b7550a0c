// Monthly settlement of a vehicle, twelve records per year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct SamochS : Table {
    explicit SamochS(std::string_view folder = {});
    SamochS(const SamochS& other);
    ~SamochS() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  nr_rej{this, "nr_rej", 9}; // registration number
    WholeField rok{this, "rok", 4};
    WholeField miesiac{this, "miesiac", 2};
    WholeField status{this, "status", 1};      // 0 not settled, 1 settled
    MoneyField ewidencja{this, "ewidencja"};   // mileage value of the month
    MoneyField koszty{this, "koszty"};         // cost items of the month
    MoneyField ksiegowane{this, "ksiegowane"}; // its share of the posted amount

    Order by_vehicle_and_month{this, 1, "samoch_s", {przeds, zaklad, nr_rej, rok, miesiac}};
};

}
