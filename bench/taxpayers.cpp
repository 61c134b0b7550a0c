// How fast the list of 5,000 taxpayers answers a key, its panel redrawn: bench-taxpayers FOLDER. The folder holds a new
// installation (dorva-setup FOLDER); it gets the taxpayers when it has none.
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/podatnik.h"
#include "tax/taxpayers/taxpayer_register.h"
#include "tax/taxpayers/taxpayer_year.h"

#include <chrono>
#include <iostream>

using namespace dorva;

namespace {

bool add_taxpayers(table::Podatnik& taxpayer)
{
    constexpr Text names[]{"Kowalski"_t, "Nowak"_t, "Zielin`ski"_t, "Wo`jcik"_t, "Lis"_t, "Maj"_t, "Sowa"_t, "Zaja`c"_t};
    Transaction change;
    for (int number = 1; number <= 5'000; ++number) {
        if (!change.append(taxpayer))
            return false;
        taxpayer.podatnik = str(number, 4);
        taxpayer.nazwisko = names[number % std::size(names)] + str(number);
        taxpayer.nip = "521" + str_zero(number, 7);
        if (!_ustaw_pod(taxpayer.podatnik(), qen_data().year(), {static_cast<TaxForm>(number % 6)}))
            return false;
    }
    return change.commit();
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    p_query = 1;
    table::Podatnik taxpayer;
    if (taxpayer.count() == 0 && !add_taxpayers(taxpayer))
        return 1;

    auto begin = std::chrono::steady_clock::now();
    const auto tell = [&begin](std::string_view what) {
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
        std::cout << str(taken.count(), 10, 2) << " ms  " << what << '\n';
        begin = std::chrono::steady_clock::now();
    };
    console.look([&] { tell("opens"); });
    const std::pair<const char*, int> keys[]{
        {"down", key::down},       {"page down", key::page_down}, {"last row", key::ctrl_page_down},
        {"page up", key::page_up}, {"a character", 'n'},          {"first row", key::ctrl_page_up},
    };
    for (const auto& [name, key] : keys)
        console.press({key}).look([&tell, name = name] { tell(name); });
    console.press({key::esc});
    fun_podatn(taxpayer, TaxpayersFor::keeping);
}
