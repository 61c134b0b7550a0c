#include "cashbank/posting.h"
#include "cashbank/transfers.h"

#include "platform/console/dialog.h"

namespace dorva {

static void not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

CashPosting inkasuj(const Payment&)
{
    return {};
}

bool issues_transfers()
{
    return false;
}

bool dr_przel(Payment&)
{
    not_built_yet();
    return false;
}

bool pisz_przel(Payment&)
{
    not_built_yet();
    return false;
}

void dr_potwier(const Payment&)
{
    not_built_yet();
}

}
