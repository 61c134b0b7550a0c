// Items of the sales document being entered.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct TymczasP : Table {
    TymczasP() : Table{"TYMCZAS_P", Home::temporary} {}
    TymczasP(const TymczasP& other) : Table{other} {}

    TextField  material{this, "material", 13};
    MoneyField cena{this, "cena", 13};
    WholeField magazyn{this, "magazyn", 3};
};

}
