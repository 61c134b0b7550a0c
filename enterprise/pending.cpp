#include "enterprise/firm_details.h"
#include "suite/not_built_yet.h"

namespace dorva {

bool DodDanPrzds(table::EnterpriseRecord&)
{
    return not_built_yet();
}

bool PrzdsZInter(table::Firm&)
{
    return not_built_yet();
}

}
