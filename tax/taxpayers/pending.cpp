#include "tax/taxpayers/ownership.h"

#include "suite/not_built_yet.h"

namespace dorva {

void Wlasnosc(const table::Przeds&, bool)
{
    not_built_yet();
}

}
