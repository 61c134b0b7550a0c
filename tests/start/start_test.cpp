/*
 * Runs work(), the whole course of a program from the choice of enterprise to the way out, inside
 * the test process with a scripted console. start() hands it a program's name and the settlement
 * and cash sets. The outcome depends on the register of enterprises, the operator's rights, and a
 * station file that remembers enterprise, establishment and day from one run to the next. The
 * result is 0 after a normal end, the code of another program to go over to, or another value when
 * the start is refused.
 */
#include "platform/table/upkeep.h"
#include "start/start.h"

#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"
#include "suite/station.h"
#include "tables/przeds.h"
#include "tables/raport.h"
#include "tables/upr_oper.h"
#include "tables/zaklad.h"
#include "tests/support/installation.h"
#include "tests/support/stations.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

// The way out of a program: Esc opens the menu of programs, its last line ends the work.
constexpr std::initializer_list<int> leave{key::esc, key::end, key::enter};

struct Start : testing::Test, Installation {
    // `assign` works on the global przeds, whose row is already found and locked when it is
    // called. As a plain function pointer it takes only lambdas without captures.
    static void change_first_enterprise(void (*assign)())
    {
        Transaction change;
        ASSERT_TRUE(przeds.by_number.seek("   0") && change.lock(przeds));
        assign();
        ASSERT_TRUE(change.commit());
    }
    // Hides the function of Installation and makes less: a folder, a row in the register and one
    // establishment, without the other tables of the pattern.
    void add_enterprise(std::string_view number, std::string_view name, std::string_view books)
    {
        make_folders(folder_of_enterprise(number));
        table::Przeds enterprise;
        Transaction change;
        ASSERT_TRUE(change.append(enterprise));
        enterprise.przeds = number;
        enterprise.skrot = name;
        enterprise.nazwa = std::string{name} + " Sp. z o.o.";
        enterprise.miasto = "Krako`w"_t;
        enterprise.forma_ksg = books;
        ASSERT_TRUE(change.commit());
        add_establishment(number, "0", name);
    }
    static void add_establishment(std::string_view number, std::string_view symbol, std::string_view name)
    {
        table::Zaklad establishment{folder_of_enterprise(number)};
        // Also called for a second establishment of the same enterprise, so it must leave the rows
        // that are already there.
        ASSERT_TRUE(create_table(establishment));
        Transaction change;
        ASSERT_TRUE(change.append(establishment));
        establishment.przeds = number;
        establishment.zaklad = symbol;
        establishment.skrot = name;
        ASSERT_TRUE(change.commit());
    }
    // An operator without any such row may use every enterprise. The first one granted limits him
    // to those that are granted.
    static void grant(std::string_view kind, std::string_view code)
    {
        Transaction change;
        ASSERT_TRUE(change.append(upr_oper));
        upr_oper.operator_ = login_name();
        upr_oper.rodzaj = kind;
        upr_oper.kod = code;
        upr_oper.dostep = true;
        ASSERT_TRUE(change.commit());
    }
    int start(std::string_view program) { return work({program, "System DORVA"_t, {&rr, &kas}, {}}); }

    // The file holds four characters of enterprise, one of establishment and eight of the day as
    // yyyymmdd, so "  12A20240315" means enterprise 12, establishment A, 15 March 2024.
    const std::string station = "stacja_" + login_name() + ".brv";
};

}

TEST_F(Start, ShowsTheEnterpriseAndEndsThroughTheMenuOfPrograms)
{
    change_first_enterprise([] {
        przeds.skrot = "ALFA";
        przeds.nazwa = "Alfa Sp. z o.o.";
        przeds.miasto = "Krako`w"_t;
    });
    console.look([&] {
        EXPECT_TRUE(console.shows("ALFA, Alfa Sp. z o.o., Krako`w..."_t));
        EXPECT_TRUE(console.shows("15.05.2024"));
        EXPECT_TRUE(rr.loaded());
        EXPECT_EQ(p_nazwa_z(), p_nazwa_p()); // the only establishment
    });
    // The first Esc opens the menu and the second closes it again, which must lead back into the
    // program and not out of it.
    console.press({key::esc, key::esc}).press(leave); // back, then out
    EXPECT_EQ(start(program::settlements), 0);
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(console.messages(), Lines{});
    // The sets are loaded only while the program runs.
    EXPECT_FALSE(rr.loaded());

    SettingValues kept = read_values("dorva.mem");
    EXPECT_EQ(kept["p_nazwa_p"], SettingValue{p_nazwa_p()});
    EXPECT_FALSE(kept.contains("p_query")); // nobody has chosen it: it goes on following the presets
    EXPECT_EQ(raport.count(), 0u);
    EXPECT_TRUE(raport.field("modul"));
}

TEST_F(Start, LoadsTheSettingsOfTheEnterpriseThatIsChosenInTheMenu)
{
    change_first_enterprise([] { przeds.skrot = "ALFA"; });
    // The full installation is needed here, because the program is going to work on this
    // enterprise.
    Installation::add_enterprise("   1");
    ASSERT_TRUE(przeds.by_number.seek("   1") && change_record(przeds, [] { przeds.skrot = "BETA"; }));
    {
        // `Loaded` keeps the set of enterprise 1 in use just for this block, so that start()
        // begins with the set of enterprise 0 and its 14 days.
        const Loaded of_beta{rr, "   1", "0"};
        rr_dni = 45;
        ASSERT_TRUE(rr.save());
    }
    console.look([&] { EXPECT_EQ(rr_dni(), 14); }).answer("Przedsie`biorstwo i zakl`ad"_t).type("BETA").press({key::enter});
    console.look([&] { EXPECT_EQ(p_przds() + ' ' + std::to_string(rr_dni()), "   1 45"); }).press(leave);
    EXPECT_EQ(start(program::settlements), 0) << to_utf8(join(console.messages(), "\n"));
}

TEST_F(Start, PreparesTheProgramAgainForAnotherDate)
{
    std::vector<int> years;
    console.answer("Data robocza").type("01022025").press({key::ctrl_w}).press(leave);
    // The last member is called at each preparation: once for the day at the start, once more
    // after 1 February 2025 is entered.
    work({program::supervisor, "System DORVA"_t, {}, {}, [&] { years.push_back(qen_data().year()); }});
    EXPECT_EQ(years, (std::vector{2024, 2025}));
}

TEST_F(Start, GoesOverToAnotherProgramThatIsInstalled)
{
    // The programs lie beside this one.
    console.press({key::esc}).look([&] {
        EXPECT_TRUE(console.shows("Rozrachunki z kontrahentami + Kasa(Bank)"));
        EXPECT_FALSE(console.shows("Amortyzacja"));
    });
    console.press({key::home, key::enter});
    // The result is not 0 but tells which program comes next. The same keys give 101 here and 103
    // from the supervisor, since the line of the running program is passed over.
    EXPECT_EQ(start(program::settlements), 101);

    console.press({key::esc, key::home, key::enter}); // its own line cannot be chosen
    EXPECT_EQ(start(program::supervisor), 103);
}

TEST_F(Start, WorksOnWhatTheStationWorkedOn)
{
    add_enterprise("  12", "BETA", "0");
    add_establishment("  12", "A", "BETA-FILIA");
    struct {
        Text file;
        std::string_view zaklad;
        Date day;
    } const cases[]{
        {"  12A20240315"_t, "A", {2024, 3, 15}},
        {"  12"_t, "0", Date::today()},
        {"  12A20241301"_t, "A", Date::today()},
        {"  12X"_t, "0", Date::today()},
    };
    // The cases are a full entry, one with the enterprise alone, one with a thirteenth month and
    // one with an unknown establishment. Whatever cannot be used falls back by itself, to
    // establishment 0 or to today, while the enterprise is kept.
    for (const auto& [file, symbol, day] : cases) {
        write_file(station, file);
        // The day is global, and that of the previous case would otherwise be carried over.
        qen_data.reset();
        console.look([&] { EXPECT_EQ(console.shows("(dzisiaj " + Date::today().text()), day != Date::today()); }).press(leave);
        EXPECT_EQ(start(program::settlements), 0);
        EXPECT_EQ(p_przds(), "  12");
        EXPECT_EQ(p_zkld(), symbol) << file;
        EXPECT_EQ(qen_data(), day) << file;
        // Today is written as an empty date, so that the next start takes the day from the clock.
        EXPECT_EQ(read_file(station), "  12" + p_zkld() + (day == Date::today() ? Date{} : day).key());
    }
    EXPECT_EQ(p_nazwa_z().substr(0, 4), "BETA");
}

TEST_F(Start, TakesTheFirstEnterpriseThatTheProgramServesAndTheOperatorMayUse)
{
    add_enterprise("   1", "RYCZALT", "1");
    add_enterprise("   2", "RYCZALT2", "1");
    // Enterprise 0 does not keep the books that this program serves, so the first one that does is
    // taken and the change is announced; the Enter answers that message.
    console.press({key::enter}).press(leave);
    EXPECT_EQ(start(program::flat_rate), 0);
    EXPECT_EQ(p_przds(), "   1");
    EXPECT_EQ(console.messages(), Lines{"Zmiana obsl`ugiwanego przedsie`biorstwa !"_t});

    // Enterprise 1 is no longer his, so 2 is taken. This change comes without a message: no Enter
    // is queued for one, and the count stays at 1.
    grant("p", "   2");
    console.press(leave);
    EXPECT_EQ(start(program::flat_rate), 0);
    EXPECT_EQ(p_przds(), "   2");
    EXPECT_EQ(console.messages().size(), 1u);

    grant("p", "   0"); // now one that is his, but not served
    // The station now remembers an enterprise that he may use but the program does not serve,
    // which brings the announcement back.
    write_file(station, "   00");
    console.press({key::enter}).press(leave);
    EXPECT_EQ(start(program::flat_rate), 0);
    EXPECT_EQ(p_przds(), "   2");
    EXPECT_EQ(console.messages().size(), 2u);
}

TEST_F(Start, IsRefusedWhenNoEnterpriseCanBeServed)
{
    change_first_enterprise([] { przeds.czy_vat = false; });
    console.press({key::enter});
    EXPECT_NE(start(program::vat), 0);
    ASSERT_EQ(console.messages().size(), 1u);
    EXPECT_TRUE(contains_ignoring_case(console.messages()[0], "podmiotem pl`aca`cym VAT:"_t));

    // His only right is for an enterprise that does not exist. This refusal shows no message, so
    // no key is queued.
    grant("p", "   7"); // none is his
    EXPECT_NE(start(program::settlements), 0);
    EXPECT_EQ(console.messages().size(), 1u);
}

TEST_F(Start, RepairsAnEmptyRegisterOfEnterprises)
{
    Transaction change;
    // Erases the only row. The start has to enter enterprise 0 again, with question marks for its
    // name until somebody fills it in, and go on after one message.
    ASSERT_TRUE(przeds.by_number.seek("   0") && change.lock(przeds));
    change.erase(przeds);
    ASSERT_TRUE(change.commit());
    console.press({key::enter}).press(leave);
    EXPECT_EQ(start(program::settlements), 0);
    ASSERT_EQ(console.messages().size(), 1u);
    ASSERT_TRUE(przeds.by_number.seek("   0"));
    EXPECT_EQ(przeds.skrot(), "??????????");
    EXPECT_EQ(przeds.forma_ksg(), "0");
}

TEST_F(Start, RefusesADamagedInstallation)
{
    close_tables();
    // Kept to be put back below, so that the second refusal is due to the removed establishments
    // alone.
    const std::string whole = read_file("przeds.dbf").value();
    write_file("przeds.dbf", "not a table");
    console.press({key::enter});
    EXPECT_NE(start(program::settlements), 0);
    EXPECT_EQ(console.messages().size(), 1u);

    write_file("przeds.dbf", whole);
    remove_files(folder_of_enterprise("   0") + "zaklad.*");
    console.press({key::enter});
    EXPECT_NE(start(program::settlements), 0);
    EXPECT_EQ(console.messages().size(), 2u);
}

TEST_F(Start, TellsWhereTheDataOfANewFolderComeFrom)
{
    // Takes the place of the installation's main folder for this test. The refusal must leave it
    // as empty as it was.
    const MainFolder empty;
    console.look([&] { EXPECT_TRUE(console.shows("dorva-setup")); }).press({key::enter});
    EXPECT_NE(start(program::settlements), 0);
    EXPECT_EQ(files_like("*"), Lines{});
}

TEST_F(Start, KeepsTheAccountingYearOfFullAccounting)
{
    // The accounting year begins in April. The start given is that of 2019, and the program has to
    // move it to the year that contains the working day.
    change_first_enterprise([] {
        przeds.fk = "1";
        przeds.dpoczrok = Date{2019, 4, 1};
    });
    for (const std::string day : {"20241231", "20240530"}) { // the ninth and the second month have no such days
        write_file(station, "   00" + day);
        // The screen shows the calendar day, and the same day must come back into the station
        // file, even when its number does not exist in the month that is reckoned with.
        sees(Date::from_key(day).text()).press(leave);
        EXPECT_EQ(start(program::accounting), 0);
        EXPECT_EQ(read_file(station), "   00" + day);
    }
    write_file(station, "   0020250215");

    // Inside the program months are counted from the start of the accounting year. February 2025
    // is the eleventh month from April 2024, so 15.02.2025 becomes 15 November 2024, while the
    // screen keeps the calendar day.
    console.look([&] {
        EXPECT_TRUE(console.shows("15.02.2025"));
        EXPECT_EQ(qen_data(), Date(2024, 11, 15));
        EXPECT_EQ(p_dpoczrok(), Date(2024, 4, 1));
    });
    console.press(leave);
    EXPECT_EQ(start(program::accounting), 0);
    EXPECT_EQ(read_file(station), "   0020250215"); // the next program reckons by the calendar
}

TEST_F(Start, RemembersNoDayThatCameFromTheClockAlsoAfterMidnight)
{
    const auto set_zone = [](const char* zone) {
        ::setenv("TZ", zone, 1);
        ::tzset();
    };
    const auto remembered = [&](Date day) {
        qen_data = day;
        remember_station();
        // The day starts behind the four characters of the enterprise and the one of the
        // establishment. An entry without a day gives an empty date.
        return Date::from_key(part(read_file(station).value(), 5, 8));
    };
    // Runs in a process of its own, so that the changed time zone does not reach the other tests.
    test::Station over_midnight{[&] {
        // In TZ the sign is reversed: +12 lies twelve hours behind UTC and -12 twelve hours ahead.
        // Going from one to the other moves the local date on by exactly one day.
        set_zone("WEST+12");
        const Date evening = Date::today();
        EXPECT_EQ(remembered(evening), Date{});
        set_zone("EAST-12");
        // The working day is now yesterday, but it came from the clock and nobody chose it, so it
        // is still not remembered.
        EXPECT_EQ(remembered(evening), Date{});
        EXPECT_EQ(remembered(evening + 1), Date{});
        // Going back to yesterday after the new day has been in use is a choice, and this time the
        // day is kept.
        EXPECT_EQ(remembered(evening), evening);
        // Failed expectations stay in this process, so they are passed on as its result.
        return !HasFailure();
    }};
    EXPECT_TRUE(over_midnight.ends_well());
}

TEST_F(Start, ReadsHowOftenARefusedLockIsTried)
{
    // A copy, put back at the end: the start changes surroundings that all tables of this process
    // share.
    const TableSurroundings before = table_surroundings();
    write_lines("powtorz.ini", {"[xbusearea]", "jg_l_prob=5"});
    console.press(leave);
    start(program::settlements);
    EXPECT_EQ(table_surroundings().lock_attempts, 5);
    // The file does not name the interval, so it keeps the value 1.
    EXPECT_EQ(table_surroundings().lock_interval, 1);
    table_surroundings() = before;
}

TEST_F(Start, ClearsAwayTheRightsThatWereTaken)
{
    grant("p", "   1");
    grant("p", "   0");
    Transaction change;
    // Record 1 is the right to enterprise 1. With it gone, the right to enterprise 0 remains,
    // which the start needs.
    ASSERT_TRUE(change.lock(upr_oper, 1));
    upr_oper.go(1);
    change.erase(upr_oper);
    ASSERT_TRUE(change.commit());
    console.press(leave);
    EXPECT_EQ(start(program::settlements), 0);
    // The start removes the erased row for good, so the remaining right moves from record 2 to
    // record 1 and nothing follows it.
    EXPECT_TRUE(upr_oper.go(1) && trim(upr_oper.kod()) == "0");
    EXPECT_FALSE(upr_oper.go(2));
}
