// Vehicles of an establishment.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Samochod : Table {
    explicit Samochod(std::string_view folder = {});
    Samochod(const Samochod& other);
    ~Samochod() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  nr_rej{this, "nr_rej", 9};       // registration number, upper case, unique in the establishment
    WholeField pojemnosc{this, "pojemnosc", 1}; // class 1 to 4
    FlagField  prywatny{this, "prywatny"};      // not settled
    FlagField  rozl_vat{this, "rozl_vat"};      // settled in VAT
    MemoField  opis{this, "opis"};

    Order by_registration_number{this, 1, "samochod", {przeds, zaklad, nr_rej}};
};

}
