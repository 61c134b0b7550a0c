/*
 * Defines obl_do_zapl to do nothing but call not_built_yet; the document stays unchanged.
 */
#include "settlements/reports/recalculation.h"
#include "suite/not_built_yet.h"

namespace dorva {

void obl_do_zapl(table::Rozrach&)
{
    not_built_yet();
}

}
