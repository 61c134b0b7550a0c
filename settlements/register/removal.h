// Documents leave the settlement register with all that hangs on them.
#pragma once

#include "platform/text/text.h"
#include "tables/rozrach.h"

namespace dorva {

class Transaction;

// Removes documents inside a running change, and tells about it when that is over: no key is waited for before.
class Removal {
public:
    // A document with its payments, or an offset with its parts. What it was paid, corrected or charged with becomes free
    // again. False: the change must not go on.
    [[nodiscard]] bool remove(Transaction& change, table::Rozrach& document);
    void tell(bool done) const;

private:
    bool remove_offset(Transaction& change, table::Rozrach& document);
    bool remove_document(Transaction& change, table::Rozrach& document);

    Lines remark_, removed_;
};

}
