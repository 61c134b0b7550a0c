// Work table of one monthly vehicle settlement.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Pomoc : Table {
    Pomoc() : Table{"POMOC", Home::temporary} {}
    Pomoc(const Pomoc& other) : Table{other} {}

    TextField  nr_rej{this, "nr_rej", 9};    // registration number
    FlagField  prywatny{this, "prywatny"};   // not settled
    MoneyField ewid{this, "ewid"};           // mileage value since January
    MoneyField koszty{this, "koszty"};       // actual costs since January
    MoneyField ksieg_old{this, "ksieg_old"}; // posted for the earlier months
    MoneyField ksieg_new{this, "ksieg_new"}; // to post for the month
    MoneyField ksieg{this, "ksieg"};         // chargeable since January
};

}
