/*
 * Looks for the twelve months without a lock first, and opens a change only when one of them is
 * missing.
 */
#include "records/monthly_records.h"

#include "platform/table/transaction.h"

#include <algorithm>
#include <ranges>

namespace dorva {

bool add_missing_months(Table& record, const std::function<bool(int month)>& seek, const std::function<void(int month)>& fill)
{
    if (std::ranges::all_of(std::views::iota(1, 13), seek))
        return true;
    Transaction change;
    if (!change.lock_all(record))
        return false;
    // Each month is sought again under the lock, since another station may have added some after
    // the first look.
    for (int month = 1; month <= 12; ++month) {
        if (seek(month))
            continue;
        if (!change.append(record))
            return false;
        fill(month);
    }
    return change.commit();
}

}
