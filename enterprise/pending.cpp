/*
 * Answers both calls with not_built_yet() alone and leaves their arguments unused.
 */
#include "suite/not_built_yet.h"

#include "enterprise/older_screens.h"
#include "enterprise/payer_data.h"

namespace dorva {

bool DodDanPrzds(table::EnterpriseRecord&)
{
    return not_built_yet();
}

void Wyb_zakl_old(const EnterpriseChoice&)
{
    not_built_yet();
}

}
