// Two tables of the payroll product. They come with that product, not with the installation.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Its list of tables.
struct Place : Table {
    Place() : Table{"PLACE", Home::main} {}

    TextField  base_name{this, "base_name", 12}; // file name
    TextField  base_alias{this, "base_alias", 10};
    WholeField base_path{this, "base_path", 2}; // number of the kind of folder
    FlagField  podkatalog{this, "podkatalog"};  // the table lies in a subfolder of that
};

// Its folders, one in a record. The file is named "place.dbp".
struct PlaceDbp : Table {
    explicit PlaceDbp(std::string_view folder = {}) : Table{"PLACEDBP", Home::main, folder} {}

    TextField path_text{this, "path_text", 100}; // blank or one backslash: none
};

}
