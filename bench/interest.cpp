// How long an interest note of 100 documents takes, among 20,000 with two payments each: bench-interest FOLDER. The folder holds
// a new installation (dorva-setup FOLDER).
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/interest/document_state.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/register/amounts.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/settlement_settings.h"
#include "tables/odsetki.h"
#include "tables/przeds.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int documents = 20'000, contractors = documents / 100;
const Date first_day{2023, 1, 1};

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void add_data()
{
    Transaction change;
    table::Odsetki rate;
    for (int month = 0; month < 24; ++month) {
        demand(change.append(rate));
        rate.rodzaj = "P";
        rate.data_ods = first_day + 30 * month;
        rate.rodz_proc = 365;
        rate.procent = 10 + month % 3;
    }
    for (int number = 1; number <= documents; ++number) {
        demand(change.append(rozrach));
        rozrach.przeds = p_przds();
        rozrach.zaklad = p_zkld();
        rozrach.oper_kier = "s";
        rozrach.kontrahent = str(1 + number % contractors, 6);
        rozrach.dokument = "Fa";
        rozrach.nr_dowodu = str(number);
        rozrach.waluta = "PLN";
        rozrach.data_dok = first_day + number % 365;
        rozrach.data_plat = rozrach.data_dok() + 14;
        rozrach.wartosc = round2(1000);
        rozrach.do_zaplaty = rozrach.wartosc;
        rozrach.rozr_odn = str(number, 6);
        for (const int days_late : {20, 70}) {
            demand(change.append(platnosc));
            platnosc.data_zapl = rozrach.data_plat() + days_late;
            platnosc.kwota = round2(300);
            settle(platnosc, rozrach);
        }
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
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), {2024, 12, 31}));
    p_query = 1;
    rr_czastki = true;
    if (rozrach.count() == 0)
        add_data();

    auto begin = std::chrono::steady_clock::now();
    const auto tell = [&](std::string_view what) {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
        begin = std::chrono::steady_clock::now();
    };
    MarkedDocuments marked;
    for (Range all = rozrach.by_contractor_and_number.range(p_przds, p_zkld, "     1", "s", "Fa"); all.next();) {
        demand(Daj_stan(rozrach, rozrach.data_plat()).later.size() == 2);
        marked.push_back(rozrach.number());
    }
    tell("the states of 100 documents");
    console.look([&] { tell("their list opens"); }).press({key::enter, key::ctrl_w, key::ctrl_w});
    console.answer("Tabela 1").look([&] { tell("the note is computed and written"); });
    console.press({key::ctrl_w}).answer("Ekran").look([&] { tell("its parts are printed"); });
    console.press({key::esc});
    Tworz_noty(marked);
}
