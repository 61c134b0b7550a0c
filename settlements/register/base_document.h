// The document that a correction corrects.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/text.h"

#include <optional>

namespace dorva {

class Transaction;

namespace table {
struct Rozrach;
}

// Asks for the base and writes its name into the correction, a detached record. Returns the base's date, or an empty date when
// the user leaves the base out; nothing when the correction must not be saved. `base` is that of the correction so far, then the
// one that the user means; 0 is none.
std::optional<Date> Jaka_korekta(table::Rozrach& correction, RecordNumber& base);

// A correction stores its base's name but not its year, so it can lower a namesake of the document that the user means. Then
// these lines name both.
Lines other_base_warning(const table::Rozrach& correction, RecordNumber meant);

// A step of a change that gives a document another name: its corrections follow.
[[nodiscard]] bool redirect_corrections(Transaction& change, const table::Rozrach& base, const table::Rozrach& renamed);

}
