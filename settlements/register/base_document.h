// The document that a correction corrects.
#pragma once

#include "platform/text/date.h"

#include <optional>

namespace dorva {

namespace table {
struct Rozrach;
}

// Asks for the base and writes its name into the correction, a detached record. Returns the base's date, or an empty date when
// the user leaves the base out; nothing when the correction must not be saved.
std::optional<Date> Jaka_korekta(table::Rozrach& correction);

}
