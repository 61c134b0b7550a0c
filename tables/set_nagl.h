// Document headers that wait in the SET device of a warehouse. The device writes them, in a folder of its own.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct SetNagl : Table {
    explicit SetNagl(std::string_view folder) : Table{"SET_NAGL", Home::enterprise, folder} {}
    SetNagl(const SetNagl& other) : Table{other} {}

    TextField status{this, "status", 1}; // "0", "1", "2" not yet transferred
    TextField dokument{this, "dokument", 3};
    TextField nr_dowodu{this, "nr_dowodu", 50};
    DateField data{this, "data"};
};

}
