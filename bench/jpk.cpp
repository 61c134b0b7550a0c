/*
 * Times the staging of a bank statement for the audit file. The data of the firm and its tax
 * office are completed first, then 20,000 operations are spread over one year and 2,000
 * contractors. The bank account and the statement are only filled in memory and passed to jpk_rap,
 * which meets the queued answers and keys. The staged rows are counted at the end, so a run that
 * dropped any operation fails.
 */
#include "bench/bench.h"

#include "jpk/bank_statement.h"
#include "jpk/report.h"
#include "tables/dokument.h"
#include "tables/jpk_staging.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/wyciag.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 2'000, operations = 20'000;

void fill_in_firm()
{
    table::Przeds firm;
    table::Skarbowy office;
    Transaction change;
    // The steps depend on each other from left to right: the firm must be found before it can be
    // locked and changed.
    demand(change.append(office) && firm.by_number.seek(p_przds) && change.lock(firm));
    // The same key in both records ties the firm to its office.
    firm.skarbowy = office.skarbowy = "  1";
    // Only the presence of a value matters for the measurement, so all these fields of both
    // records get the same text.
    for (TextField* needed : {&office.kod_urzedu, &firm.nip, &firm.kod_kraju, &firm.wojewodz, &firm.powiat, &firm.gmina,
                              &firm.nr_d, &firm.miasto, &firm.kod, &firm.poczta})
        *needed = "12345";
    demand(change.commit());
}

void add_operations()
{
    add(kontrahe, contractors, [](int number) {
        kontrahe.kontrahent = str(number, 6);
        kontrahe.nazwa = "Hurtownia " + str(number);
    });
    // Leaves dokument on a kind of document with this direction; its symbol is given to every
    // operation below.
    demand(dokument.by_direction.seek(p_przds, p_zkld, "s"));
    table::KasaObr document;
    add(document, operations, [&](int number) {
        document.dokument = dokument.dokument;
        document.nr_dowodu = str(number);
        // 2024 has 366 days, so the remainder reaches each of them: 365 gives 31 December, 366
        // gives 1 January again. All operations fall within the statement's period.
        document.data_ksg = Date{2024, 1, 1} + number % 366;
        document.kontrahent = str(1 + number % contractors, 6);
        document.tresc = "Przelew " + str(number);
        document.kwota = round2(number);
    });
}

void run(ScriptedConsole& console)
{
    start(program::settlements, {2024, 12, 31});
    fill_in_firm();
    add_operations();

    auto bank = detached(table::Kasa{});
    bank.przeds = p_przds();
    bank.zaklad = p_zkld();
    bank.konto = "61109010140000071219812874";
    auto statement = detached(table::Wyciag{});
    statement.data_p = Date{2024, 1, 1};
    statement.data_k = Date{2024, 12, 31};
    p_jpkkat = ""; // the run ends after the staging, with a message

    console.answer("Tak").look(start_watch).press({key::ctrl_w}).look(lap("the statement is staged", 1s));
    console.press({key::enter, key::enter});
    jpk_rap(bank, statement);
    demand(table::Wbwiersz{staging_folder()}.count() == operations);
}

const Benchmark benchmark{"the audit file of a bank statement with 20,000 operations", run};

}

}
