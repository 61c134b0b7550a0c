/*
 * Lists on screen the payments stored under one offset document. The columns, the range and the
 * screen all work on the local record `part`, so it has to live until screen.run() returns.
 */
#include "settlements/offsets/offset_parts.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "tables/platnosc.h"

namespace dorva {

void wysw_komp(const table::Rozrach& offset)
{
    table::Platnosc part;
    Browse list{part};
    list.column("Symbol i nr. dok.", [&] { return part.dokument() + " " + first(trim(part.nr_dowodu()), 25); });
    list.column("Wartos`c`"_t, part.kwota).picture(money_picture);
    list.column("Data kompensaty", part.data_zapl);
    list.column("Waluta", part.waluta);
    list.column("Forma zapl`aty"_t, part.forma_zapl);
    list.column("Uwagi o kompensacie", part.uwagi);
    // The key names no side, so parts of receivables and payables come up together, whichever of
    // the two offset documents was passed.
    list.show(part.by_offset_document.range(offset.przeds, offset.zaklad, offset.dokument, offset.nr_dowodu));

    Screen screen{list, "Przegla`d dokumentow z kompensaty '"_t + offset.dokument() + " " + trim(offset.nr_dowodu()) + "'",
                  "Esc/Ctrl_W-Koniec"};
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    screen.run();
}

}
