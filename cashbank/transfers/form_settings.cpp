/*
 * Edits the settings for printing transfers on original forms in one dialog. The fields work
 * directly on the setting objects, so the leave checks see values as they stand in the open form.
 * The settings are loaded before the form is built, saved unless the user leaves with Esc, and
 * loaded once more at the end. The GDI configuration file is the exception: the form edits a
 * position in a list, which is turned back into a file name before saving.
 */
#include "cashbank/transfers/form_settings.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/transfer_settings.h"

namespace dorva {

namespace {

// The first one stands for the printer's own parameters.
Lines configuration_files()
{
    Lines files = files_like("exe\\*.dpc");
    if (std::ranges::none_of(files, [](const std::string& name) { return upper(name) == "DEFAULT.DPC"; }))
        files.insert(files.begin(), "par.domys`lne"_t);
    // Gives the names one width, so that the stored name, fitted the same way, can be found among
    // them.
    for (std::string& name : files)
        name = fit(name, 12);
    return files;
}

bool is_within(int value, int lowest, int highest, const char* ending)
{
    // Both bounds are allowed. The message is put together just for a value outside them.
    return (value >= lowest && value <= highest) ||
           refuse({"Wartos`c` musi mie`cic` sie` w zakresie od "_t + str(lowest) + " do " + str(highest) + ending});
}

}

void ParOrgPrzel()
{
    pro.load();
    // Positions count from 1, as the form's choices do. A stored name that is empty or no longer
    // listed selects position 1.
    const Lines files = configuration_files();
    const auto stored = std::ranges::find(files, fit(pro_cfggdi(), 12));
    int file = stored == files.end() ? 1 : static_cast<int>(stored - files.begin()) + 1;

    Form form{{1, 10, 22, 69}, "Parametry wydruku przelewo`w"_t, "Spacja-Zmiana,Ctrl_W-Zapis,Esc-Rezygnacja"};
    form.field(3, 12, "Czy drukowac` przelewy na oryginal`ach: "_t, pro_orygin.edited());
    form.label(4, 16, "Parametry dotycza`ce tylko wydruko`w na oryginal`ach"_t, Colour::bold);
    form.choice(
        5, 12, "Wzo`r przelewu: "_t, pro_wzor.edited(),
        {"1 na stronie      ", "2 na stronie      ", "2 przel. + 2 potw.", "4 na stronie      ", "wydruk oryginal`u  "_t});
    form.field(6, 12, "Wydruk zage`szczony: "_t, pro_gesto.edited());
    form.field(7, 12, "Usuwac` mys`lniki z numero`w kont: "_t, pro_myslni.edited());
    form.field(8, 12, "Drukowac` symbol waluty: "_t, pro_waluta.edited());
    form.field(9, 12, "Drukowac` date` wystawienia przelewu: "_t, pro_data.edited());
    form.field(10, 12, "Inteligentne dzielenie zdan`: "_t, pro_dziel.edited());
    form.choice(11, 12, "Na przelewie zaznaczac` pole: "_t, pro_zaznac.edited(),
                {"      W      ", "      P      ", "Nie zaznaczac`"_t});
    form.choice(12, 12, "Wyro`wnanie kwoty: "_t, pro_just.edited(), {"  centralnie   ", " prawostronnie ", " lewostronnie  "});
    form.field(13, 12, "Na przelewie nazwe` poprzedzac` numerem NIP: "_t, pro_nip.edited());
    form.choice(14, 12, "Na potwierdzeniu zapl`aty drukowac`: "_t, pro_potw.edited(),
                {"Nazwe` kontrahenta"_t, "NIP kontrahenta"});
    form.field(15, 12, "W polu tytul`em drukowac` \"Zapl`ata za dok.\": "_t, pro_tyt.edited());
    form.choice(16, 12, "Dla deklaracji ux`ywac` wzoru \"PODATKI\": "_t, pro_pod.edited(),
                {"      Tak     ", "      Nie     ", " Po zapytaniu "});
    form.choice(17, 12, "Wzo`r przelewu podatkowego: "_t, pro_wzpod.edited(),
                {"1 na stronie     ", "2 na stronie     ", "wydruk oryginal`u "_t});
    form.field(18, 12, "Dlugos`c` strony  (skl`adanka): "_t, pro_dlug.edited()).picture("999").leave([] {
        // The range follows the unit chosen beside the length: 66 passes as lines (1 to 255) but
        // is refused as inches (3 to 22).
        return pro_jedn() == 1 ? is_within(pro_dlug(), 3, 22, " !") : is_within(pro_dlug(), 1, 255, " !");
    });
    form.choice(18, 44, "    ", pro_jedn.edited(), {" cali  ", " linii "});
    form.field(19, 12, "Ilos`c` linii do wysunie`cia na pierwszej stronie:"_t, pro_wys.edited()).picture("999").leave([] {
        return is_within(pro_wys(), 0, 255, "");
    });
    form.choice(20, 12, "Plik konfiguracyjny dla wydruko`w GDI:"_t, file, files);
    form.field(21, 12, "Wybo`r drukarki przed wydrukiem przelewu oryginalnego:"_t, pro_wybdr.edited());

    if (form.run() != key::esc) {
        // Position 1 is stored as an empty name. Position 3 stores files[2], without the blanks
        // added for the list.
        pro_cfggdi = file == 1 ? "" : trim(files[static_cast<std::size_t>(file) - 1]);
        if (!pro.save())
            message("Nie udal`o sie` zapisac` parametro`w !"_t);
    }
    // Needed after Esc as well: it replaces the edits left in the setting objects by what is
    // stored.
    pro.load();
}

}
