// Payment sums of one contractor per currency.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct TymczasB : Table {
    TymczasB() : Table{"TYMCZAS_B", Home::temporary} {}
    TymczasB(const TymczasB& other) : Table{other} {}

    TextField  waluta{this, "waluta", 3};
    MoneyField nal{this, "nal"}; // receivable side
    MoneyField zob{this, "zob"}; // payable side
};

}
