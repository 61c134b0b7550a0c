// Tax offices referred to by enterprises, establishments and taxpayers.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"
#include "platform/text/text.h"

namespace dorva {
namespace table {

struct Skarbowy : Table {
    explicit Skarbowy(std::string_view folder = {});
    Skarbowy(const Skarbowy& other);
    ~Skarbowy() override;

    TextField skarbowy{this, "skarbowy", 3}; // code, right-aligned number
    TextField nazwa{this, "nazwa", 48};
    TextField kod_urzedu{this, "kod_urzedu", 4}; // official four-digit code
    TextField ulica{this, "ulica", 28};
    TextField nr_d{this, "nr_d", 9};       // house number
    TextField nr_m{this, "nr_m", 6};       // flat number
    TextField kod{this, "kod", 5};         // postal code, five digits without dash
    TextField miasto{this, "miasto", 23};  // town
    TextField poczta{this, "poczta", 23};  // post-office town
    TextField skrytka{this, "skrytka", 5}; // post-office box
    TextField tel{this, "tel", 15};        // telephone
    TextField tlx{this, "tlx", 7};
    TextField fax{this, "fax", 15};

    FieldAndNumbered<TextField, 9> bank{this, "bank", 40};   // of the main account; bank[1] and so on of the further ones
    FieldAndNumbered<TextField, 9> konto{this, "konto", 40}; // number of the account

    std::string shown_name() const { return fit(display(nazwa()), 48); } // older records hold backticks

    Order by_code{this, 1, "skarbowy", {skarbowy}};
    Order by_name{this, 2, "nazwa", {computed<&Skarbowy::shown_name>(48)}, Collation::polish};
};

}
}
