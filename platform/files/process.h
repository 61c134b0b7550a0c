// Other programs, interruption and the end of this one.
#pragma once

#include "platform/text/text.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace dorva {

inline constexpr int program_not_started = -1, program_interrupted = -2; // in place of an exit code

// Runs a program in a folder, waits for its end and gives its exit code. When a folder is named, the program is looked for
// only there. Without one it is a command of the system: it comes from PATH alone, never from the data that every operator
// can write, and runs in the main folder. Every argument arrives as it is, no shell sees them. The program gets no terminal:
// its results are read from the files that it writes.
//
// `gives_up` is asked many times a second. When it says yes, or throws, the program is ended with all that it has started.
int run_program(std::string_view program, const Lines& arguments, std::string_view folder = {},
                const std::function<bool()>& gives_up = {});

// The operator interrupts a printout or gives up the choice of a device: the job is closed, the work behind it goes on.
struct Stop {};

// Ends the program: only main() catches it, and the destructors on the way release all locks.
struct ProgramEnd {
    int code = 0;     // 101 to 113 name the program to start next
    std::string text; // shown before the end
};

}
