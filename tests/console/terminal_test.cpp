// A real program in a real terminal, a pseudo one: the gallery of windows.
#include "tests/support/real_program.h"

#include <csignal>

namespace {

struct Program : RealProgram {
    explicit Program(winsize size = {25, 80, 0, 0}) : RealProgram{"gallery", {}, size} {}
};

}

TEST(Terminal, ShowsWindowsAndAnswersKeys)
{
    Program program;
    program.wait_for("Oznaczenia");
    program.type("\r");
    program.wait_for("Słowniki");
    program.type("\x1B[24~"); // F12
    program.wait_for("Klawisze");
    program.type("\x1B");
    program.wait_for("Nazwa");    // only what the list had covered is sent
    program.type("KOR\x1Bk\x17"); // Alt and a letter is not Esc
    program.wait_for("zapisać");
    program.type("\x1B");
    program.wait_for("Nazwa");
    program.type("\x1B");
    program.wait_for("Galeria");
    program.type("\x1B");
    EXPECT_EQ(program.exit_code(), 0);
}

TEST(Terminal, EndsTheProgramWhenItIsClosedOrStopped)
{
    Program closed;
    closed.wait_for("Oznaczenia");
    closed.type("\r");
    closed.wait_for("Słowniki");
    closed.hang_up();
    EXPECT_EQ(closed.exit_code(), 0);

    Program stopped;
    stopped.wait_for("Oznaczenia");
    stopped.type("p\r"); // a question
    stopped.wait_for("wyzerować");
    stopped.signal(SIGTERM);
    stopped.wait_for("\x1B[?1049l"); // the terminal gets its own screen back
    EXPECT_EQ(stopped.exit_code(), 0);
}

TEST(Terminal, SaysWhenItIsTooSmall)
{
    Program program{{24, 80, 0, 0}};
    program.wait_for("Rezygnacja"); // the status line shares the last row
    program.resize({20, 60, 0, 0});
    program.wait_for("okno");
    program.type("\x1B"); // would leave
    program.resize({30, 100, 0, 0});
    program.wait_for("Oznaczenia");
    program.type("\x1B");
    EXPECT_EQ(program.exit_code(), 0);
}
