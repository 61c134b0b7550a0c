#include "records/descriptions.h"

#include "platform/console/dialog.h"

namespace dorva {

bool opisyzroku(table::Opis&)
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
    return false;
}

}
