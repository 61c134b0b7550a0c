// For stand-ins of functions that a key or a menu starts.
#pragma once

#include "platform/console/dialog.h"

namespace dorva {

inline bool not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
    return false;
}

}
