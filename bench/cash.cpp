/*
 * Times work at a cash desk while its documents grow to about 200,000. Single saves are timed on
 * the nearly empty desk first, and that figure becomes the measure for the same saves once the
 * bulk is in. The keys for the screen are queued on the console before Dokumenty runs, since the
 * call itself uses them up.
 */
#include "bench/bench.h"

#include "cashbank/documents/document_screen.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"

namespace dorva::bench {

namespace {

const Date day{2024, 12, 15};

void next_receipt(table::KasaObr& document)
{
    // Static, so that single saves and bulk changes share one sequence and no number comes twice
    // in a run.
    static int number = 0;
    document.dokument = "Kp";
    document.nr_dowodu = document.numer = str(++number, 6);
    // The remainder is at most 339, so the dates run from 11 January to 15 December 2024 and stay
    // in one year.
    document.data_ksg = day - number % 340;
    document.kwota = round2(number % 1000 + 0.5);
}

void run(ScriptedConsole& console)
{
    start(program::settlements, day);
    table::Kasa kasa;
    table::KasaObr document;
    auto edited = detached(kasa);
    edited.typ = register_kind::cash_desk;
    demand(Zastap(true, edited, kasa));

    const auto save = [&] { demand(save_cash_document(kasa, document, {DocumentChange::add, next_receipt})); };
    const auto save_many = [&] {
        // One change spans all 10,000 documents, and nothing is committed until the loop has
        // ended.
        Transaction change;
        for (int i = 0; i < 10'000; ++i)
            demand(Obr_zamien(change, kasa, document, {DocumentChange::add, next_receipt}));
        demand(change.commit());
    };
    const Taken among_few = time_of(save, 101);
    measure("10,000 documents are saved in one change", {}, save_many, 20);
    measure("a document is saved", as_with_few(among_few), save, 101);
    measure(
        "the balance before a period", 500ms, [&] { demand(Stan_poprzedni(kasa, "", day.month_begin()).has_value()); }, 3);
    measure(
        "F9, the count for a correction", 500ms, [&] { demand(turnover_of(kasa, {}, "").complete); }, 3);

    console.look(start_watch).press({key::enter}).look(lap("a month opens", at_once));
    move_about(console, "the slowest key", for_a_key, '2');
    console.press({key::esc});
    Dokumenty(kasa);
}

const Benchmark benchmark{"a cash desk with 200,000 documents", run};

}

}
