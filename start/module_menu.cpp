#include "start/module_menu.h"

#include "platform/console/dialog.h"
#include "platform/files/process.h"
#include "suite/program.h"
#include "xml/ksef_settings.h"

namespace dorva {

void ModMenu()
{
    constexpr int e_invoice_program = 113, end_of_work = 0;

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
    add("Pobieranie i wysyl`anie dokumento`w do KSeF"_t, e_invoice_program, ksf_mozna(false));
    add("Wyjs`cie do systemu operacyjnego"_t, end_of_work, true);

    if (const int chosen = menu.run())
        throw ProgramEnd{codes[static_cast<std::size_t>(chosen - 1)], {}};
}

}
