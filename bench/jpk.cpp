// How long the staging of a bank statement with 20,000 operations takes: bench-jpk FOLDER. The folder holds a new installation
// (dorva-setup FOLDER).
#include "enterprise/enterprise_parameters.h"
#include "jpk/bank_statement.h"
#include "jpk/report.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "tables/dokument.h"
#include "tables/jpk_staging.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/kontrahe.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/wyciag.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int contractors = 2'000, operations = 20'000;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_data(table::Przeds& firm, table::KasaObr& document)
{
    Transaction change;
    table::Skarbowy office;
    demand(change.append(office) && change.lock(firm) && dokument.by_direction.seek(p_przds, p_zkld, "s"));
    firm.skarbowy = office.skarbowy = "  1";
    for (TextField* needed : {&office.kod_urzedu, &firm.nip, &firm.kod_kraju, &firm.wojewodz, &firm.powiat, &firm.gmina,
                              &firm.nr_d, &firm.miasto, &firm.kod, &firm.poczta})
        *needed = "12345";
    for (int i = 1; i <= contractors; ++i) {
        demand(change.append(kontrahe));
        kontrahe.przeds = p_przds();
        kontrahe.kontrahent = str(i, 6);
        kontrahe.nazwa = "Hurtownia " + str(i);
    }
    for (int i = 0; i < operations; ++i) {
        demand(change.append(document));
        document.przeds = p_przds();
        document.zaklad = p_zkld();
        document.dokument = dokument.dokument;
        document.nr_dowodu = str(i);
        document.data_ksg = Date{2024, 1, 1} + i % 366;
        document.kontrahent = str(1 + i % contractors, 6);
        document.tresc = "Przelew " + str(i);
        document.kwota = round2(i);
    }
    demand(change.commit());
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    qenconfig = std::string{program::settlements};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), Date::today()));
    if (table::KasaObr document; document.count() == 0)
        add_data(enterprise, document);

    auto bank = detached(table::Kasa{});
    bank.przeds = p_przds();
    bank.zaklad = p_zkld();
    bank.konto = "61109010140000071219812874";
    auto statement = detached(table::Wyciag{});
    statement.data_p = Date{2024, 1, 1};
    statement.data_k = Date{2024, 12, 31};
    p_jpkkat = ""; // the run ends after the staging, with a message

    std::chrono::steady_clock::time_point begin;
    console.answer("Tak").look([&] { begin = std::chrono::steady_clock::now(); }).press({key::ctrl_w}).look([&] {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 1) << " ms  the statement is staged\n";
    });
    console.press({key::enter, key::enter});
    jpk_rap(bank, statement);
    std::cout << table::Wbwiersz{staging_folder()}.count() << " operations in the staging table\n";
}
