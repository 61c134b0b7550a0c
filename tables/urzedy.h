// Dictionary of all tax offices, read only.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct Urzedy : Table {
    explicit Urzedy(std::string_view folder = {});
    Urzedy(const Urzedy& other);
    ~Urzedy() override;

    TextField nazwa{this, "nazwa", 48};
    TextField kod_urzedu{this, "kod_urzedu", 4}; // official code
    TextField ulica{this, "ulica", 28};          // street
    TextField nr_domu{this, "nr_domu", 9};       // house number
    TextField kod{this, "kod", 6};               // postal code with its dash
    TextField miasto{this, "miasto", 23};        // town
    TextField bank{this, "bank", 40};            // that keeps the accounts

    FieldAndNumbered<TextField, 4> konto{this, "konto", 40};

    Order by_name{this, 1, "nazwa", {nazwa}, Collation::polish};
    Order by_street{this, 2, "ulica", {ulica}, Collation::polish};
    Order by_postal_code{this, 3, "kod", {kod}};
    Order by_town{this, 4, "miasto", {miasto}, Collation::polish};
    Order by_bank{this, 5, "bank", {bank}, Collation::polish};
    Order by_account{this, 6, "konto", {konto}, Collation::polish};
    Order by_code{this, 7, "kod_urzedu", {kod_urzedu}};
};

}
