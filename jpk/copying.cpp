/*
 * Copies one audit file from the folder where the communication programs put them to a folder the
 * user names. source_folder works out where the files lie from the settings, jpk_kopiuj lists
 * those of the report, and kopiuj shows a form whose acceptance does the copying. The target
 * folder is checked both on leaving its field and on accepting the form.
 */
#include "jpk/copying.h"

#include "jpk/communication.h"
#include "jpk/report.h"
#include "jpk/subject.h"
#include "platform/console/dialog.h"
#include "platform/console/folder_picker.h"
#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "platform/text/text.h"
#include "suite/ask.h"
#include "suite/period.h"

#include <filesystem>

namespace dorva {

namespace {

enum Subfolders { per_subject = 1, per_month = 2 }; // p_jpk_kp

std::optional<std::string> source_folder()
{
    const std::string all = blank(p_jpkkat()) ? "\\" : as_folder(trim(p_jpkkat()));
    // The short name passes through subject_folder_name, as it does in jpk_runlink, so that both
    // arrive at the same folder name.
    if (p_jpk_kp() == per_subject) {
        const JpkSubject subject;
        if (subject.absence().empty())
            return all + subject_folder_name(subject.firm().skrot()) + "\\";
        message(subject.absence());
        return {};
    }
    if (p_jpk_kp() == per_month) {
        if (const std::optional<Period> picked = pick_period({.other_years = true, .calendar = true}))
            return all + str(picked->year, 4) + "\\" + str_zero(picked->month, 2) + "\\";
        return {};
    }
    return all;
}

bool ensure_folder(const std::string& folder)
{
    if (folder.empty())
        return refuse({"Nie okres`lono s`ciex`ki do katalogu docelowego!"_t});
    if (folder_exists(folder))
        return true;
    const std::string shown = end_of(folder, 70);
    // A no ends here without a further message; a failed make_folders shows one through refuse(),
    // which also supplies the false.
    return confirm(true, "Chcesz utworzyc` katalog?"_t, {"Brak katalogu:", shown}) &&
           (make_folders(folder) || refuse({"Katalog:", shown, "Nie zostal` utworzony!"_t}));
}

bool copy(const std::string& name, const std::string& from, const std::string& to)
{
    // Compares the files themselves, so that two spellings of one path are caught. A target that
    // does not exist yet only sets failure, and the copying goes on.
    if (std::error_code failure; std::filesystem::equivalent(real_path(from + name), real_path(to + name), failure))
        return refuse({"Nie mox`na skopiowac` pliku na niego samego."_t, "Wybierz inny katalog docelowy."});
    if (file_exists(to + name) &&
        !confirm(false, "Chcesz go zasta`pic`?"_t, {"W katalogu docelowym jest jux` plik "_t + name + "."}))
        return false;
    const bool copied = copy_file(from + name, to + name);
    message("Plik: " + name + (copied ? " zostal` skopiowany"_t : " nie zostal` skopiowany"_t));
    return copied;
}

void kopiuj(const std::string& source, const Lines& names)
{
    constexpr std::size_t longest_path = 240;
    // Counts from 1 and starts on the last name; hence the subtraction when the name is fetched.
    int chosen = static_cast<int>(names.size());
    // The field edits a text of fixed width filled up with blanks, so target is trimmed wherever
    // it is used as a path.
    std::string target(longest_path, ' ');
    Form form{{2, 3, 6, 75}, "Parametry kopiowania pliku", choice_hints};
    form.choice(4, 5, "Plik do skopiowania: ", chosen, names);
    form.field(5, 5, "Katalog docelowy: ", target)
        .picture("@S50")
        .on(key::f2, [&] { target = fit(pick_folder(trim(target)).value_or(target), longest_path); })
        .leave([&] { return ensure_folder(trim(target)); });
    form.accept([&] {
        return confirm(true, "Skopiowac` wybrany plik?"_t) && ensure_folder(trim(target)) &&
               copy(names[static_cast<std::size_t>(chosen - 1)], source, as_folder(trim(target)));
    });
    form.abandon([] { return confirm(true, "Chcesz zrezygnowac` z kopiowania pliku?"_t); });
    form.run();
}

}

bool jpk_kopiuj(const std::string& report)
{
    if (!check_report_name(report))
        return false;
    const std::optional<std::string> source = source_folder();
    if (!source)
        return false;
    const Lines names = files_like(*source + report + "*.XML");
    if (names.empty())
        return refuse({"Brak jednolitych pliko`w kontrolnych dla tego modul`u!"_t});
    if (confirm(true, "Chcesz skopiowac` plik kontrolny do innego katalogu?"_t))
        kopiuj(*source, names);
    // True also after a no or an abandoned form: it says only that there were files to offer.
    return true;
}

}
