/*
 * Lets the user pick a statement file from a folder, with viewing and deletion in the same list.
 * fdaj_plik reads the folder anew on each turn of its loop, so the list follows what has happened
 * on the disk. Files of the table layer are left out by files_in, and remove_file refuses files
 * that may belong to the program or its data.
 */
#include "cashbank/statements/file_choice.h"

#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "suite/ask.h"

#include <filesystem>

namespace dorva {

namespace {

// Compares from the last dot on, in lower case: "KASA.DBF" is tested as ".dbf". The masks must
// therefore be in lower case and begin with the dot.
bool has_extension(const std::string& name, std::initializer_list<std::string_view> masks)
{
    return std::ranges::any_of(masks, [&](std::string_view mask) { return like(mask, lower(part(name, name.rfind('.')))); });
}

// Only the table layer may open the files of tables.
Lines files_in(const std::string& folder)
{
    const Notice notice{"czytanie pliko`w ..."_t};
    Lines names = files_like(folder + "*");
    std::erase_if(names, [](const std::string& name) { return has_extension(name, {".dbf", ".dbt", ".cdx*", ".jrn"}); });
    return names;
}

// Both paths are resolved first, so that relative names and ".." steps compare properly. For the
// folder C:\A, the file C:\A\B\x becomes "B\x" and lies inside, while C:\x becomes "..\x" and lies
// outside.
bool lies_in(const std::string& path, std::string_view folder)
{
    const auto resolved = [](std::string_view name) {
        std::error_code failure;
        return std::filesystem::weakly_canonical(real_path(name), failure);
    };
    return !resolved(path).lexically_relative(resolved(folder)).string().starts_with("..");
}

// The user may name any folder for statements, also one that holds settings, templates or programs.
bool may_belong_to_installation(const std::string& path)
{
    // Tested before the folders below, because the statement folder may itself lie in one of them
    // and its files have to stay deletable.
    if (lies_in(path, statement_folder) || has_extension(path, {".sta", ".940", ".mt940"}))
        return false;
    return lies_in(path, main_folder()) || lies_in(path, program_folder()) || lies_in(path, templates_folder());
}

void remove_file(const std::string& path)
{
    if (!confirm(false, "Usuna`c` wybrany plik ?"_t))
        return;
    std::error_code failure;
    if (may_belong_to_installation(path))
        message({"Plik lex`y w katalogu programu lub jego danych"_t, "i nie mox`e byc` sta`d usunie`ty!"_t});
    else if (!std::filesystem::remove(real_path(path), failure)) // remove_files() would take a "*" in the name for a mask
        message({"Nie mox`na usuna`c` pliku:"_t, path});
}

}

std::optional<std::string> fdaj_plik(const std::string& folder)
{
    Menu list;
    list.title = "Wybo`r pliku z wycia`giem bankowym"_t;
    list.hints = "F4-Podgla`d,Del-Usuwanie"_t;
    list.end_keys = {key::f4, key::f6, key::del};
    while (true) {
        const Lines names = files_in(folder);
        if (names.empty()) {
            // A long folder keeps its end: "... " and the last 56 characters make 60.
            message("W katalogu: " + (folder.size() > 60 ? "... " + folder.substr(folder.size() - 56) : folder) +
                    " brak pliko`w !"_t);
            return {};
        }
        list.lines.clear();
        for (const std::string& name : names)
            list.lines.push_back(" " + fit(name, 50) + " ");
        // After the last of 5 files is deleted, 4 names remain and the mark moves from 5 to 4.
        list.preselected = std::min(list.preselected, static_cast<int>(names.size()));
        list.preselected = list.run();
        if (list.preselected == 0)
            return {};
        // The choice counts from 1, the names from 0. The path uses the full name, not the one
        // fitted to 50 characters for display, and the folder has to end with its separator.
        const std::string path = folder + names[static_cast<std::size_t>(list.preselected) - 1];
        // Enter always leaves the function, also when the question is answered with no. The other
        // end keys return to the top of the loop.
        if (list.ended_by == key::enter)
            return ask("Przeprowadzic` import danych z wybranego pliku ?"_t) ? std::optional{path} : std::nullopt;
        if (list.ended_by == key::f4)
            view_file(path);
        else if (list.ended_by == key::del)
            remove_file(path);
    }
}

}
