// How long a batch of 5,000 payment demands takes, among 200,000 documents: bench-demands FOLDER. The folder holds a new
// installation (dorva-setup FOLDER).
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/demands/batch.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tables/przeds.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int contractors = 5'000, documents_of_each = 40, unpaid_of_each = 2;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

// Every contractor gets one more document; the first round adds the contractors too.
void add_documents(int round)
{
    Transaction change;
    for (int i = 1; i <= contractors; ++i) {
        if (round == 0) {
            demand(change.append(kontrahe));
            kontrahe.przeds = p_przds();
            kontrahe.kontrahent = str(i, 6);
            kontrahe.skrot = "K" + str(i);
            kontrahe.nazwa = "Hurtownia " + str(i);
        }
        demand(change.append(rozrach));
        rozrach.przeds = p_przds();
        rozrach.zaklad = p_zkld();
        rozrach.oper_kier = "s";
        rozrach.kontrahent = str(i, 6);
        rozrach.dokument = "Fa";
        rozrach.nr_dowodu = str(round * contractors + i);
        rozrach.rozr_odn = str(round * contractors + i, 6);
        rozrach.waluta = "PLN";
        rozrach.data_dok = Date{2023, 1, 1} + 7 * round;
        rozrach.data_plat = rozrach.data_dok() + 14;
        rozrach.wartosc = round2(100 + i);
        rozrach.do_zaplaty = round < documents_of_each - unpaid_of_each ? zero_zl : rozrach.wartosc();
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
    rr_ewid_p = 3;
    if (rozrach.count() == 0)
        for (int round = 0; round < documents_of_each; ++round)
            add_documents(round);
    remove_files("WYDRUKI\\WEZWANIA.txt");

    auto begin = std::chrono::steady_clock::now();
    const auto tell = [&](std::string_view what) {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 1) << " ms  " << what << '\n';
        begin = std::chrono::steady_clock::now();
    };
    console.press({key::enter}).look([&] { tell("the dialog opens"); });
    console.press({key::ctrl_w}).answer("Tak").press({key::ctrl_w}).look([&] { tell("the documents are collected"); });
    console.answer("Plik tekstowy").press({key::enter}).look([&] { tell("the letters are in the file"); });
    console.press({key::enter}).look([&] { tell("they are registered"); });
    console.press({key::enter, key::esc});
    g__wezw("s");
    std::cout << table::Przelwez{}.count() << " demands in the register\n";
}
