// Payments, offset parts and corrections of one document, for display.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Tmpplat : Table {
    Tmpplat() : Table{"TMPPLAT", Home::temporary} {}
    Tmpplat(const Tmpplat& other) : Table{other} {}

    TextField   rozr_odn{this, "rozr_odn", 6}; // link number
    MoneyField  kwota{this, "kwota"};          // a correction with opposite sign
    DateField   data_zapl{this, "data_zapl"};
    TextField   waluta{this, "waluta", 3};
    TextField   forma_zapl{this, "forma_zapl", 30}; // "Korekta" for a correction
    TextField   dokument{this, "dokument", 29};     // offset or correcting document: symbol and number
    TextField   uwagi{this, "uwagi", 40};
    WholeField  typ_dok{this, "typ_dok", 1};   // 1 payment or prepayment, 2 offset part, 3 correction
    NumberField rekord{this, "rekord", 10, 0}; // in PLATNOSC, 0 for a correction

    Order by_date{this, 1, "jeden", {data_zapl}};
};

}
