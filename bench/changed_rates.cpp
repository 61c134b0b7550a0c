// How fast the documents that use a changed rate are found among 200 enterprises: bench-changed_rates FOLDER. The folder is a new one.
#include "currency/changed_rates.h"

#include "enterprise/registration.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "start/installation.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/waluty.h"

#include <chrono>
#include <filesystem>
#include <iostream>

using namespace dorva;

namespace {

// Each rate is used by 500 / 100 = 5 entries of a book: rate 1 by the entries 1, 101, 201, 301 and
// 401.
constexpr int enterprises = 200, entries = 500, rates = 100;

// Gives false at the first step that fails; the entries of a book are committed together or not at
// all.
bool add_enterprise_with_book()
{
    table::Przeds added;
    if (!add_enterprise(added, detached(added)))
        return false;
    table::Vivuvu book{folder_of_enterprise(added.przeds())};
    Transaction change;
    for (int number = 0; number < entries; ++number) {
        if (!change.append(book))
            return false;
        book.przeds = added.przeds;
        book.zaklad = "0";
        book.nr_dowodu = str(number);
        book.id_kurs = str(number % rates, 6);
        book.kurs_walut = 3;
    }
    return change.commit();
}

}

// Returns 2 for a wrong count of arguments and 1 when the data cannot be set up. The loop adds 199
// enterprises, one fewer than the constant says.
int main(int count, char** arguments)
{
    ScriptedConsole console;
    if (count != 2)
        return 2;
    set_main_folder(arguments[1]);
    if (!complete_installation())
        return 1;
    for (int number = 1; number < enterprises; ++number)
        if (!add_enterprise_with_book())
            return 1;

    table::Waluty rate;
    rate.detach();
    // Must have the same width as id_kurs in the books, or the rate would match no entry.
    rate.id_kurs = str(1, 6);
    rate.status = "111";
    p_query = 1;
    for (const std::string_view what : {"the first time, which makes the orders", "again"}) {
        // Both passes start with closed tables, so the second differs from the first only in what
        // is already on disk. Closing comes before the clock starts and is not counted.
        close_tables();
        const auto begin = std::chrono::steady_clock::now();
        // Runs inside dajZmDoki below, once the list stands, so it can refer to begin, which lives
        // until the end of this pass.
        console.look([&] {
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
            // Linux shows each open descriptor as an entry here; the one that reads the directory
            // is counted too.
            const auto files = std::ranges::distance(std::filesystem::directory_iterator{"/proc/self/fd"});
            std::cout << str(taken.count(), 10, 2) << " ms  lists the documents " << what << "; " << files << " files are open\n";
        });
        console.press({key::esc});
        dajZmDoki(rate);
    }
}
