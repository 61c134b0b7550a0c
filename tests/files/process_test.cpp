/*
 * Tests run_program with shell scripts and system commands. The result is the program's exit code,
 * -1 when it cannot start, or program_interrupted when the function passed in tells it to give up.
 */
#include "platform/files/process.h"

#include "tests/support/main_folder.h"

#include <fstream>

#include <gtest/gtest.h>
#include <sys/stat.h>

using namespace dorva;

namespace {

TEST(Process, GetsItsArgumentsUntouchedAndRunsInItsFolder)
{
    const MainFolder main;
    ASSERT_TRUE(make_folders("GUS"));
    // The script ends each argument with "|", so the empty one shows as "||", and any splitting or
    // expansion by a shell would change the text.
    ASSERT_TRUE(write_file("GUS\\brvgus.bat", "#!/bin/sh\nprintf '%s|' \"$@\" > answer.txt\nprintf noise\nexit 3\n"));
    ::chmod(real_path("GUS\\brvgus.bat").c_str(), 0755);

    EXPECT_EQ(run_program("BrvGUS.bat", {"a b", "", "; rm x", "$HOME `id` \"'*"}, "gus"), 3);
    EXPECT_EQ(read_file("GUS\\answer.txt"), "a b||; rm x|$HOME `id` \"'*|");
}

TEST(Process, ThatIsGivenUpEndsWithAllThatItHasStarted)
{
    const MainFolder main;
    // One is left behind by its parent, one has a group of its own, one a session.
    const Lines script{"-c", "(sleep 40 & echo $! >>ids); timeout 40 sleep 40 & echo $! >>ids; setsid sleep 40 & echo $! >>ids; "
                             "echo $$ >>ids; wait"};
    // Giving up before all four process ids are written would leave some process unstarted, and
    // the test would prove nothing about it.
    const auto has_started_all = [] { return read_lines("ids").value_or(Lines{}).size() == 4; };
    const auto expect_all_gone = [] {
        const auto lives = [](const std::string& id) {
            std::string status;
            // A process in state Z has ended and only waits for its parent to collect it, so it
            // counts as gone.
            return std::getline(std::ifstream{"/proc/" + id + "/stat"}, status) && status.find(") Z ") == status.npos;
        };
        const Lines ids = read_lines("ids").value();
        for (int wait = 0; wait < 1000 && std::ranges::any_of(ids, lives); ++wait)
            ::usleep(10'000);
        EXPECT_FALSE(std::ranges::any_of(ids, lives));
        // The next run counts the lines of this file from zero.
        remove_files("ids");
    };

    EXPECT_EQ(run_program("sh", script, {}, has_started_all), program_interrupted);
    expect_all_gone();
    EXPECT_THROW(run_program("sh", script, {}, [&] { return has_started_all() ? throw ProgramEnd{} : false; }), ProgramEnd);
    expect_all_gone();
}

TEST(Process, OfTheSystemNeverComesFromTheData)
{
    const MainFolder main;
    for (const char* name : {"true", "planted"}) {
        ASSERT_TRUE(write_file(name, "#!/bin/sh\nexit 7\n"));
        ::chmod(real_path(name).c_str(), 0755);
    }
    // "." and the empty entry both stand for the current folder. The system's true ends with 0 and
    // the planted one with 7, so the code tells which was run.
    const std::string path = std::getenv("PATH");
    ::setenv("PATH", (".::" + path).c_str(), 1);
    EXPECT_EQ(run_program("true", {}), 0);
    EXPECT_EQ(run_program("planted", {}), -1);
    EXPECT_EQ(run_program("./planted", {}), -1);
    ::setenv("PATH", path.c_str(), 1);
}

TEST(Process, ThatCannotStartGivesMinusOne)
{
    const MainFolder main;
    ASSERT_TRUE(write_file("plain.txt", "no program"));
    EXPECT_EQ(run_program("no-such-program", {}), -1);
    EXPECT_EQ(run_program("plain.txt", {}), -1);
    EXPECT_EQ(run_program("true", {}, "no-such-folder"), -1);
    EXPECT_EQ(run_program("true", {}, main_folder()), -1);
    EXPECT_EQ(run_program("true", {}), 0);
}

}
