#include "suite/outside_program.h"

#include "platform/console/scripted_console.h"
#include "platform/files/folder_lock.h"
#include "platform/files/process.h"
#include "tests/support/main_folder.h"
#include "tests/support/stand_in.h"
#include "tests/support/stations.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct OutsidePrograms : testing::Test {
    MainFolder folder;
    ScriptedConsole console;
    const OutsideProgram program{"REJ\\", "Pytaj.bat", "REJ\\PYTAJ.err", "REJ\\ODP.txt"};
    StandIn stand_in{"REJ/pytaj.bat"};
};

TEST_F(OutsidePrograms, GetTheirArgumentsAsTheyAreAndAnswerWithoutControlCharacters)
{
    stand_in.writes("odp.txt", "a\x1B[2J\r\nb\1");
    write_file(program.error_file, "of an earlier run");
    // The arguments hold characters that a shell would act on, and an empty one; they must arrive
    // unchanged.
    const ProgramOutcome outcome = program.run({"1 & rm *", "", "$HOME"});
    EXPECT_TRUE(outcome);
    EXPECT_EQ(outcome.answer, "a[2J\nb");
    EXPECT_THAT(stand_in.arguments(), ElementsAre("1 & rm *", "", "$HOME"));
}

TEST_F(OutsidePrograms, NeverGiveAnOldAnswer)
{
    write_file(program.answer_file, "old");
    EXPECT_EQ(program.run({}).answer, std::nullopt);
}

TEST_F(OutsidePrograms, FailByAnErrorFileAnExitCodeOrASignal)
{
    const auto failed = [&] {
        const ProgramOutcome outcome = program.run({});
        EXPECT_TRUE(outcome.started && !outcome && !outcome.answer);
        return outcome;
    };
    // An error file counts as a failure even when it is empty and an answer was written.
    stand_in.writes("odp.txt", "yes").writes("pytaj.err", "");
    EXPECT_EQ(failed().errors, "");
    StandIn{"REJ/pytaj.bat"}.writes("odp.txt", "yes").exits(3);
    EXPECT_THAT(failed().failure, ElementsAre(HasSubstr("(kod 3)")));
    StandIn{"REJ/pytaj.bat"}.writes("odp.txt", "yes").dies();
    // 137 is 128 + 9, the way a shell reports an end by signal 9.
    EXPECT_THAT(failed().failure, ElementsAre(HasSubstr("(kod 137)")));
}

TEST_F(OutsidePrograms, ThatHangAreEndedByEscOrWithTheStation)
{
    const OutsideProgram hanging{"REJ\\", "Wisi.bat", program.error_file, program.answer_file};
    // Half an answer is written before the program hangs, so the interruption must also remove
    // that file.
    write_file("REJ\\Wisi.bat", "#!/bin/sh\necho half >ODP.txt\nsleep 40\n");
    std::filesystem::permissions(real_path("REJ\\Wisi.bat"), std::filesystem::perms::owner_all);

    console.interrupt();
    const ProgramOutcome outcome = hanging.run({});
    EXPECT_FALSE(outcome || outcome.answer || file_exists(hanging.answer_file));
    EXPECT_THAT(outcome.failure, ElementsAre(HasSubstr("przerwane")));

    // A closed terminal ends the whole program by an exception instead of giving an outcome.
    console.close_terminal();
    EXPECT_THROW(hanging.run({}), ProgramEnd);
}

TEST_F(OutsidePrograms, AreNotReplacedByACommandOfTheSystem)
{
    // The system has a command called true, so this would start if the program were looked for
    // outside its folder.
    const ProgramOutcome outcome = OutsideProgram{"REJ\\", "true", "REJ\\true.err"}.run({});
    EXPECT_FALSE(outcome.started);
    EXPECT_THAT(outcome.failure, ElementsAre("Brak programu REJ\\true."));
}

TEST_F(OutsidePrograms, RunForOneStationAtATime)
{
    write_file(program.answer_file, "of the other station");
    test::HoldingStation other{[&](const auto& hold) {
        const FolderLock turn{program.folder};
        return turn && hold();
    }};
    // Esc ends the wait for the lock. The answer file still belongs to the other station, so it
    // may only be cleared once the lock is held.
    console.interrupt();
    EXPECT_THAT(program.run({}).failure, ElementsAre(HasSubstr("na innym stanowisku")));
    EXPECT_FALSE(stand_in.ran());
    EXPECT_TRUE(file_exists(program.answer_file));
    ASSERT_TRUE(other.release());
    EXPECT_TRUE(program.run({}));
}

}
