// The warehouses as the options of a choice.
#pragma once

#include "platform/text/text.h"

#include <vector>

namespace dorva {

inline constexpr int no_warehouse = -1;

struct WarehouseOptions {
    std::vector<int> numbers;
    Lines labels;
};
// The warehouses for a choice in a form; `with_none` puts no_warehouse before them.
WarehouseOptions dajTabMagi(bool with_none = false);

}
