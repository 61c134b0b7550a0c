// Every line of every program's menu gets random keys. Nothing may crash, throw or hang, and the books stay whole.
//
// MONKEY_SEED=7 takes other keys and other presets, MONKEY_TIMES=5 stays longer in each screen, and MONKEY_WATCH=1 prints
// every screen with its key and checks the books after each.
#include "enterprise/enterprise_parameters.h"
#include "platform/files/presets.h"
#include "platform/files/process.h"
#include "programs/modules/modules.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/monkey/busy_office.h"
#include "tests/monkey/monkey.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

#include <iostream>

#include <fcntl.h>
#include <linux/landlock.h>
#include <sys/prctl.h>
#include <sys/syscall.h>
#include <sys/time.h>

// The library's clock stands at noon of 15 May 2024.
extern "C" std::time_t time(std::time_t* copy) noexcept
{
    constexpr std::time_t noon = 1715774400;
    return copy ? *copy = noon : noon;
}

namespace {

struct Visit {
    const char* name;
    ModuleProgram (*program)();
    const char* enterprise; // of the filled office; none: a new installation
    Lines lines{""};        // how their paths begin
    int patience = 40;
    bool must_post = false; // shows that a tame monkey still gets to the end of the long dialogues
};

int option(const char* name, int otherwise)
{
    const char* const value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

// The monkey avoids paths. Should it slip, a kernel that can lets it neither write outside the folder nor start a program.
void confine_to(const std::filesystem::path& folder)
{
    constexpr __u64 writing = LANDLOCK_ACCESS_FS_WRITE_FILE | LANDLOCK_ACCESS_FS_REMOVE_DIR | LANDLOCK_ACCESS_FS_REMOVE_FILE |
                              LANDLOCK_ACCESS_FS_MAKE_DIR | LANDLOCK_ACCESS_FS_MAKE_REG;
    landlock_ruleset_attr forbidden{};
    forbidden.handled_access_fs = writing | LANDLOCK_ACCESS_FS_EXECUTE;
    const landlock_path_beneath_attr allowed{writing, ::open(folder.c_str(), O_PATH)};
    const long rules = ::syscall(SYS_landlock_create_ruleset, &forbidden, sizeof forbidden, 0);
    if (rules >= 0 && ::syscall(SYS_landlock_add_rule, rules, LANDLOCK_RULE_PATH_BENEATH, &allowed, 0) == 0 &&
        ::prctl(PR_SET_NO_NEW_PRIVS, 1, 0, 0, 0) == 0)
        ::syscall(SYS_landlock_restrict_self, rules, 0);
}

// Half of the switches that the file of presets offers, "#rr_fk = 2", get another value. kas_wys stays, because it lets
// the user type any balance.
void shuffle_presets(std::mt19937& chance)
{
    Lines presets = read_lines(presets_file).value();
    for (std::string& line : presets) {
        const Lines sides = split(line, " = ");
        if (!line.starts_with('#') || sides.size() != 2 || line[1] == ' ' || chance() % 2 || sides[0] == "#kas_wys")
            continue;
        if (sides[1] == "true" || sides[1] == "false")
            line = part(sides[0], 1) + " = " + (sides[1] == "true" ? "false" : "true");
        else if (sides[1].size() == 1)
            line = part(sides[0], 1) + " = " + std::to_string(1 + chance() % 3);
    }
    write_lines(presets_file, presets);
}

struct Line {
    std::string path;
    std::function<void()> action;
};

void collect_lines(const ProgramMenu& menu, const std::string& path, std::vector<Line>& lines)
{
    for (const MenuLine& line : menu) {
        if (line.action)
            lines.push_back({path + line.text, line.action});
        collect_lines(line.lines, path + line.text + " / ", lines);
    }
}

void check_books()
{
    if (const std::string flaw = wrong_amount_to_pay() + CashDesk::flaw(false) + Journal::flaw(); !flaw.empty())
        throw std::runtime_error{"a rule is broken: " + flaw};
}

// The process ends by SIGPROF when one key costs so much of the processor's time.
void restart_watchdog()
{
    const itimerval limit{{}, {20, 0}};
    ::setitimer(ITIMER_PROF, &limit, nullptr);
}

bool survives(Monkey& monkey, const Line& line, int patience)
{
    std::cerr << "== " << to_utf8(line.path) << '\n';
    try {
        try {
            monkey.play(line.action, patience);
        } catch (const ProgramEnd& end) { // the menu of programs ends without a text
            if (!end.text.empty())
                throw std::runtime_error{"the program has ended: " + end.text};
        }
        check_books();
        return true;
    } catch (const std::exception& failure) {
        std::cerr << "FAULT: " << to_utf8(failure.what()) << '\n';
        return false;
    }
}

// One run of the program, in which the monkey plays with each line in turn.
bool survives(const Visit& visit, unsigned seed)
{
    const ModuleProgram program = visit.program();
    std::vector<Line> lines;
    collect_lines(whole_menu(program), "", lines);
    std::erase_if(lines, [&](const Line& line) {
        return std::ranges::none_of(visit.lines, [&](const std::string& start) { return line.path.starts_with(start); });
    });
    std::shuffle(lines.begin(), lines.end(), std::mt19937{seed});

    Monkey monkey{seed, visit.must_post};
    monkey.before_key = [is_watched = option("MONKEY_WATCH", 0)](int key) {
        restart_watchdog();
        if (is_watched) {
            std::cerr << to_utf8(Monkey::screen()) << "== key " << key << '\n';
            check_books();
        }
    };
    ModuleProgram played = program;
    played.prepare = [&] { // the last step of the start, in place of the main screen
        if (program.prepare)
            program.prepare();
        while (!lines.empty() && survives(monkey, lines.back(), visit.patience * option("MONKEY_TIMES", 1)))
            lines.pop_back();
        throw ProgramEnd{};
    };
    const bool has_ended_well = work(played) == 0 && lines.empty();
    std::cerr << console::keys_read() << " keys\n";
    return has_ended_well;
}

std::size_t postings()
{
    look_anew();
    return table::Vivuvu{}.count() + table::FkNagl{}.count();
}

struct Menus : testing::TestWithParam<Visit>, Installation {};

TEST_P(Menus, SurviveRandomKeys)
{
    const auto seed = static_cast<unsigned>(option("MONKEY_SEED", 0));
    const ModuleProgram program = GetParam().program();
    table::Przeds enterprise;
    if (GetParam().enterprise) {
        ASSERT_NO_FATAL_FAILURE(fill_office(*this));
        ASSERT_TRUE(enterprise.by_number.seek(GetParam().enterprise) && make_current(enterprise));
    } else { // without the right kind of books a program does not start
        ASSERT_TRUE(enterprise.all().first());
        change(enterprise, {{"forma_ksg", program.code == program::flat_rate ? "1" : "0"},
                            {"fk", program.code == program::accounting ? "1" : "0"}});
    }
    if (std::mt19937 chance{seed}; seed % 2)
        shuffle_presets(chance);
    append_to_file(presets_file, "nbp_address = \"nowhere://\"\n");
    ::setenv("DORVA_PRINT_COMMAND", "/nowhere", 1);
    ::setenv("TZ", "UTC", 1);
    ::tzset();

    const std::size_t posted_before = postings();
    unsigned run = 0;
    do { // any change of a dialogue changes the keys after it, so one run may miss the books by chance
        ASSERT_LT(run, 8U) << "nothing gets posted";
        test::Station station{[&] {
            confine_to(folder.path());
            return survives(GetParam(), seed + 1000 * run);
        }};
        ASSERT_TRUE(station.ends_well(std::chrono::hours{1}));
        ++run;
    } while (GetParam().must_post && seed == 0 && postings() == posted_before);
}

// These write the amounts, at the end of long dialogues.
const Lines money_lines{"Rozrachunki / N", "Rozrachunki / Z",    "Zapl`aty"_t,
                        "Kompensaty",      "Kasa i bank / Kasy", "Kasa i bank / Banki"};

const Visit visits[]{
    {"MoneyWithBook", rozrach_program, "   0", money_lines, 200, true},
    {"MoneyWithJournal", rozrach_program, "   1", money_lines, 200, true},
    {"ExtremeMoneyWithBook", rozrach_program, "   0", money_lines, 200},
    {"ExtremeMoneyWithJournal", rozrach_program, "   1", money_lines, 200},
    {"SettlementsEmpty", rozrach_program, nullptr},
    {"SettlementsWithBook", rozrach_program, "   0"},
    {"SettlementsWithJournal", rozrach_program, "   1"},
    {"SupervisorEmpty", zizivaze_program, nullptr},
    {"SupervisorFilled", zizivaze_program, "   0"},
    {"BookEmpty", vivuvu_program, nullptr},
    {"BookFilled", vivuvu_program, "   0"},
    {"AccountingEmpty", fk_program, nullptr},
    {"AccountingFilled", fk_program, "   1"},
    {"FlatRateEmpty", vizivor_program, nullptr},
    {"FlatRateFilled", vizivor_program, "   2"},
    {"SalesEmpty", sp_mg_program, nullptr},
    {"SalesFilled", sp_mg_program, "   0"},
};
INSTANTIATE_TEST_SUITE_P(, Menus, testing::ValuesIn(visits), [](const auto& visit) { return visit.param.name; });

void PrintTo(const Visit& visit, std::ostream* out)
{
    *out << visit.name;
}

}
