// Code dictionary of the social-insurance forms.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Slownik : Table {
    explicit Slownik(std::string_view folder = {});
    Slownik(const Slownik& other);
    ~Slownik() override;

    TextField kod{this, "kod", 6}; // the first character is the group
    TextField nazwa{this, "nazwa", 40};
    TextField kod_kedu{this, "kod_kedu", 10}; // code used in the forms; first three characters count

    Order by_code{this, 1, "kod", {kod}};
};

}
