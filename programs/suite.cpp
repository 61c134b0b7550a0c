// Starts the programs of the suite one after another, as the operator goes over between them. Settlements come first.
#include "platform/files/files.h"
#include "suite/program.h"

#include <algorithm>
#include <cerrno>
#include <string>

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace dorva;

namespace {

// The exit code of a program that gets the terminal and our arguments.
int run(const std::string& program, char** arguments)
{
    arguments[0] = const_cast<char*>(program.c_str());
    pid_t child = 0;
    if (posix_spawn(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0)
        return 127;
    int state = 0;
    while (waitpid(child, &state, 0) < 0 && errno == EINTR) {
    }
    return WIFEXITED(state) ? WEXITSTATUS(state) : 128 + WTERMSIG(state);
}

}

int main(int, char** argv)
{
    std::string_view next = program::settlements;
    while (true) {
        const auto module = std::ranges::find(modules(), next, &Module::code);
        const int code = run(program_folder() + module->file(), argv);
        const auto following = std::ranges::find(modules(), code, &Module::exit_code);
        if (following == modules().end())
            return code;
        next = following->code;
    }
}
