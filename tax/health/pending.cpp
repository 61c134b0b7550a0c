/*
 * Defines the same two functions as sheet_keys.cpp, so a program links only one.
 */
#include "suite/not_built_yet.h"
#include "tax/health/sheet_keys.h"

namespace dorva {

void store_monthly_contribution(const table::Podatnik&, table::PodatnS&)
{
    not_built_yet();
}

void store_yearly_contribution(const table::Podatnik&, int)
{
    not_built_yet();
}

}
