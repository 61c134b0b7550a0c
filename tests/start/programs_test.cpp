#include "tables/przeds.h"
#include "tests/support/installation.h"
#include "tests/support/real_program.h"

using namespace dorva;

TEST(Programs, run_side_by_side_and_leave_nothing_locked)
{
    const Installation installation;
    close_tables();

    RealProgram first{"dorva-suite", {main_folder()}}, second{"dorva-rozrach", {main_folder()}};
    first.wait_for("Data robocza");
    second.wait_for("Data robocza");
    second.hang_up();
    EXPECT_EQ(second.exit_code(), 0);

    first.type("\x1B");
    first.wait_for("Zizivaze systemu");
    first.type("\r");
    first.wait_for("program ZIZIVAZE");
    first.type("\x1B");
    first.wait_for("systemu operacyjnego");
    first.type("\x1B[F\r"); // the last line
    EXPECT_EQ(first.exit_code(), 0);

    EXPECT_EQ(files_like("*.cdx-*"), Lines{});
    Transaction change;
    EXPECT_TRUE(change.lock_all(przeds));
}

TEST(Programs, leave_a_usable_terminal_when_they_are_killed)
{
    const Installation installation;
    close_tables();
    RealProgram suite{"dorva-suite", {main_folder()}};
    suite.wait_for("Data robocza");
    suite.signal_started(SIGKILL);
    suite.wait_for("\033cProgram ");
    EXPECT_EQ(suite.exit_code(), 128 + SIGKILL);
}
