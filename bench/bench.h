// What the benchmarks share. A benchmark is a file of this folder that makes its data and tells its rows:
//
//     void run(ScriptedConsole& console)
//     {
//         start(program::settlements, {2024, 12, 31});
//         add(kontrahe, 50'000, [](int number) { kontrahe.kontrahent = str(number, 6); });
//         measure("doubled numbers are looked for", 1s, [] { demand(!sa_bledy(Enterprises::current)); });
//     }
//     const Benchmark contractors{"50,000 contractors", run};
//
// Each runs in a process of its own, on a new installation in the temporary folder.
#pragma once

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/program.h"

#include <chrono>
#include <functional>
#include <source_location>

namespace dorva::bench {

using namespace std::chrono_literals;
using Time = std::chrono::duration<double, std::milli>;
using Work = std::function<void()>;

// Makes a benchmark known under the name of its file.
struct Benchmark {
    Benchmark(std::string_view data, void (*run)(ScriptedConsole&), std::source_location = std::source_location::current());
};

// Data

void demand(bool done, std::source_location = std::source_location::current()); // false ends the benchmark as failed
void start(std::string_view program, Date day);                                 // makes the first enterprise the current one

// Adds records of the current establishment. `fill` gets their numbers, from 1, and may add to other tables.
void add(Table& record, int count, const std::function<void(int)>& fill);

// The first reader of a new table makes its orders, which no row should pay for. The outermost add() sees to its own table.
void make_orders(const Table& table);

// Times

struct Taken {
    Time elapsed, processor; // goals are set for the first; a busy machine changes the second less
};

// The most that a row may take: a time, or a multiple of what something else took. Rows that only inform have none.
struct Goal {
    Goal() = default;
    template <class Count, class Unit> Goal(std::chrono::duration<Count, Unit> limit) : limit{limit} {}
    Goal(double factor, std::string_view other, Taken taken);

    std::optional<Time> limit;
    std::string origin;
};

inline constexpr auto at_once = 100ms, for_a_key = 20ms;

// For work that does not grow with the data: deeper indexes and colder caches may double its time, no more.
inline Goal as_with_few(Taken taken)
{
    return {2, "with few", taken};
}

Taken time_of(const Work& work, int times = 1); // the median
// The medians of both, run in turns so that the machine's other work falls on them alike. `before` is not timed.
std::pair<Taken, Taken> times_of(
    const Work& one, const Work& other, int times, const Work& before = [] {});

// Rows

void tell(std::string_view what, const Goal& goal, Taken taken);
void tell_count(std::string_view what, long at_most, long count);
Taken measure(std::string_view what, const Goal& goal, const Work& work, int times = 1); // times it and tells it

// Screens are timed from within their script, by a stopwatch that every lap starts anew:
//
//     console.look(start_watch).press({key::down}).look(lap("a row down", for_a_key));
void start_watch();
Taken read_watch();
Work lap(std::string_view what, const Goal& goal);

// Scripts keys that move about a list and search it, with one row for the slowest of them.
void move_about(ScriptedConsole& console, std::string_view what, const Goal& goal, int character);

}
