/*
 * Times interest on 20,000 invoices that were each paid late in two parts. The states of one
 * contractor's 100 invoices are read when the tables hold nothing else, then again after 199 more
 * contractors are added, so any growth in time comes from the size of the tables. The numbers
 * collected by the last reading are then handed to Tworz_noty, which makes the notes on the
 * screen.
 */
#include "bench/bench.h"

#include "settlements/interest/document_state.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/register/amounts.h"
#include "suite/settings/settlement_settings.h"
#include "tables/odsetki.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 200, documents_of_each = 100;
const Date first_day{2023, 1, 1};

void add_rates()
{
    table::Odsetki rate;
    add(rate, 24, [&](int month) {
        rate.rodzaj = "P";
        // A new rate every 30 days, going 11, 12, 10 and round again; the last starts on 21
        // November 2024, so every late payment spans a change of rate.
        rate.data_ods = first_day + 30 * (month - 1);
        rate.rodz_proc = 365;
        rate.procent = 10 + month % 3;
    });
}

void add_documents_of(int contractor)
{
    add(rozrach, documents_of_each, [&](int number) {
        rozrach.oper_kier = "s";
        rozrach.kontrahent = str(contractor, 6);
        rozrach.dokument = "Fa";
        // The blocks of numbers do not overlap: contractor 1 has 101 to 200, contractor 2 has 201
        // to 300.
        rozrach.nr_dowodu = rozrach.rozr_odn = str(contractor * documents_of_each + number, 6);
        rozrach.waluta = "PLN";
        rozrach.data_dok = first_day + 3 * number;
        rozrach.data_plat = rozrach.data_dok() + 14;
        rozrach.do_zaplaty = rozrach.wartosc = round2(1000);
        // Payments come 35 and 70 days after the due date, 600 of the 1000 in all. They are added
        // while rozrach still stands on their invoice, whose date and link they need.
        add(platnosc, 2, [](int instalment) {
            platnosc.data_zapl = rozrach.data_plat() + 35 * instalment;
            platnosc.kwota = round2(300);
            settle(platnosc, rozrach);
        });
    });
}

void run(ScriptedConsole& console)
{
    start(program::settlements, {2024, 12, 31});
    rr_czastki = true;
    add_rates();

    MarkedDocuments marked;
    const auto read_states = [&] {
        // Each run starts from an empty list; otherwise 21 runs would leave every document marked
        // 21 times.
        marked.clear();
        for (Range all = rozrach.by_contractor_and_number.range(p_przds, p_zkld, "     1", "s", "Fa"); all.next();) {
            // Asked for the due date, the state must show both payments as later ones, which
            // checks the data as well as the reading.
            demand(Daj_stan(rozrach, rozrach.data_plat()).later.size() == 2);
            marked.push_back(rozrach.number());
        }
    };
    add_documents_of(1);
    const Taken among_few = time_of(read_states, 21);
    for (int contractor = 2; contractor <= contractors; ++contractor)
        add_documents_of(contractor);
    measure("the states of 100 documents on a day", as_with_few(among_few), read_states, 21);

    console.look(lap("their list opens", at_once)).press({key::enter, key::ctrl_w, key::ctrl_w});
    console.answer("Tabela 1").look(lap("their note is computed and written", 200ms));
    console.press({key::ctrl_w}).answer("Ekran").look(lap("its parts are printed", 200ms)).press({key::esc});
    start_watch();
    Tworz_noty(marked);
}

const Benchmark benchmark{"20,000 documents with two late payments each", run};

}

}
