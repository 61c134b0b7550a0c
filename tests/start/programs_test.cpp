/*
 * Starts the real programs on a terminal and steers them by raw key sequences, waiting for a known
 * text before each key so that no key arrives too early. The tests that prepare an installation
 * close its tables before the start, so that this process holds nothing the programs need. Results
 * are judged by the screen, the exit code and the files left behind.
 */
#include "tables/przeds.h"
#include "tests/support/installation.h"
#include "tests/support/real_program.h"

#include <sys/stat.h>

using namespace dorva;

TEST(Programs, RunSideBySideAndLeaveNothingLocked)
{
    const Installation installation;
    {
        Transaction change;
        ASSERT_TRUE(przeds.by_number.seek(p_przds) && change.lock(przeds));
        przeds.skrot = "ALFA";
        ASSERT_TRUE(change.commit());
    }
    close_tables();

    RealProgram first{"dorva-suite", {main_folder()}}, second{"dorva-rozrach", {main_folder()}};
    first.wait_for("program ROZRACHUNKI");
    second.wait_for("Data robocza");
    // A terminal that goes away must end the program in good order, with code 0 and not by the
    // signal.
    second.hang_up();
    EXPECT_EQ(second.exit_code(), 0);

    // Esc opens the menu of programs and Enter goes over to the supervisor. The work can then be
    // ended from its own menu, by End and Enter.
    first.type("\x1B");
    first.wait_for("Zizivaze systemu");
    first.type("\r");
    first.wait_for("program ZIZIVAZE");
    first.type("\x1B");
    first.wait_for("systemu operacyjnego");
    first.type("\x1B[F\r"); // the last line
    EXPECT_EQ(first.exit_code(), 0);

    // No companion of an index may be left, and a lock on the whole table is granted only when no
    // other process still holds one.
    EXPECT_EQ(files_like("*.cdx-*"), Lines{});
    Transaction change;
    EXPECT_TRUE(change.lock_all(przeds));
}

TEST(Programs, LeaveAUsableTerminalWhenTheyAreKilled)
{
    const Installation installation;
    close_tables();
    RealProgram suite{"dorva-suite", {main_folder()}};
    suite.wait_for("Data robocza");
    // A killed program cannot restore the terminal itself, so whatever started it has to. The text
    // waited for begins with the full reset ESC c, and the exit code follows the shell's rule: 128
    // + 9 = 137.
    suite.signal_started(SIGKILL);
    suite.wait_for("\033cProgram ");
    EXPECT_EQ(suite.exit_code(), 128 + SIGKILL);
}

TEST(Programs, BeginANewInstallationWhereItsEnterpriseIsEntered)
{
    const Installation installation;
    close_tables();
    RealProgram suite{"dorva-suite", {main_folder()}};
    suite.wait_for("Najpierw wpisz dane firmy: Zbiory danych");
}

TEST(Programs, ShareTheirFilesAlsoWhenTheyAreStartedInsideTheFolder)
{
    namespace fs = std::filesystem;
    const Installation installation;
    close_tables();
    // The journal has to be made by the program under test, because its rights are what is
    // checked.
    ASSERT_TRUE(remove_files("dziennik.jrn"));
    fs::permissions(main_folder(), fs::perms::group_all, fs::perm_options::add);
    const fs::path before = fs::current_path();
    for (const char* name : {"dorva-suite", "dorva-rozrach"}) {
        // The program inherits the current folder and the umask at its start, so the folder is
        // changed just for that moment and then put back. The umask alone would give 0600; the
        // expected 0660 follows the group's rights on the folder.
        fs::current_path(main_folder());
        ::umask(077);
        RealProgram program{name, {}};
        fs::current_path(before);
        program.wait_for("Data robocza");
        EXPECT_EQ(fs::status(real_path("dziennik.jrn")).permissions(), fs::perms{0660}) << name;
        program.hang_up();
        // Called for its waiting: the journal may be removed only when the program has ended.
        program.exit_code();
        ASSERT_TRUE(remove_files("dziennik.jrn"));
    }
}

TEST(Programs, GoBackToTheLastOneWhenTheChosenOneServesNoEnterprise)
{
    const Installation installation;
    close_tables();
    RealProgram suite{"dorva-suite", {main_folder()}};
    suite.wait_for("Data robocza");
    suite.type("\x1B");
    suite.wait_for("systemu operacyjnego");
    suite.type("f\r"); // full accounting, which the only enterprise does not keep
    // The refusal needs an Enter; after it the suite falls back to the program it came from
    // instead of ending.
    suite.wait_for("i dokonaj zmiany parametru");
    suite.type("\r");
    suite.wait_for("program ZIZIVAZE");
}

TEST(Programs, TakeNoOptionForAFolder)
{
    // Words with leading dashes are never tried as a folder. Both show the usage, but only the
    // known option ends with 0.
    for (const auto& [option, code] : {std::pair{"--help", 0}, std::pair{"--wersja", 1}}) {
        RealProgram suite{"dorva-suite", {option}};
        suite.wait_for("[KATALOG]");
        EXPECT_EQ(suite.exit_code(), code);
    }
}
