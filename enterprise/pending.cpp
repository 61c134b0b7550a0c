#include "enterprise/bank_accounts.h"
#include "enterprise/choice.h"

#include "platform/console/dialog.h"

namespace dorva {

void Pok_banki(const Table&)
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

void wyb_zakl()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

}
