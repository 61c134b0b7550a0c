/*
 * Runs a program in its own folder, one station at a time, and turns its exit code and files into
 * a ProgramOutcome. What can go wrong beforehand returns early with a failure and without
 * `started`. After a run that was not interrupted the error file is read whatever the code, the
 * answer only when the outcome tests true.
 */
#include "suite/outside_program.h"

#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/files/process.h"

#include <thread>

namespace dorva {

namespace {

// False when the user has stopped waiting.
FolderLock wait_for(const std::string& folder)
{
    // Tried once before the waiting notice appears, then every 50 milliseconds.
    FolderLock turn{folder};
    if (turn)
        return turn;
    Progress waiting{"Program jest ux`ywany na innym stanowisku ..."_t};
    while (!(turn = FolderLock{folder}) && !waiting.interrupted())
        std::this_thread::sleep_for(std::chrono::milliseconds{50});
    return turn;
}

// A file that is there but cannot be read counts as an empty one.
std::optional<std::string> text_of(const std::string& file)
{
    if (file.empty() || !file_exists(file))
        return {};
    return printable(read_file(file).value_or(""));
}

}

ProgramOutcome OutsideProgram::run(const Lines& arguments) const
{
    const std::string path = folder + file;
    if (!file_exists(path))
        return {.failure = {"Brak programu " + path + "."}};
    // Held until run() returns, so that the answer is read before another station's run can
    // replace it.
    const FolderLock turn = wait_for(folder);
    if (!turn)
        return {.failure = {"Program " + path + " jest ux`ywany na innym stanowisku."_t}};
    // Files left from an earlier run must go first, or they could be taken for this run's result.
    // An empty name means there is no such file.
    for (const std::string& old : {error_file, answer_file})
        if (!old.empty() && !remove_files(old))
            return {.failure = {"Nie mox`na usuna`c` starego pliku "_t + old + "."}};

    const Notice running{notice};
    const int code = run_program(file, arguments, folder, console::esc_pressed);
    if (code == program_interrupted) {
        if (!answer_file.empty()) // it may be half written
            remove_files(answer_file);
        return {.started = true, .failure = {"Dzial`anie programu "_t + path + " zostal`o przerwane."_t}};
    }
    if (code == program_not_started)
        return {.failure = {"Nie mox`na uruchomic` programu "_t + path + "."}};
    ProgramOutcome outcome{.started = true, .errors = text_of(error_file)};
    if (code != 0)
        outcome.failure = {"Program " + path + " zakon`czyl` sie` bl`e`dem (kod "_t + std::to_string(code) + ")."};
    if (outcome)
        outcome.answer = text_of(answer_file);
    return outcome;
}

std::string printable(std::string_view outside_text)
{
    // Tabs become blanks before control characters are erased, or the words around them would run
    // together. Line ends "\r\n" shrink to "\n". The test needs unsigned char: as negative values,
    // characters above 0x7F would count as below the blank and vanish.
    std::string text = replaced(std::string{outside_text}, "\t", " ");
    std::erase_if(text, [](unsigned char character) { return (character < ' ' && character != '\n') || character == 0x7F; });
    return text;
}

}
