/*
 * Times the batch of demand letters for 5,000 contractors with 40 invoices each. All but the last
 * two invoices of a contractor are paid, so the batch has to pick 10,000 out of 200,000. The
 * dialogs are answered from a queue filled before g__wezw, and the count of registered letters at
 * the end proves that the batch did its work.
 */
#include "bench/bench.h"

#include "settlements/demands/batch.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 5'000, documents_of_each = 40, unpaid_of_each = 2;

void add_data()
{
    add(kontrahe, contractors, [](int number) {
        kontrahe.kontrahent = str(number, 6);
        kontrahe.skrot = "K" + str(number);
        kontrahe.nazwa = "Hurtownia " + str(number);
    });
    add(rozrach, contractors * documents_of_each, [](int number) {
        // Each run of 5,000 numbers is one week and meets every contractor once: 5,000 is
        // contractor 1 in week 0, 5,001 is contractor 2 in week 1.
        const int week = (number - 1) / contractors, contractor = 1 + number % contractors;
        rozrach.oper_kier = "s";
        rozrach.kontrahent = str(contractor, 6);
        rozrach.dokument = "Fa";
        rozrach.nr_dowodu = str(number);
        rozrach.rozr_odn = str(number, 6);
        rozrach.waluta = "PLN";
        rozrach.data_dok = Date{2023, 1, 1} + 7 * week;
        rozrach.data_plat = rozrach.data_dok() + 14;
        rozrach.wartosc = round2(100 + contractor);
        // Weeks 0 to 37 owe nothing, weeks 38 and 39 owe their full value. The last of them is due
        // on 15 October 2023, long before the working day.
        rozrach.do_zaplaty = week < documents_of_each - unpaid_of_each ? zero_zl : rozrach.wartosc();
    });
}

void run(ScriptedConsole& console)
{
    start(program::settlements, {2024, 12, 31});
    rr_ewid_p = 3;
    add_data();

    console.press({key::enter}).look(lap("the batch dialog opens", 1s));
    console.press({key::ctrl_w}).answer("Tak").press({key::ctrl_w}).answer("Plik tekstowy").press({key::enter, key::enter});
    console.look(lap("5,000 letters go to a file and are registered", 5s)).press({key::enter, key::esc});
    start_watch();
    g__wezw("s");
    demand(table::Przelwez{}.count() >= contractors);
}

const Benchmark benchmark{"200,000 documents of 5,000 contractors, 10,000 of them unpaid", run};

}

}
