/*
 * Shows a message that ownership is not available, ignoring both arguments.
 */
#include "tax/ownership.h"

#include "platform/console/dialog.h"

namespace dorva {

void Wlasnosc(const table::Przeds&, bool)
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

}
