/*
 * Names and removes the data folders of enterprises and the SET folders in them, and writes a text
 * list of the enterprises with their folders. Removal works from the inside out: subfolders with
 * known names go first, then the folder around them. Each removal ends in remove_with_files, which
 * deletes the files directly in a folder but does not descend, so an unknown subfolder keeps its
 * parent in place.
 */
#include "enterprise/folders.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/przeds.h"

#include <algorithm>

namespace dorva {

namespace {

// The suite's own subfolders of an enterprise, the inner ones first. Any other subfolder is the user's and is never removed.
constexpr std::string_view known_folders[]{
    "xpf\\stawki", "xpf",     "wydruki",        "eksport\\?",  "eksport",  "import\\?",
    "import",      "stan2dz", "ksef_xml\\*\\*", "ksef_xml\\*", "ksef_xml",
};

// False when the folder stays, because it has subfolders or a file is in use.
bool remove_with_files(const std::string& folder)
{
    // A missing folder counts as removed, so a removal that stopped halfway can be repeated.
    // `folder` must end in a backslash, because the mask is simply appended.
    return !folder_exists(folder) || (remove_files(folder + "*.*") && remove_folder(folder));
}

// Takes the mask one level at a time. For "eksport\?" it enters the folder "eksport" and removes
// the folders in it that match "?"; "eksport" itself goes by an entry of its own. Names are
// lowered before they are compared, so masks must be in lower case.
void remove_like(const std::string& folder, std::string_view mask)
{
    const auto end = mask.find('\\');
    for (const std::string& name : folders_in(folder))
        if (like(mask.substr(0, end), lower(name))) {
            if (end == mask.npos)
                remove_with_files(folder + name + '\\');
            else
                remove_like(folder + name + '\\', mask.substr(end + 1));
        }
}

// A name like "SET0__1" holds the symbol of the establishment and the number of the warehouse.
Lines device_folders(const std::string& folder, std::string_view zaklad = {})
{
    // With `zaklad` "0", "SET0__1" stays in the list and "SET1__1" drops out. When `zaklad` is
    // empty, index 3 may hold any character, because the search for digits and underscores starts
    // at index 4.
    Lines names = folders_in(folder);
    std::erase_if(names, [&](const std::string& name) {
        return name.size() != 7 || !name.starts_with("SET" + std::string{zaklad}) ||
               name.find_first_not_of("_0123456789", 4) != name.npos;
    });
    return names;
}

// Stops at the first folder that stays and names its warehouse, "1" for "SET0__1"; the folders
// before it are already gone by then.
bool remove_device_folders(std::string_view przeds, std::string_view zaklad)
{
    const std::string folder = folder_of_enterprise(przeds);
    return std::ranges::all_of(device_folders(folder, zaklad), [&](const std::string& name) {
        return remove_with_files(folder + name + '\\') ||
               refuse({"Nie usunie`ty katalog SET dla magazynu: \""_t + replaced(name.substr(4), "_", "") + "\" !"});
    });
}

// A line of a table with frames, in code page 852.
std::string framed(char left, char between, char right, const Lines& cells)
{
    return left + join(cells, std::string{between}) + right;
}

std::string rule(char left, char between, char right)
{
    constexpr char line = '\xC4';
    // The lengths are the cell widths of row() with a blank on both sides: 10, 7, 4 and 43, plus 2
    // each. A change in one place needs the same change in the other, or the frame no longer
    // meets.
    return framed(left, between, right,
                  {std::string(12, line), std::string(9, line), std::string(6, line), std::string(45, line)});
}

std::string row(std::string_view skrot, std::string_view folder, std::string_view number, std::string_view name)
{
    constexpr char bar = '\xB3';
    return framed(bar, bar, bar,
                  {' ' + fit(skrot, 10) + ' ', ' ' + fit_centre(folder, 7) + ' ', ' ' + fit_right(number, 4) + ' ',
                   ' ' + fit(name, 43) + ' '});
}

}

bool usun_kat_p(const std::string& folder)
{
    // Results are ignored here and in the next loop: whatever stays makes the last removal fail,
    // and that one gives the answer.
    for (const std::string_view known : known_folders)
        remove_like(folder, known);
    for (const std::string& name : device_folders(folder))
        remove_with_files(folder + name + '\\');
    return remove_with_files(folder);
}

bool plik_przeds(Range enterprises)
{
    Lines lines{"",
                fit_centre("Wykaz przedsie`biorstw i ich podkatalogo`w"_t, 80),
                "",
                rule('\xDA', '\xC2', '\xBF'),
                row(fit_centre("Skro`t"_t, 10), "Katalog", " Nr ", "Nazwa przedsie`biorstwa"_t),
                rule('\xC3', '\xC5', '\xB4')};
    // `enterprises` must be a range of PRZEDS, as the cast does not check it. The walk moves the
    // caller's own record, so its number is kept and go() returns to it afterwards.
    auto& enterprise = static_cast<table::Przeds&>(enterprises.table());
    const RecordNumber place = enterprise.number();
    for (bool more = enterprises.first(); more; more = enterprises.next()) {
        // The path ends in a backslash, so the five characters before it, from the sixth last on,
        // are the folder's own name. A name over 40 characters becomes 40 and three dots, which
        // exactly fill the 43 of its cell.
        const std::string folder = folder_of_enterprise(enterprise.przeds()), name = trim(enterprise.nazwa());
        lines.push_back(row(enterprise.skrot(), part(folder, folder.size() - 6, 5), enterprise.przeds(),
                            name.size() > 40 ? first(name, 40) + "..." : name));
    }
    enterprise.go(place);
    lines.push_back(rule('\xC0', '\xC1', '\xD9'));
    if (write_lines(list_of_folders, lines))
        return true;
    message("Nieudana pro`ba zapisu pliku \""_t + std::string{list_of_folders} + "\" !");
    return false;
}

std::string set_katalog(int magazyn, std::string_view przeds, std::string_view zaklad)
{
    // Must agree with device_folders: warehouse 12 of establishment "0" gives "SET0_12\", the
    // number padded with underscores to three places.
    return folder_of_enterprise(przeds) + "SET" + std::string{zaklad} + fit_right(str(magazyn), 3, '_') + '\\';
}

bool set_del_kat(int magazyn, std::string_view przeds, std::string_view zaklad)
{
    return remove_with_files(set_katalog(magazyn, przeds, zaklad));
}

bool set_del_za(std::string_view przeds, std::string_view zaklad)
{
    return remove_device_folders(przeds, zaklad);
}

bool set_del_przeds(std::string_view przeds)
{
    return remove_device_folders(przeds, {});
}

}
