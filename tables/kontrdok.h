// Documents found for a contractor.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Kontrdok : Table {
    Kontrdok() : Table{"KONTRDOK", Home::temporary} {}
    Kontrdok(const Kontrdok& other) : Table{other} {}

    TextField alias{this, "alias", 8}; // table of the document
    TextField zaklad{this, "zaklad", 1};
    TextField dokument{this, "dokument", 3}; // document symbol or blank
    DateField data_dok{this, "data_dok"};
    TextField nr{this, "nr", 25};
};

}
