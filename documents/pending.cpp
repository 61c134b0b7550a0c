// Stand-ins until the screens of document types are built.
#include "documents/types.h"
#include "platform/console/dialog.h"

namespace dorva {

void edyc_dok()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

std::optional<std::string> daj_dokum(std::string_view, Condition)
{
    return {};
}

}
