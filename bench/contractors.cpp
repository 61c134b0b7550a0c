#include "bench/bench.h"

#include "contractors/contractors.h"
#include "contractors/copy.h"
#include "contractors/doubled_numbers.h"
#include "enterprise/registration.h"
#include "start/module_menu.h"
#include "tables/przeds.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 50'000;

void run(ScriptedConsole& console)
{
    add(kontrahe, contractors, [](int number) {
        kontrahe.kontrahent = str(number, 6);
        kontrahe.skrot = "K" + str(number * 7919 % contractors);
        kontrahe.nazwa = "Firma " + kontrahe.skrot();
        kontrahe.nip = "521" + str_zero(number, 7);
        kontrahe.wybrany = number % 3 > 0;
        kontrahe.knt_glow = number % 10 == 0 ? str(number - 1, 6) : "";
    });
    table::Przeds second;
    add(second, 1, [&](int) {
        second.przeds = "   1";
        second.forma_ksg = "0";
    });
    demand(complete_enterprise(second));

    p_przds = second.przeds();
    console.answer("Tak");
    measure("all are copied to another enterprise", 15s, [] { demand(copy_contractors("   0", contractor_kind::all)); });
    measure("doubled numbers are looked for", 1s, [] { demand(!sa_bledy(Enterprises::current)); });
    console.look(lap("the menu of programs opens", at_once)).press({key::esc});
    start_watch();
    ModMenu();
}

const Benchmark benchmark{"50,000 contractors", run};

}

}
