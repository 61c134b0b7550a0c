// Mileage allowance per kilometre by vehicle class and date.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Stawka : Table {
    explicit Stawka(std::string_view folder = {});
    Stawka(const Stawka& other);
    ~Stawka() override;

    WholeField  pojemnosc{this, "pojemnosc", 1}; // vehicle class 1 to 4
    DateField   data{this, "data"};              // from which the rate applies
    NumberField stawka{this, "stawka", 10, 4};   // per kilometre

    Order by_class_and_date{this, 1, "stawka", {pojemnosc, data}};
};

}
