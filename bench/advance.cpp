// How long the advance takes for the owner of three books of 60,000 entries a year, and the health contribution for the owner of
// one: bench-advance FOLDER. The folder holds a new installation (dorva-setup FOLDER); it gets the books when it has none.
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/zaklad.h"
#include "tables/zaklad_s.h"
#include "tax/forms/graphic_pages.h"
#include "tax/health/monthly.h"
#include "tax/health/yearly.h"

#include <chrono>
#include <iostream>

using namespace dorva;

namespace {

constexpr std::string_view owner = "   1", partner = "   2";
constexpr int year = 2026, entries = 60'000;

bool add_book(const std::string& przeds)
{
    const std::string folder = folder_of_enterprise(przeds);
    table::Przeds enterprise;
    table::Zaklad establishment{folder};
    table::Vivuvu entry{folder};
    table::ZakladS totals{folder};
    if (!make_folders(folder) || !create_table(establishment) || !create_table(entry) || !create_table(totals))
        return false;
    Transaction change;
    if (!change.append(enterprise) || !change.append(establishment) || !dodaj_wlasn(przeds, owner, year, {1, 2}))
        return false;
    enterprise.przeds = establishment.przeds = przeds;
    enterprise.forma_ksg = establishment.zaklad = "0";
    for (int number = 0; number < entries; ++number) {
        if (!change.append(entry))
            return false;
        entry.przeds = przeds;
        entry.zaklad = "0";
        entry.lp = number + 1;
        entry.data = Date{year, 1, 1} + number * 365 / entries;
        (number % 3 == 0 ? entry.inne_u : entry.handel) = Money::from_grosze(1'000 + number % 9'973);
    }
    return change.commit();
}

bool add_partner(table::Podatnik& taxpayer)
{
    Transaction change;
    if (!change.append(taxpayer))
        return false;
    taxpayer.podatnik = partner;
    return dodaj_wlasn("  11", partner, year, {1, 2}) && _ustaw_pod(partner, year, {}) && _ustaw_pod(partner, year + 1, {}) &&
           change.commit();
}

void measure(const std::string& what, const std::function<Money()>& compute)
{
    const auto begin = std::chrono::steady_clock::now();
    const Money amount = compute();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    std::cout << str(taken.count(), 10, 2) << " ms  " << what << ": " << str(amount) << '\n';
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    if (ownerships_of(owner, year).empty() &&
        !(add_book("  11") && add_book("  12") && add_book("  13") && _ustaw_pod(owner, year, {})))
        return 1;

    for (const int month : {1, 12, 1, 12}) {
        close_tables();
        measure("advance of month " + str(month), [&] {
            const TaxYear read{owner, year, licz_poprzednie(owner, year, month).value()};
            const Declaration declaration = declare(read, {year, month});
            graphic_page(declaration);
            return declaration.figures.to_pay;
        });
    }

    table::Podatnik taxpayer;
    if (!taxpayer.by_number.seek(partner) && !add_partner(taxpayer))
        return 1;
    qenconfig = std::string{program::ledger};
    for (const bool monthly : {false, true}) {
        kk_zdr_mc = monthly;
        console.answer("Nie").answer("Nie");
        measure(monthly ? "health, monthly method" : "health, cumulative method", [&] {
            return skl_zdr(taxpayer, {year + 1, 2}).value();
        });
        measure("health, yearly", [&] { return skl_zdr_roczna(partner, year, false).value(); });
    }
}
