#include "settlements/demands/demands.h"
#include "settlements/interest/interest_notes.h"
#include "suite/not_built_yet.h"

namespace dorva {

void druk_przel(const MarkedDocuments&)
{
    not_built_yet();
}

void podl_odsetki(const table::Rozrach&)
{
    not_built_yet();
}

}
