// Summed amounts of a document per account and side.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Tymkonta : Table {
    Tymkonta() : Table{"TYMKONTA", Home::temporary} {}
    Tymkonta(const Tymkonta& other) : Table{other} {}

    TextField   kontostr{this, "kontostr", 15}; // account and letter of the side
    NumberField procent{this, "procent", 6, 2}; // always 100
    MoneyField  kwota{this, "kwota"};
    TextField   opis{this, "opis", 40};

    Order by_account{this, 1, "jeden", {kontostr}};
};

}
