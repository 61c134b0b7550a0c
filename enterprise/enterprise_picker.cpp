/*
 * Shows every enterprise, not only those the running program serves, on a cursor of its own and
 * returns the number under it. The current enterprise only decides which row counts as current;
 * p_przds is not touched.
 */
#include "enterprise/enterprise_picker.h"

#include "enterprise/firm_list.h"
#include "platform/console/dialog.h"
#include "suite/parameters.h"
#include "tables/przeds.h"

namespace dorva {

std::optional<std::string> wyb_przeds(std::string_view ending, Lines* marked)
{
    FirmList::Kind kind = FirmList::enterprises;
    // The title is changed in a local copy, since FirmList::enterprises is used by other lists
    // too.
    kind.title = "Wybierz przedsie`biorstw"_t + std::string{ending};
    table::Przeds cursor;
    if (!open_tables({&cursor}))
        return {};
    // Earlier marks are gone from here on, even if the user then presses Esc; only a failed
    // opening leaves them.
    if (marked)
        marked->clear();
    FirmList list{kind,
                  Screens::current,
                  cursor,
                  cursor.przeds,
                  {cursor.by_short_name.range(), cursor.by_name.range(), cursor.by_number.range()},
                  [&] { return cursor.przeds() == p_przds(); },
                  marked};
    if (marked)
        list.offer_marks("Ins-zaznacz/odznacz"_t, key::ins, "Alt+Szary minus-odznacz wszystkie"_t);
    list.screen().ends_on({key::enter}).when_empty([] { message("Brak przedsie`biorstw !"_t); });
    if (list.run("Enter/Ctrl_W-Potwierdzenie wyboru,Esc-Rezygnacja"_t) == key::esc)
        return {};
    return cursor.przeds();
}

}
