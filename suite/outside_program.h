// Programs outside the suite, which speak to public registers or write audit files. Each lies in a folder of the installation,
// gets its task as arguments and files, and answers in files.
//
//     const OutsideProgram gus{.folder = "GUS\\", .file = "BrvGUS.bat", .error_file = "GUS\\BRVGUS.err", .answer_file = answer};
//     const ProgramOutcome outcome = gus.run({nip, real_path(answer)});
//     if (!outcome) ...
#pragma once

#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// True only when the program ended with 0 and left no error file. The texts were read before another station could run it.
struct ProgramOutcome {
    bool started = false;
    Lines failure{};                     // for the user: why it did not run, or how it ended when not with 0
    std::optional<std::string> errors{}; // what its error file holds, without control characters
    std::optional<std::string> answer{}; // the same of its answer file, and only after a success

    explicit operator bool() const { return failure.empty() && !errors; }
};

struct OutsideProgram {
    std::string folder;        // where it lies and runs
    std::string file;          // its name there; no command of the system ever runs in its place
    std::string error_file;    // both are paths from the main folder; they are deleted before a run and stay after it
    std::string answer_file{}; // may be empty
    std::string notice = "Uruchamianie programu komunikacyjnego ...";

    // Waits for the end, and before that for another station that runs a program of this folder; Esc gives up that wait, and
    // ends a program that runs. No shell sees the arguments. The caller tells the user of a failure.
    ProgramOutcome run(const Lines& arguments) const;
};

std::string printable(std::string_view outside_text); // without control characters, but for the ends of lines as "\n"

}
