/*
 * Both functions only call not_built_yet(), and Podatnik then returns false to its caller.
 */
#include "tax/taxpayers/ownership.h"

#include "suite/not_built_yet.h"
#include "tax/taxpayers/taxpayer_register.h"

namespace dorva {

bool Podatnik(TaxpayersFor)
{
    not_built_yet();
    return false;
}

void Wlasnosc(const table::Przeds&, bool)
{
    not_built_yet();
}

}
