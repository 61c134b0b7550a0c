/*
 * Fills the register with 5,000 taxpayers and times the opening of their list and the slowest key
 * in it. The console's script is laid down first and played while fun_podatn runs, so it has to
 * end with the Esc that closes the list.
 */
#include "bench/bench.h"

#include "tables/podatnik.h"
#include "tax/taxpayers/taxpayer_register.h"
#include "tax/taxpayers/taxpayer_year.h"

namespace dorva::bench {

namespace {

void run(ScriptedConsole& console)
{
    constexpr Text names[]{"Kowalski"_t, "Nowak"_t, "Zielin`ski"_t, "Wo`jcik"_t, "Lis"_t, "Maj"_t, "Sowa"_t, "Zaja`c"_t};
    table::Podatnik taxpayer;
    add(taxpayer, 5'000, [&](int number) {
        taxpayer.podatnik = str(number, 4);
        taxpayer.nazwisko = names[number % std::size(names)] + str(number);
        taxpayer.nip = "521" + str_zero(number, 7);
        demand(_ustaw_pod(taxpayer.podatnik(), qen_data().year(), {static_cast<TaxForm>(number % 6)}));
    });

    console.look(lap("the list opens", at_once));
    move_about(console, "the slowest key, with the panel", 10ms, 'n');
    console.press({key::esc});
    // Started last, so that the filling and the scripting are not counted.
    start_watch();
    fun_podatn(taxpayer, TaxpayersFor::keeping);
}

const Benchmark benchmark{"5,000 taxpayers", run};

}

}
