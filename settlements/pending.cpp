#include "settlements/views.h"

#include "platform/console/dialog.h"

namespace dorva {

void K_rozrach(std::string_view)
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

}
