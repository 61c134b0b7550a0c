// Interest rates and the days from which they apply.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Odsetki : Table {
    explicit Odsetki(std::string_view folder = {});
    Odsetki(const Odsetki& other);
    ~Odsetki() override;

    TextField   rodzaj{this, "rodzaj", 1};       // rate table: "P" first, "Z" second
    DateField   data_ods{this, "data_ods"};      // day from which the rate applies
    WholeField  rodz_proc{this, "rodz_proc", 3}; // 365 yearly, 30 monthly, 1 daily
    NumberField procent{this, "procent", 6, 2};

    Order by_kind_and_date{this, 1, "odsetki", {rodzaj, data_ods}};
};

}
