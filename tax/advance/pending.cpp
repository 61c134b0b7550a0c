/*
 * Hands a request for the income view on to not_built_yet.
 */
#include "tax/advance/income_view.h"

#include "suite/not_built_yet.h"

namespace dorva {

void Pokaz_doch(const table::Podatnik&)
{
    not_built_yet();
}

}
