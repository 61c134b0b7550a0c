#include "contractors/accounts.h"
#include "contractors/copy.h"
#include "contractors/ksef_unit.h"
#include "contractors/verification.h"

#include "platform/console/dialog.h"

namespace dorva {

static void not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

bool KontZInter(table::ContractorRecord&)
{
    not_built_yet();
    return false;
}

void sprvies()
{
    not_built_yet();
}

void akn_sprawdz()
{
    not_built_yet();
}

bool WerBiaLi(std::span<const RecordNumber>)
{
    not_built_yet();
    return false;
}

void dane_ksef()
{
    not_built_yet();
}

void K_pl_kont(std::string_view)
{
    not_built_yet();
}

void Pokaz_konta()
{
    not_built_yet();
}

bool copy_contractors(std::string_view)
{
    not_built_yet();
    return false;
}

}
