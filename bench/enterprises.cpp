/*
 * Fills 200 enterprises with books in foreign currency, then times the report on a changed rate,
 * which must go through all of them, and the start of a program. The rate is reported twice, since
 * the first report also makes the orders that the second finds ready. The count of open files is
 * taken during the second report. Each step queues its looks and keys before the call that
 * consumes them.
 */
#include "bench/bench.h"

#include "currency/changed_rates.h"
#include "enterprise/registration.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "start/start.h"
#include "suite/enterprise_folder.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tables/waluty.h"

#include <filesystem>

namespace dorva::bench {

namespace {

constexpr int enterprises = 200, entries = 500, rates = 100;

void add_enterprise_with_book()
{
    table::Przeds added;
    demand(add_enterprise(added, detached(added)));
    // Every enterprise keeps its book in its own folder, so a report over all of them has to open
    // a table for each.
    table::Vivuvu book{folder_of_enterprise(added.przeds())};
    add(book, entries, [&](int number) {
        book.przeds = added.przeds;
        book.nr_dowodu = str(number);
        book.id_kurs = str(number % rates, 6);
        book.kurs_walut = 3;
    });
}

long open_files()
{
    return std::ranges::distance(std::filesystem::directory_iterator{"/proc/self/fd"});
}

// The system loads a real program, which ends at once; the rest of a start is done here, where the screen can be watched.
void start_program(ScriptedConsole& console)
{
    // Tables left open by the reports would make the start look faster than it is.
    close_tables();
    // The keys leave through the last item of the menu; without them work would not return.
    console.look(lap("a program starts, until its menu stands", 300ms)).press({key::esc, key::end, key::enter});
    start_watch();
    demand(run_program("dorva-rozrach", {"--help"}, program_folder()) == 0);
    demand(work({program::settlements, "DORVA"_t, {&rr, &kas}, {}}) == 0);
}

void report_rate(ScriptedConsole& console)
{
    auto rate = detached(table::Waluty{});
    rate.id_kurs = str(1, 6);
    rate.status = "111";

    // The tables are closed before the watch starts, so opening them again is part of the time and
    // closing them is not.
    const auto report = [&] {
        close_tables();
        start_watch();
        dajZmDoki(rate);
    };
    console.look(lap("the first report of a rate, which makes the orders", {})).press({key::esc});
    report();
    console.look(lap("the report of a rate", 5s));
    // Counted while the report still stands, before Esc. The limit is 199, so a report that kept
    // one file open for each enterprise would exceed it.
    console.look([] { tell_count("open files, fewer than the enterprises", enterprises - 1, open_files()); }).press({key::esc});
    report();
}

void run(ScriptedConsole& console)
{
    for (int number = 1; number < enterprises; ++number)
        add_enterprise_with_book();
    report_rate(console);
    start_program(console);
}

const Benchmark benchmark{"200 enterprises, each with 500 entries in foreign currency", run};

}

}
