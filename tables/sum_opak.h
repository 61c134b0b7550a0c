// Sums of the returnable-packaging report.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct SumOpak : Table {
    SumOpak() : Table{"SUM_OPAK", Home::temporary} {}
    SumOpak(const SumOpak& other) : Table{other} {}

    TextField   opakowanie{this, "opakowanie", 13}; // code of the packaging item
    WholeField  magazyn{this, "magazyn", 3};        // warehouse number
    NumberField ilosc{this, "ilosc", 13, 5};        // total quantity
    MoneyField  wartosc{this, "wartosc", 13};       // total value at purchase prices
    MoneyField  wartosc_sp{this, "wartosc_sp", 13}; // total value at sale prices

    Order by_packaging{this, 1, "tag1", {opakowanie, magazyn}, Collation::polish};
};

}
