// Removal of all records of a range, as a step of a change.
#pragma once

#include "platform/table/transaction.h"

namespace dorva {

// False: a lock is refused, and the change must not go on.
[[nodiscard]] inline bool erase_all(Transaction& change, Range records, Refused refused = Refused::asks)
{
    while (records.next()) {
        if (!change.lock(records.table(), refused))
            return false;
        change.erase(records.table());
    }
    return true;
}

}
