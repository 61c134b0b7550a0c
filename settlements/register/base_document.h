// The document that a correction corrects.
#pragma once

#include "platform/text/date.h"

#include <optional>

namespace dorva {

namespace table {
struct Rozrach;
}

// Asks for it and writes it into the correction, a detached record. Its date, an empty one when the user leaves it out;
// nothing when the correction cannot be saved so.
std::optional<Date> Jaka_korekta(table::Rozrach& correction);

}
