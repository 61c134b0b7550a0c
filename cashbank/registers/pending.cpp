#include "cashbank/registers/posting.h"

namespace dorva {

CashPosting inkasuj(const Payment&)
{
    return {};
}

}
