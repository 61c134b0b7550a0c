// Stock snapshots of one calendar month; a folder of the enterprise holds a table for each.
#pragma once

#include "platform/files/files.h"
#include "platform/table/table.h"

namespace dorva::table {

struct Standzien : Table {
    static std::string folder() { return enterprise_folder() + "STAN2DZ\\"; }
    explicit Standzien(std::string_view name) : Table{name, Home::enterprise, folder()} {}
    explicit Standzien(Date day) : Standzien{"ST" + day.month_key()} {}
    Standzien(const Standzien& other) : Table{other} {}

    TextField   zaklad{this, "zaklad", 1};
    TextField   material{this, "material", 13};
    MoneyField  cena{this, "cena", 13};
    WholeField  magazyn{this, "magazyn", 3};
    TextField   filt{this, "filt", 2};
    NumberField ilosc{this, "ilosc", 13, 5}; // quantity at the snapshot
    DateField   data_st{this, "data_st"};    // day of the snapshot

    // the last record has the newest quantity of a stock card
    Order by_card{this, 1, "standz1", {zaklad, filt, material, cena, magazyn, data_st}, Collation::polish};
    Order by_date{this, 2, "standz2", {zaklad, data_st}};
};

}
