#include "start/module_menu.h"

#include "platform/console/menu.h"
#include "platform/files/process.h"
#include "start/e_invoice_client.h"
#include "suite/program.h"
#include "suite/station.h"
#include "xml/ksef_settings.h"

namespace dorva {

void ModMenu()
{
    constexpr int end_of_work = 0;

    Menu menu;
    menu.title = "Wybierz modul`"_t;
    std::vector<int> codes;
    const auto add = [&](Text text, int code, bool enabled) {
        menu.lines.emplace_back(text);
        menu.enabled.push_back(enabled);
        codes.push_back(code);
    };
    for (const Module& module : modules())
        if (module.installed())
            add(module.title, module.exit_code, module.code != qenconfig());
    zap2ksini();
    add("Pobieranie i wysyl`anie dokumento`w do KSeF"_t, e_invoice_exit_code, ksf_mozna(false));
    add("Wyjs`cie do systemu operacyjnego"_t, end_of_work, true);

    const int chosen = menu.run();
    if (chosen == 0)
        return;
    const int code = codes[static_cast<std::size_t>(chosen - 1)];
    if (code == e_invoice_exit_code)
        remember_station(); // the same operator may have chosen another enterprise in another session
    throw ProgramEnd{code, {}};
}

}
