/*
 * Lets the user walk through folders with one menu per folder until one is chosen or Esc is
 * pressed. The current folder always ends in a separator, on which both the step up and the step
 * down rely.
 */
#include "platform/console/folder_picker.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"

namespace dorva {

namespace {

constexpr std::string_view separators = "/\\";

std::string with_separator(std::string folder)
{
    return folder.empty() || separators.find(folder.back()) == separators.npos ? folder + '/' : folder;
}

std::string parent(const std::string& folder) // with a separator at its end, as the folder has
{
    // The search starts before the final separator: "/home/a/" gives "/home/".
    return first(folder, folder.find_last_of(separators, folder.size() - 2) + 1);
}

}

std::optional<std::string> pick_folder(const std::string& start)
{
    std::string folder = with_separator(folder_exists(trim(start)) ? real_path(trim(start)) : main_folder());
    while (true) {
        Menu list;
        list.title = folder;
        list.lines = {"Wybierz ten katalog", ".."};
        // A folder of one character is the root, which has no parent.
        list.enabled = {true, folder.size() > 1};
        for (std::string& name : folders_in(folder))
            list.lines.push_back(std::move(name));
        const int line = list.run();
        if (line == 0)
            return {};
        if (line == 1)
            return folder;
        folder = line == 2 ? parent(folder) : with_separator(folder + list.lines[static_cast<std::size_t>(line - 1)]);
    }
}

}
