// Documents of the payment demands to print.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Tymczas : Table {
    Tymczas() : Table{"TYMCZAS", Home::temporary} {}
    Tymczas(const Tymczas& other) : Table{other} {}

    TextField   dokument{this, "dokument", 3};
    TextField   nr_dowodu{this, "nr_dowodu", 50};
    MoneyField  kwota{this, "kwota"};     // demanded
    MoneyField  wartosc{this, "wartosc"}; // of the document
    DateField   d_dok{this, "d_dok"};     // document date
    DateField   d_plat{this, "d_plat"};   // due date
    DateField   d_wal{this, "d_wal"};     // never filled
    TextField   waluta{this, "waluta", 3};
    TextField   kontrahent{this, "kontrahent", 6};
    TextField   nazwa{this, "nazwa", 70};
    TextField   miasto{this, "miasto", 23};
    TextField   kod{this, "kod", 5};
    TextField   ulica{this, "ulica", 43};      // street, house and flat
    NumberField rekord{this, "rekord", 15, 0}; // in ROZRACH
    TextField   znacznik{this, "znacznik", 6}; // exclusion marker, never filled

    Order by_contractor_and_currency{this, 1, "jeden", {kontrahent, waluta, dokument, nr_dowodu}};
};

}
