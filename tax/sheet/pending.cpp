/*
 * Defines par_podatn as a bare call of not_built_yet, leaving the taxpayer untouched.
 */
#include "suite/not_built_yet.h"
#include "tax/sheet/sheet.h"

namespace dorva {

void par_podatn(table::Podatnik&)
{
    not_built_yet();
}

}
