/*
 * Edits a copy of the text while a reservation holds the record until after the storing. An
 * abandoned editor or a refused reservation leaves the field unchanged.
 */
#include "suite/memo.h"

#include "platform/console/text_editor.h"
#include "platform/table/transaction.h"

namespace dorva {

bool edit_memo(MemoField& field, const std::string& title)
{
    const auto reserved = Reservation::of_record(field.table(), Refused::silent);
    std::string text = field();
    if (!reserved)
        view_text(text, title);
    if (!reserved || !edit_text(text, title))
        return false;
    return change_record(field.table(), [&] { field = text; });
}

}
