#include "settlements/interest/interest_notes.h"
#include "suite/not_built_yet.h"
#include "tables/rozrach.h"

namespace dorva {

bool Sa_odsetki()
{
    return true;
}

bool Ost_dok_noty(std::string_view, std::string_view)
{
    return true;
}

Money Daj_stan(Date)
{
    return rozrach.do_zaplaty();
}

bool tworz_odsetki()
{
    return not_built_yet();
}

bool charges_interest()
{
    return false;
}

void odsetki_(const Payment&) {}

void View_note()
{
    not_built_yet();
}

bool Tworz_noty(MarkedDocuments&)
{
    return not_built_yet();
}

}
