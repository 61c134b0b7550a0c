// Runs the benchmarks that the arguments name, or all. The exit code is 1 when a row misses its goal or a benchmark fails.
#include "bench/bench.h"

#include "enterprise/enterprise_parameters.h"
#include "platform/files/files.h"
#include "platform/files/presets.h"
#include "platform/files/process.h"
#include "start/installation.h"
#include "suite/enterprise_folder.h"
#include "tables/przeds.h"

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <map>
#include <stdexcept>

#include <sys/wait.h>
#include <unistd.h>

namespace dorva::bench {

namespace {

struct Known {
    std::string data;
    void (*run)(ScriptedConsole&);
};

// A static inside a function is made at its first use. Benchmark objects of other files register
// before main() in no fixed order, so a plain global map might not exist yet.
std::map<std::string, Known>& benchmarks()
{
    static std::map<std::string, Known> by_name;
    return by_name;
}

// Each child process inherits `false` and sets only its own copy, so one benchmark's miss does not
// count against the next.
bool has_missed = false;
Taken watch_started;

Taken now()
{
    // The steady clock has no meaningful zero, so only differences of two readings are of use.
    // Processor time is that of this process, turned into milliseconds.
    return {std::chrono::steady_clock::now().time_since_epoch(), Time{1000.0 * std::clock() / CLOCKS_PER_SEC}};
}

Taken since(Taken begin)
{
    const Taken end = now();
    return {end.elapsed - begin.elapsed, end.processor - begin.processor};
}

// Sorted by elapsed time, so the processor time returned is that of the same round and not a
// median of its own. An even count takes the upper of the middle two: the third of four. `times`
// must not be empty.
Taken median(std::vector<Taken> times)
{
    std::ranges::sort(times, {}, &Taken::elapsed);
    return times[times.size() / 2];
}

std::string text_of(Time time)
{
    // Short times get more decimals: 0.25 ms, 4.5 ms, 128 ms.
    return trim(str(time.count(), 10, time < 1ms ? 2 : time < 10ms ? 1 : 0)) + " ms";
}

void print_row(std::string_view what, const std::string& figure, const std::string& processor, const std::string& goal,
               bool misses)
{
    std::puts(
        rtrim((misses ? "MISS " : "     ") + fit(what, 58) + fit_right(figure, 10) + fit_right(processor, 11) + "   " + goal)
            .c_str());
    has_missed |= misses;
}

bool meets_goals(const Known& benchmark, const std::string& folder)
{
    // Made outside the `try` so that its messages can still be printed after a failure.
    ScriptedConsole console;
    try {
        set_main_folder(folder);
        demand(complete_installation());
        set_folders();
        demand(read_presets().empty());
        p_query = 1; // no questions before a change
        benchmark.run(console);
        // Steps left in the script mean that the screens ended sooner than expected, so the times
        // cannot be relied on.
        demand(console.finished());
        return !has_missed;
    } catch (const std::exception& failure) {
        std::printf("FAIL %s\n", failure.what());
    } catch (const ProgramEnd&) {
        std::puts("FAIL the script does not fit the screen");
    }
    for (const std::string& message : console.messages())
        std::printf("     %s\n", to_utf8(message).c_str());
    return false;
}

// A process of its own starts with fresh settings and cursors. This one outlives Ctrl+C, to remove the data.
bool run_apart(const Known& benchmark)
{
    // mkdtemp writes the final name over the X's, in this same string.
    std::string folder = std::filesystem::temp_directory_path() / "dorva-bench-XXXXXX";
    demand(::mkdtemp(folder.data()));
    std::signal(SIGINT, SIG_IGN);
    const pid_t child = ::fork();
    if (child == 0) {
        // An ignored signal stays ignored across fork(), so the child must restore the default for
        // Ctrl+C to end it.
        std::signal(SIGINT, SIG_DFL);
        // Exiting here keeps the child from returning into the loop of main() and running the
        // other benchmarks itself.
        std::exit(meets_goals(benchmark, folder) ? EXIT_SUCCESS : EXIT_FAILURE);
    }
    int status = 0;
    demand(child > 0 && ::waitpid(child, &status, 0) == child);
    // The data is removed before the status is looked at, so it goes even when the child was
    // killed.
    std::filesystem::remove_all(folder);
    if (WIFSIGNALED(status)) {
        std::printf("FAIL ended by signal %d\n", WTERMSIG(status));
        // A signal, such as that of Ctrl+C, ends the whole run and not just this benchmark.
        std::exit(EXIT_FAILURE);
    }
    return status == 0;
}

}

// The default `place` is evaluated where the object is declared, so bench/accounts.cpp registers
// as "accounts". A second Benchmark in the same file would replace the first.
Benchmark::Benchmark(std::string_view data, void (*run)(ScriptedConsole&), std::source_location place)
{
    benchmarks()[std::filesystem::path{place.file_name()}.stem()] = {std::string{data}, run};
}

void demand(bool done, std::source_location place)
{
    if (!done)
        throw std::runtime_error{std::string{place.file_name()} + ":" + std::to_string(place.line())};
}

void start(std::string_view program, Date day)
{
    qenconfig = std::string{program};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), day));
}

// Records are committed in batches of 10,000, so 60,000 entries take six transactions. The key
// fields are set before `fill` runs, which lets `fill` put another enterprise in their place, as
// bench/advance.cpp does.
void add(Table& record, int count, const std::function<void(int)>& fill)
{
    constexpr int in_one_change = 10'000;
    // Null for a table without such a field, which is then left alone.
    Field *const enterprise = record.field("przeds"), *const establishment = record.field("zaklad");
    for (int done = 0; done < count;) {
        Transaction change;
        for (const int end = std::min(done + in_one_change, count); done < end;) {
            demand(change.append(record));
            if (enterprise)
                enterprise->from_text(p_przds());
            if (establishment)
                establishment->from_text(p_zkld());
            fill(++done);
        }
        demand(change.commit());
    }
    // The loop's own transactions are over by now, so an open one belongs to an outer add() whose
    // `fill` called this one.
    if (!Transaction::open())
        make_orders(record);
}

void make_orders(const Table& table)
{
    table.count();
}

// With a factor of 1.1 and 80 ms for "January", the limit is 88 ms and the origin reads " = 1.1 x
// January". A factor of 1 is left out of the text.
Goal::Goal(double factor, std::string_view other, Taken taken)
    : limit{factor * taken.elapsed}, origin{" = " + (factor == 1 ? "" : str(factor, 3, 1) + " x ") + std::string{other}}
{
}

// `times` must be at least 1, as median() needs a value.
Taken time_of(const Work& work, int times)
{
    std::vector<Taken> taken;
    for (int round = 0; round < times; ++round) {
        const Taken begin = now();
        work();
        taken.push_back(since(begin));
    }
    return median(taken);
}

std::pair<Taken, Taken> times_of(const Work& one, const Work& other, int times, const Work& before)
{
    std::vector<Taken> of_one, of_other;
    for (int round = 0; round < times; ++round) {
        before();
        of_one.push_back(time_of(one));
        before();
        of_other.push_back(time_of(other));
    }
    return {median(of_one), median(of_other)};
}

// A time equal to the limit still meets the goal. Without a limit the goal column stays empty and
// the row cannot miss.
void tell(std::string_view what, const Goal& goal, Taken taken)
{
    print_row(what, text_of(taken.elapsed), text_of(taken.processor), goal.limit ? text_of(*goal.limit) + goal.origin : "",
              goal.limit && taken.elapsed > *goal.limit);
}

void tell_count(std::string_view what, long at_most, long count)
{
    print_row(what, std::to_string(count), "", std::to_string(at_most), count > at_most);
}

Taken measure(std::string_view what, const Goal& goal, const Work& work, int times)
{
    const Taken taken = time_of(work, times);
    tell(what, goal, taken);
    return taken;
}

void start_watch()
{
    watch_started = now();
}

Taken read_watch()
{
    return since(watch_started);
}

// The text is copied because the lap runs later, when the script plays, and the caller's string
// may be gone by then. The watch restarts after the row is printed, so printing is not charged to
// the next lap.
Work lap(std::string_view what, const Goal& goal)
{
    return [what = std::string{what}, goal] {
        tell(what, goal, read_watch());
        start_watch();
    };
}

void move_about(ScriptedConsole& console, std::string_view what, const Goal& goal, int character)
{
    // Shared by all the steps queued below, which run after this function has returned.
    const auto slowest = std::make_shared<Taken>();
    for (const int key : {key::down, key::page_down, key::ctrl_page_down, key::page_up, character, key::ctrl_page_up})
        console.look(start_watch).press({key}).look([=] {
            *slowest = std::ranges::max(*slowest, read_watch(), {}, &Taken::elapsed);
        });
    console.look([=, what = std::string{what}] {
        tell(what, goal, *slowest);
        // Without this, the next lap would be measured from before the last key.
        start_watch();
    });
}

}

int main(int count, char** arguments)
{
    using namespace dorva;
    using namespace dorva::bench;
    std::setvbuf(stdout, nullptr, _IOLBF, 0); // nothing waits to be printed again by a child
    const Lines picked(arguments + 1, arguments + count);
    // One unknown name stops everything before any benchmark runs. With no arguments the test
    // holds, and all of them run.
    if (!std::ranges::all_of(picked, [](const std::string& name) { return benchmarks().contains(name); })) {
        std::puts("Usage: tools/bench [NAME...]");
        for (const auto& [name, benchmark] : benchmarks())
            std::printf("  %-15s %s\n", name.c_str(), benchmark.data.c_str());
        return 2;
    }

    print_row("", "elapsed", "processor", "goal", false);
    Lines missed;
    // They run in the order of their names, whatever the order of the arguments, and a name given
    // twice runs once.
    for (const auto& [name, benchmark] : benchmarks())
        if (picked.empty() || std::ranges::count(picked, name)) {
            std::printf("%s: %s\n", name.c_str(), benchmark.data.c_str());
            if (!run_apart(benchmark))
                missed.push_back(name);
        }
    std::puts(missed.empty() ? "\nEvery goal is met." : ("\nNot met: " + join(missed, " ")).c_str());
    return missed.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}
