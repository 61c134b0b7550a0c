// Groups of the materials.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Links materials to groups; one order gathers the materials of a group, the other finds a
// material's group.
struct Matgrupy : Table {
    explicit Matgrupy(std::string_view folder = {});
    Matgrupy(const Matgrupy& other);
    ~Matgrupy() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField material{this, "material", 13};
    TextField grupa{this, "grupa", 3};

    Order by_group{this, 1, "grupa", {przeds, zaklad, grupa, material}, Collation::polish};
    // Without grupa in the key, records putting one material in two groups compare equal here.
    Order by_material{this, 2, "material", {przeds, zaklad, material}, Collation::polish};
};

}
