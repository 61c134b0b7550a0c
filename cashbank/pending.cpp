#include "cashbank/posting.h"

namespace dorva {

CashPosting inkasuj(const Payment&)
{
    return {};
}

}
