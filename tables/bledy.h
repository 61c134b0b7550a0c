// Repeated contractor numbers found by the check.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Bledy : Table {
    Bledy() : Table{"BLEDY", Home::temporary} {}
    Bledy(const Bledy& other) : Table{other} {}

    WholeField rekord{this, "rekord", 7}; // contractor record
    WholeField status{this, "status", 1}; // 1 first of a run of equal numbers, 0 to renumber
    TextField  przeds{this, "przeds", 4};
};

}
