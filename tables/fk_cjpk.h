// Dictionary of the CIT/JPK account markers.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkCjpk : Table {
    explicit FkCjpk(std::string_view folder = {});
    FkCjpk(const FkCjpk& other);
    ~FkCjpk() override;

    TextField rodz_znacz{this, "rodz_znacz", 1}; // "G" main and additional markers, "P" PD markers
    TextField rodz_jedn{this, "rodz_jedn", 1};   // kind of unit 0 to 9; 9 for "P"
    TextField znacznik{this, "znacznik", 30};
    TextField opis{this, "opis", 254}; // parts separated by "|"

    Order by_marker{this, 1, "znacznik", {rodz_znacz, rodz_jedn, znacznik}};
};

}
