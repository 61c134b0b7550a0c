#include "suite/memo.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"

namespace dorva {

void edit_memo(MemoField& field, const std::string& title)
{
    std::string text = field();
    const Reservation reserved{field.table(), Refused::silent};
    if (!reserved)
        return view_text(text, title);
    if (!edit_text(text, title))
        return;
    Transaction change;
    if (!change.lock(field.table()))
        return;
    field = text;
    (void)change.commit(); // tells by itself what went wrong
}

}
