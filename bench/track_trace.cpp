/*
 * Times two costs of reporting goods movements: what a payment bears while the reporting is off,
 * and the making of a report on a goods issue of 1,000 lines. The goods issue is stored first. The
 * global settings are switched on only between the two measurements, so these cannot change
 * places.
 */
#include "bench/bench.h"

#include "exchange/track_trace/activation.h"
#include "exchange/track_trace/cash_receipt.h"
#include "exchange/track_trace/report.h"
#include "exchange/track_trace/settings.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/matgrupy.h"
#include "tables/naglowek.h"
#include "tables/pozycje.h"
#include "tables/stan_mag.h"
#include "tables/zaklad.h"

namespace dorva::bench {

namespace {

const Date day{2024, 5, 15};
const std::string reference = "     1";

void add_goods_issue()
{
    table::Zaklad firm;
    table::Kontrahe contractor;
    Transaction change;
    // Both records are changed, not added, so each table must already hold at least one.
    demand(firm.all().first() && change.lock(firm) && contractor.all().first() && change.lock(contractor));
    firm.kod = contractor.kod = "00950";
    contractor.miasto = "Warszawa";
    contractor.eu_id = "EO1";

    table::Naglowek document;
    add(document, 1, [&](int) {
        document.odnosnik = reference;
        document.kontrahent = contractor.kontrahent;
        document.data_dost = day;
    });
    table::Pozycje line;
    table::StanMag card;
    table::Matgrupy member;
    // Each line has a material of its own, P1 to P1000, with its own stock card and group entry,
    // so what is looked up for one line does not serve the next.
    add(line, 1'000, [&](int number) {
        add(card, 1, [&](int) { card.filt = "11"; });
        add(member, 1, [&](int) { member.grupa = "TYT"; });
        line.odnosnik = reference;
        line.nr_poz = str(number, 5);
        line.material = card.material = member.material = "P" + str(number);
    });
    demand(change.commit());
}

void run(ScriptedConsole&)
{
    start(program::settlements, day);
    add_goods_issue();

    table::KasaObr receipt;
    const auto report_payment = [&] {
        // The same pair of calls, in the same order, as when a cash document is saved.
        ttr_ini(false);
        report_cash_receipt(receipt);
    };
    measure("what a payment pays while the reporting is off", 100us, report_payment, 1'000);

    ttr_init = true;
    // The group given to the materials above; the two must agree.
    ttr_grtyt = "TYT";
    ttr_mh_id = 1;
    ttr_mh_naz = "Hurtownia";
    const auto report_issue = [] {
        // A new object for each round, so each makes the whole report again.
        TTrace report{{.type = "Wz", .odnosnik = reference}};
        demand(report.ZrobDok() && !report.DokJson().empty());
    };
    measure("its report", 200ms, report_issue, 5);
}

const Benchmark benchmark{"a goods issue of 1,000 lines of tobacco", run};

}

}
