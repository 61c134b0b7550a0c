#include "enterprise/firm_details.h"
#include "platform/console/dialog.h"

namespace dorva {

static bool not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
    return false;
}

bool DodDanPrzds(table::EnterpriseRecord&)
{
    return not_built_yet();
}

bool PrzdsZInter(table::Firm&)
{
    return not_built_yet();
}

}
