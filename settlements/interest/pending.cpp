/*
 * Minimal bodies for the interest functions: the two queries simply answer true, odsetki_ does
 * nothing, and the others only call not_built_yet.
 */
#include "settlements/interest/interest_notes.h"
#include "suite/not_built_yet.h"
#include "tables/rozrach.h"

namespace dorva {

bool Sa_odsetki()
{
    return true;
}

bool Ost_dok_noty(bool, std::string_view, std::string_view)
{
    return true;
}

bool tworz_odsetki(const table::Rozrach&)
{
    return not_built_yet();
}

void odsetki_(const Payment&, bool) {}

void View_note(const table::Rozrach&)
{
    not_built_yet();
}

bool Tworz_noty(MarkedDocuments&)
{
    return not_built_yet();
}

}
