/*
 * Lets the user edit the print settings in one form: they are loaded, edited in place through
 * edited(), and saved once the form has ended. Only the configuration file goes through a local
 * position in a list, which is turned back into a file name after the form closes.
 */
#include "tax/forms/print_options.h"

#include "platform/console/form.h"
#include "platform/files/files.h"
#include "suite/settings/ledger_settings.h"

#include <algorithm>

namespace dorva {

namespace {

// The first one stands for the default configuration.
Lines configuration_files()
{
    Lines files = files_like("exe\\*.dpc");
    const auto standard = std::ranges::find_if(files, [](const std::string& name) { return upper(name) == "DEFAULT.DPC"; });
    // Either branch puts the default at the front, and par_pit5 relies on that when it stores an
    // empty name for position 1. The rotation keeps the order of the others: A, DEFAULT, B becomes
    // DEFAULT, A, B.
    if (standard == files.end())
        files.insert(files.begin(), "par.domys`lne"_t);
    else
        std::rotate(files.begin(), standard, standard + 1);
    return files;
}

}

void par_pit5()
{
    kkk.load();
    const Lines files = configuration_files();
    Lines names;
    // Positions count from 1. A stored name that is empty or matches no file leaves the default
    // selected, and saving then clears that name.
    int file = 1;
    for (const std::string& name : files) {
        names.push_back(fit(name, 12));
        if (upper(name) == upper(kkk_cfggdi()))
            file = static_cast<int>(names.size());
    }

    Form form{{6, 4, 18, 74}, "Parametry wydruku deklaracji PIT-5"_t, choice_hints};
    form.field(8, 6, "Przed wydrukiem wykonac` korekte`: "_t, kkk_korekt.edited());
    form.choice(9, 6, "Format wydruku kwot: "_t, kkk_pitsza.edited(),
                {"  Normalny   - \"999 999 999.99\""_t, " Zage`szczony - \"99999999999.99\""_t});
    form.field(10, 6, "W deklaracji za listopad uwzgle`dniac` nalex`nos`c` za grudzien`: "_t, kkk_xi_xii.edited());
    form.label(12, 16, "Parametry wydruku komputerowego"_t, Colour::bold);
    form.field(13, 6, "Podczas wydruku pytac` o nr strony: "_t, kkk_pit5st.edited());
    form.choice(14, 6, "Dane drukowac` w formie: "_t, kkk_bold.edited(), {"   Normalnej   "_t, " Wytl`uszczonej "_t});
    form.choice(15, 6, "Wyro`wnywanie teksto`w: "_t, kkk_justuj.edited(),
                {"  Centralnie   "_t, " Prawostronnie "_t, " Lewostronnie  "_t});
    form.choice(16, 6, "Plik konfiguracyjny dla wydruko`w GDI: "_t, file, names);
    form.choice(17, 6, "Rodzaj wydruku na drukarkach GDI: "_t, kkk_rodzgd.edited(), {" Nadruk "_t, " Wydruk "_t});
    form.on(key::esc, [&] { form.end(key::ctrl_w); }); // keeps the item under the cursor too
    form.run();
    // Position 3 stores files[2], the full name and not the one fitted to 12 characters for
    // display.
    kkk_cfggdi = file > 1 ? files[static_cast<std::size_t>(file - 1)] : "";
    kkk.save();
}

}
