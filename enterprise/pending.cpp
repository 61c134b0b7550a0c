#include "enterprise/choice.h"

#include "platform/console/dialog.h"

namespace dorva {

void wyb_zakl()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

}
