/*
 * Both functions ignore their record: one calls not_built_yet, the other does nothing.
 */
#include "currency/changed_rates.h"
#include "suite/not_built_yet.h"

namespace dorva {

void dajZmDoki(const table::Waluty&)
{
    not_built_yet();
}

void documents_without_rate(const table::Waluty&) {}

}
