// A real program in a real terminal, a pseudo one: the gallery of windows.
#include <gtest/gtest.h>

#include <array>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <string>

#include <fcntl.h>
#include <poll.h>
#include <pty.h>
#include <sys/ioctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

using std::chrono::milliseconds;
using std::chrono::steady_clock;

class Program {
public:
    explicit Program(winsize size = {25, 80, 0, 0})
    {
        const std::string path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "gallery";
        child_ = forkpty(&terminal_, nullptr, nullptr, &size);
        if (child_ == 0) {
            setenv("TERM", "xterm-256color", 1);
            execl(path.c_str(), path.c_str(), nullptr);
            _exit(127);
        }
    }
    ~Program()
    {
        hang_up();
        if (child_ > 0) {
            kill(child_, SIGKILL);
            waitpid(child_, nullptr, 0);
        }
    }
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    void type(std::string_view bytes)
    {
        EXPECT_EQ(write(terminal_, bytes.data(), bytes.size()), static_cast<ssize_t>(bytes.size()));
    }

    // Until the program has written a text; how long that took, or a failure.
    milliseconds wait_for(std::string_view text)
    {
        const auto begin = steady_clock::now();
        std::string output;
        while (steady_clock::now() - begin < std::chrono::seconds{10}) {
            pollfd source{terminal_, POLLIN, 0};
            std::array<char, 4096> bytes;
            if (poll(&source, 1, 100) <= 0)
                continue;
            const auto count = read(terminal_, bytes.data(), bytes.size());
            if (count <= 0)
                break;
            output.append(bytes.data(), static_cast<std::size_t>(count));
            if (output.find(text) != output.npos)
                return std::chrono::duration_cast<milliseconds>(steady_clock::now() - begin);
        }
        ADD_FAILURE() << text << " does not appear in\n" << output;
        return {};
    }

    void resize(winsize size) { ioctl(terminal_, TIOCSWINSZ, &size); }
    void signal(int number) { kill(child_, number); }
    void hang_up()
    {
        if (terminal_ >= 0)
            close(std::exchange(terminal_, -1));
    }

    int exit_code() // -1 when it does not end by itself
    {
        for (int i = 0; i < 200; ++i) {
            int status = 0;
            if (waitpid(child_, &status, WNOHANG) == child_) {
                child_ = -1;
                return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
            }
            usleep(50'000);
        }
        return -1;
    }

private:
    int terminal_ = -1;
    pid_t child_ = -1;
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
