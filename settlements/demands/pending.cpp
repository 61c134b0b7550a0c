/*
 * Short bodies for three calls: wezwanie does nothing, the other two only call not_built_yet.
 */
#include "settlements/demands/demands.h"
#include "suite/not_built_yet.h"

namespace dorva {

void druk_przel(const MarkedDocuments&)
{
    not_built_yet();
}

void wezwanie(const table::Rozrach&, const std::vector<RecordNumber>&) {}

void podl_odsetki(const table::Rozrach&)
{
    not_built_yet();
}

}
