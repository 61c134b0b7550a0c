#include "cashbank/posting.h"
#include "cashbank/transfers.h"

namespace dorva {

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
    return false;
}

bool pisz_przel(Payment&)
{
    return false;
}

void dr_potwier(const Payment&) {}

}
