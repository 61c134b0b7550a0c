// Income-tax scale, one band per record and year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Dochodow : Table {
    explicit Dochodow(std::string_view folder = {});
    Dochodow(const Dochodow& other);
    ~Dochodow() override;

    WholeField  rok{this, "rok", 4};
    TextField   okres{this, "okres", 5};        // blank, or "   II" for the second scale of 2022
    MoneyField  poczatek{this, "poczatek"};     // lower bound, inclusive
    MoneyField  koniec{this, "koniec"};         // upper bound, inclusive
    MoneyField  stala_1{this, "stala_1"};       // tax at the lower bound; first band: minus the reducing amount
    NumberField stala_2{this, "stala_2", 6, 4}; // rate as a fraction

    Order by_upper_bound{this, 1, "koniec", {rok, koniec, okres}}; // the first one not below a base is its band
    Order by_period_and_upper_bound{this, 2, "okres", {rok, okres, koniec}};
};

}
