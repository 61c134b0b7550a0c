// Tables with a record for each month of a year.
#pragma once

#include "platform/table/table.h"

#include <functional>

namespace dorva {

// Adds those of a year's twelve records that are missing. `seek` puts the cursor on the record of a month, and `fill` names a new one.
// It joins an open change. False when a lock is refused.
[[nodiscard]] bool add_missing_months(Table& record, const std::function<bool(int month)>& seek,
                                      const std::function<void(int month)>& fill);

}
