#include "contractors/copy.h"
#include "contractors/ksef_unit.h"
#include "contractors/verification.h"

#include "suite/not_built_yet.h"

namespace dorva {

bool KontZInter(table::ContractorRecord&)
{
    return not_built_yet();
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
    return not_built_yet();
}

void dane_ksef()
{
    not_built_yet();
}

bool copy_contractors(std::string_view)
{
    return not_built_yet();
}

}
