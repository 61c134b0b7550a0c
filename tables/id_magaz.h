// Warehouses of an establishment.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct IdMagaz : Table {
    explicit IdMagaz(std::string_view folder = {});
    IdMagaz(const IdMagaz& other);
    ~IdMagaz() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    WholeField magazyn{this, "magazyn", 3}; // number 0 to 999
    TextField  nazwa_mag{this, "nazwa_mag", 15};
    TextField  adres_mag{this, "adres_mag", 50}; // seven parts separated by ";", or free text

    Order by_number{this, 1, "magazyn", {przeds, zaklad, magazyn}};
};

}
