/*
 * Runs an outside program over the staged tables and reports the outcome. jpk_runlink checks the
 * report name and the target folder before anything is started, rewrites the arguments for the
 * program, and then shows either the list of made files or the reason of a failed start. Error
 * text, whether left by the program or written by log_failed_start, is offered for viewing last.
 * pisz_error is the general way to append to a log and does not depend on such a run.
 */
#include "jpk/communication.h"

#include "jpk/report.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/print/viewer.h"
#include "platform/text/number.h"
#include "platform/text/text.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/outside_program.h"
#include "suite/parameters.h"
#include "suite/period.h"

namespace dorva {

namespace {

// Positions in the arguments of jpk_runlink. Whatever follows the target is trimmed and passed on
// as it is.
enum Argument : std::size_t { staging, character_set, subject, target };

void show_made_files(const std::string& list)
{
    const std::optional<std::string> text = read_file(list);
    if (!text)
        return;
    Lines lines{"Utworzono plik JPK:"};
    constexpr std::size_t width = 69;
    // Cuts long lines to the width: 150 characters give pieces of 69, 69 and 12. An empty line
    // gives no piece and drops out.
    for (const std::string& line : split(printable(*text), "\n"))
        for (std::size_t from = 0; from < line.size(); from += width)
            lines.push_back(line.substr(from, width));
    message(lines);
}

// All establishments share the log. While another station runs the program, an entry would be taken for an error of that run.
std::optional<std::string> log_failed_start(const OutsideProgram& program)
{
    const FolderLock turn{program.folder};
    if (!turn)
        return {};
    // Removed first, so that the text read back below holds this failure alone.
    remove_files(program.error_file);
    pisz_error(program.error_file, {"brv - Uruchomienie programu komunikacyjnego.\r\n            Bl`a`d RunShell'a"_t});
    return printable(read_file(program.error_file).value_or(""));
}

void offer_errors(const std::string& errors, const std::string& title)
{
    console::drop_typed_ahead();
    if (confirm(true, "Czy chcesz przegla`dac` zbio`r z opisem bl`e`du ?"_t,
                {"Wysta`pil` bl`a`d podczas dzial`ania programu komunikacyjnego !"_t}))
        view_report(split(replaced(errors, "\r\n", "\n"), "\n"), title);
}

}

bool jpk_runlink(const std::string& report, Lines arguments)
{
    if (!check_report_name(report))
        return false;
    // Trimmed before the tests, so that a target of blanks counts as missing.
    std::ranges::transform(arguments, arguments.begin(), trim);
    if (arguments.size() <= target || arguments[target].empty())
        return refuse({"Nie zdefiniowano katalogu docelowego tworzenia pliko`w JPK!"_t});
    if (!folder_exists(arguments[target]))
        return refuse({"Brak katalogu docelowego tworzenia pliko`w JPK! Katalog:"_t, end_of(arguments[target], 70)});

    const std::string logs = "JPK\\LOGS\\";
    const OutsideProgram program{.folder = "JPK\\",
                                 .file = report + ".exe",
                                 .error_file = logs + report + ".ERR",
                                 .answer_file = arguments[staging] + "\\" + report + ".rap",
                                 .notice = "tworzenie pliku JPK..."};
    for (const Argument folder : {staging, target}) // the program runs in a folder of its own
        arguments[folder] = real_path(arguments[folder]);
    arguments[subject] = subject_folder_name(arguments[subject]);
    make_folders(logs);

    const Hints status{"Uruchamianie programu komunikacyjnego ..."};
    ProgramOutcome outcome = program.run(arguments);
    if (outcome.started)
        show_made_files(program.answer_file);
    else {
        outcome.failure.insert(outcome.failure.begin(), "Bl`a`d przy l`adowaniu programu komunikacyjnego !"_t);
        outcome.errors = log_failed_start(program);
    }
    if (!outcome.failure.empty())
        message(outcome.failure);
    if (outcome.errors)
        offer_errors(*outcome.errors, program.error_file);
    return static_cast<bool>(outcome);
}

std::string subject_folder_name(std::string_view short_name)
{
    // Blanks go first, so that dots parted by a blank are caught as well: "A/B . ." becomes
    // "A/B..", then "A/B__", and after the next step "A_B__".
    std::string name = replaced(encode(replaced(std::string{short_name}, " ", ""), Encoding::plain), "..", "__");
    std::ranges::replace_if(
        name, [](char letter) { return letter < ' ' || std::string_view{"/\\?*"}.find(letter) != std::string_view::npos; }, '_');
    // A lone dot would mean the folder itself.
    return name == "." ? "_" : name;
}

void pisz_error(const std::string& log, const LogEntry& entry)
{
    // Above 500,000 bytes the log is deleted whole and begins again with this entry; a log that
    // cannot be read counts as empty.
    if (read_file(log).value_or("").size() > 500'000)
        remove_files(log);
    const Date today = Date::today();
    const std::string heading = "\r\n==> " + str(today.day()) + " " + calendar_month_name(today.month()) + " " +
                                today.year_key() + ", " + time_of_day() + ", " + trim(qenoperator()) + "\r\n\t";
    // The heading brings its own line breaks; an undated entry follows the earlier text directly.
    // A file that cannot be read adds nothing of its own.
    append_to_file(log, (entry.dated ? heading : "") + (entry.is_file ? read_file(entry.text).value_or("") : entry.text));
}

}
