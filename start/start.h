// The life of a module program, the same for all: start, main screen, end.
#pragma once

#include "suite/main_screen.h"
#include "suite/program.h"

#include <string_view>
#include <vector>

namespace dorva {

struct ModuleProgram {
    std::string_view code;             // see suite/program.h
    Text title;                        // of its main screen
    std::vector<SettingSet*> settings; // of the current establishment, loaded as long as it runs
    ProgramMenu menu;                  // the lines common to all programs are added after it
    std::function<void()> prepare{};   // at the start, and whenever another enterprise, establishment or date is current
};

inline constexpr int refused_exit_code = 1; // of a program that has told why it cannot start

// Opens the console (AppSys) and runs the program. Gives what main() returns: 0, or the code of the program to start
// next. The argument is the main data folder; without it the current one.
int run(const ModuleProgram& program, int argc, char** argv);

// The same without the terminal and the arguments, for a caller that has its own console.
int work(const ModuleProgram& program);

ProgramMenu whole_menu(const ModuleProgram& program); // with the common lines, which refer to `program`

void DORVA(); // the common start: settings, and an enterprise that the program can serve and the operator may use

}
