// How fast 50,000 contractors are copied to another enterprise and searched for doubled numbers, and how fast the menu of programs
// opens: bench-contractors FOLDER. The folder is a new one.
#include "contractors/contractors.h"
#include "contractors/copy.h"
#include "contractors/doubled_numbers.h"
#include "enterprise/registration.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "start/installation.h"
#include "start/module_menu.h"
#include "suite/parameters.h"
#include "tables/przeds.h"

#include <chrono>
#include <iostream>

using namespace dorva;

namespace {

constexpr int contractors = 50'000;

bool make_data()
{
    table::Przeds second;
    Transaction change;
    for (int number = 1; number <= contractors; ++number) {
        if (!change.append(kontrahe))
            return false;
        kontrahe.przeds = p_przds();
        kontrahe.kontrahent = str(number, 6);
        kontrahe.skrot = "K" + str(number * 7919 % contractors);
        kontrahe.nazwa = "Firma " + kontrahe.skrot();
        kontrahe.nip = "521" + str_zero(number, 7);
        kontrahe.wybrany = number % 3 > 0;
        kontrahe.knt_glow = number % 10 == 0 ? str(number - 1, 6) : "";
    }
    if (!change.append(second))
        return false;
    second.przeds = "   1";
    second.forma_ksg = "0";
    return change.commit() && complete_enterprise(second);
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    if (count != 2)
        return 2;
    set_main_folder(arguments[1]);
    if (!complete_installation() || !make_data())
        return 1;

    auto begin = std::chrono::steady_clock::now();
    const auto tell = [&begin](std::string_view what) {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 2) << " ms  " << what << '\n';
        begin = std::chrono::steady_clock::now();
    };
    p_przds = "   1";
    console.answer("Tak");
    if (!copy_contractors("   0", contractor_kind::all))
        return 1;
    tell("copies all contractors");
    if (sa_bledy(Enterprises::current))
        return 1;
    tell("looks for doubled numbers");
    console.look([&] { tell("opens the menu of programs"); }).press({key::esc});
    ModMenu();
}
