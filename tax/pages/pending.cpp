/*
 * Answers a call to Wydr_doch with not_built_yet alone and leaves the declaration unread.
 */
#include "suite/not_built_yet.h"
#include "tax/pages/declaration_printing.h"

namespace dorva {

void Wydr_doch(const Declaration&)
{
    not_built_yet();
}

}
