// Starts the programs of the suite one after another, as the operator goes over between them.
#include "platform/files/files.h"
#include "platform/table/table.h"
#include "start/e_invoice_client.h"
#include "start/installation.h"
#include "start/start.h"
#include "suite/operator.h"
#include "suite/program.h"

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <iostream>
#include <string>
#include <utility>

#include <spawn.h>
#include <sys/wait.h>
#include <termios.h>
#include <unistd.h>

using namespace dorva;

namespace {

// A program that is killed leaves the terminal as it worked with it: nothing typed would be seen.
class TerminalState {
public:
    void restore() const
    {
        if (!is_known_)
            return;
        tcsetattr(STDIN_FILENO, TCSAFLUSH, &state_);
        std::fputs("\033c", stdout); // as it was switched on
        std::fflush(stdout);
    }

private:
    termios state_{};
    const bool is_known_ = tcgetattr(STDIN_FILENO, &state_) == 0;
};

volatile std::sig_atomic_t running = 0; // the process that has the terminal

void end_with_running_program(int signal)
{
    if (running != 0)
        kill(running, signal);
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

// The exit code of a program that gets the terminal and these arguments; it starts in `folder`.
int run(const std::string& program, char** arguments, const std::string& folder = ".")
{
    const TerminalState terminal;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
    pid_t child = 0;
    const int failure = posix_spawn(&child, program.c_str(), &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    if (failure)
        return 127;
    int state = 0;
    running = child;
    while (waitpid(child, &state, 0) < 0 && errno == EINTR) {
    }
    running = 0;
    if (WIFEXITED(state))
        return WEXITSTATUS(state);
    terminal.restore();
    const std::string signal = std::to_string(WTERMSIG(state));
    std::fputs(to_utf8("Program zostal` nagle przerwany (sygnal` "_t + signal + "). Zapisane dane sa` cal`e.\n"_t).c_str(),
               stderr);
    return 128 + WTERMSIG(state);
}

void visit_e_invoice_client()
{
    Lines complaint;
    try {
        qenoperator = login_name();
        complaint = run_e_invoice_client([](std::string program, const std::string& folder) {
            char* arguments[]{program.data(), nullptr};
            const auto before = std::signal(SIGINT, [](int) {}); // Ctrl+C ends the client, but not the suite
            const int code = run(program, arguments, folder);
            std::signal(SIGINT, before);
            return code;
        });
    } catch (const std::exception& failure) {
        complaint = {failure.what()};
    }
    if (complaint.empty())
        return;
    std::cout << to_utf8(join(complaint, "\n") + "\nNacis`nij Enter, aby wro`cic` do programu."_t) << std::endl;
    std::string line;
    std::getline(std::cin, line);
}

// Settlements, but a new installation begins where its enterprise is entered.
std::string_view first_program(const char* folder)
{
    try {
        set_main_folder(folder ? folder : ".");
        const bool is_new = awaits_its_enterprise();
        close_tables();
        return is_new ? program::supervisor : program::settlements;
    } catch (const std::exception&) {
        return program::settlements; // it meets the same failure, and has a screen to tell it on
    }
}

}

int main(int, char** argv)
{
    std::signal(SIGTERM, end_with_running_program);
    std::string_view next = first_program(argv[1]), previous;
    while (true) {
        const auto module = std::ranges::find(modules(), next, &Module::code);
        const int code = run(program_folder() + module->file(), argv);
        if (code == e_invoice_exit_code) {
            visit_e_invoice_client();
            continue;
        }
        // A program that serves none of the enterprises has said so; the operator goes on in the one he came from.
        if (code == refused_exit_code && !previous.empty()) {
            next = std::exchange(previous, {});
            continue;
        }
        const auto following = std::ranges::find(modules(), code, &Module::exit_code);
        if (following == modules().end())
            return code;
        previous = std::exchange(next, following->code);
    }
}
