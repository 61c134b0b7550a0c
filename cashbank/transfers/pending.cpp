#include "cashbank/transfers/transfers.h"

namespace dorva {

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
