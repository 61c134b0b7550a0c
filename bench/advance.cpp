/*
 * Times a month's tax advance and then the health contributions for a taxpayer with large books.
 * add_book fills three enterprises, each with a folder of its own, and the advance is computed for
 * the owner of all three. The partner is added only after that, with a share in one book, so the
 * health rows read a smaller set of data.
 */
#include "bench/bench.h"

#include "platform/files/files.h"
#include "suite/enterprise_folder.h"
#include "suite/settings/ledger_settings.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/zaklad.h"
#include "tables/zaklad_s.h"
#include "tax/forms/graphic_pages.h"
#include "tax/health/monthly.h"
#include "tax/health/yearly.h"

namespace dorva::bench {

namespace {

constexpr std::string_view owner = "   1", partner = "   2";
constexpr int year = 2026, entries = 60'000;

void add_book(const std::string& przeds)
{
    const std::string folder = folder_of_enterprise(przeds);
    table::Przeds enterprise;
    table::Zaklad establishment{folder};
    table::Vivuvu entry{folder};
    table::ZakladS totals{folder};
    demand(make_folders(folder) && create_table(establishment) && create_table(entry) && create_table(totals));
    add(enterprise, 1, [&](int) {
        enterprise.przeds = przeds;
        enterprise.forma_ksg = "0";
    });
    add(establishment, 1, [&](int) { establishment.przeds = przeds; });
    demand(dodaj_wlasn(przeds, owner, year, {1, 2}));
    add(entry, entries, [&](int number) {
        entry.przeds = przeds;
        entry.lp = number;
        // Dates rise with the entry numbers, about 164 a day: entry 1 is on 1 January, and entry
        // 60,000 gets 364 days more, 31 December.
        entry.data = Date{year, 1, 1} + (number - 1) * 365 / entries;
        (number % 3 == 0 ? entry.inne_u : entry.handel) = Money::from_grosze(1'000 + number % 9'973);
    });
}

void compute_advance(int month)
{
    // The earlier months are computed first and handed to TaxYear. If they give no value, value()
    // throws and the benchmark fails.
    const TaxYear read{owner, year, licz_poprzednie(owner, year, month).value()};
    const Declaration declaration = declare(read, {year, month});
    graphic_page(declaration);
    // An advance of zero would mean that the entries did not count, and the time would tell
    // nothing.
    demand(declaration.figures.to_pay > zero_zl);
}

void run(ScriptedConsole& console)
{
    for (const char* przeds : {"  11", "  12", "  13"})
        add_book(przeds);
    demand(_ustaw_pod(owner, year, {}));
    // Each round begins with closed tables, as the user does.
    const auto [january, december] = times_of([] { compute_advance(1); }, [] { compute_advance(12); }, 25, close_tables);
    tell("December's advance, for the owner of all three", 150ms, december);
    // If January took 100 ms, December may take 110 ms, though it has a whole year of entries
    // behind it.
    tell("the same", {1.1, "January", january}, december); // a tenth is left for noise

    table::Podatnik taxpayer;
    add(taxpayer, 1, [&](int) { taxpayer.podatnik = partner; });
    // Parameters are set for two years because the contribution is computed for February of the
    // next year and the settlement for `year` itself.
    demand(dodaj_wlasn("  11", partner, year, {1, 2}) && _ustaw_pod(partner, year, {}) && _ustaw_pod(partner, year + 1, {}));
    qenconfig = std::string{program::ledger};
    const auto contribution = [&] {
        // The answer is queued inside the work, since measure() runs it five times and each run is
        // given its own.
        console.answer("Nie");
        demand(skl_zdr(taxpayer, {year + 1, 2}).has_value());
    };
    const auto settlement = [&] {
        console.answer("Nie");
        demand(skl_zdr_roczna(partner, year, false).has_value());
    };
    // This global switch selects the method; the yearly settlement below runs with it still on.
    kk_zdr_mc = false;
    measure("health contribution of one book, cumulative method", 50ms, contribution, 5);
    kk_zdr_mc = true;
    measure("the same, monthly method", 50ms, contribution, 5);
    measure("its yearly settlement", 50ms, settlement, 5);
}

const Benchmark benchmark{"three books of 60,000 entries", run};

}

}
