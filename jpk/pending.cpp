#include "jpk/markings.h"
#include "platform/console/dialog.h"

namespace dorva {

namespace {

bool not_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
    return false;
}

}

bool JPK_oz_vsp(Markings&)
{
    return not_yet();
}

bool JPK_oz_vzak(Markings&)
{
    return not_yet();
}

}
