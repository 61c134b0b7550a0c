/*
 * Builds the options form from the fields that the calling printout has given a value, and writes
 * the answers straight into the caller's structure.
 */
#include "vehicles/print_options.h"

#include "platform/console/form.h"

namespace dorva {

void Dod_dane(VehiclePrintOptions& options)
{
    // Two lines are fixed and each offered option adds one, which sets the window's lower edge.
    // With all three, count is 5, the fields take rows 12 to 16 and the edge is row 17.
    const int count = 2 + options.dlug_nrdok.has_value() + options.czy_uwagi.has_value() + options.czy_memo.has_value();
    Form form{{10, 15, 12 + count, 65},
              "Okres`l"_t,
              "\x18\x19-Wybo`r pozycji,F2-Lista,\x1A\x1B SPACE-Zmiana wartos`ci pola,Esc/Ctrl_W-Koniec"_t};
    int row = 12;
    form.field(row++, 17, "Data sporza`dzenia wydruku: "_t, options.data_wydr);
    form.field(row++, 17, "Czy drukowac` linie` rozdzielaja`ca`: "_t, options.czy_rozdziel);
    if (options.dlug_nrdok)
        form.field(row++, 17, "Szerokos`c` numeru dokumentu: "_t, *options.dlug_nrdok).picture("999");
    if (options.czy_uwagi)
        form.field(row++, 17, "Czy uwzgle`dnic` pole 'UWAGI': "_t, *options.czy_uwagi);
    if (options.czy_memo)
        form.field(row++, 17, "Czy drukowac` opis pojazdu: "_t, *options.czy_memo);
    form.on(key::esc, [&] { form.end(key::ctrl_w); }); // keeps what was typed last
    form.run();
}

}
