/*
 * Finds and offers the print formats of the current establishment. Formats are looked up by code
 * and listed by name; a document type stores the code, and the name and layout file are read
 * through it.
 */
#include "documents/print_formats.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "suite/parameters.h"
#include "tables/poz_fakt.h"

namespace dorva {

namespace {

// Templates lie with the enterprise, or where all enterprises share them.
void show_layout(const table::PozFakt& format)
{
    const std::string file = trim(format.plik()) + ".txt", own = enterprise_folder() + file;
    if (file_exists(own))
        view_file(own);
    else if (file_exists(file))
        view_file(file);
}

}

// For a blank code no record is sought, so the name comes from an unread record.
std::string format_name(std::string_view rodz_fa)
{
    table::PozFakt format;
    if (!blank(rodz_fa))
        format.by_code.seek(p_przds, p_zkld, rodz_fa);
    return display(format.nazwa_fa());
}

// `which` runs from 1 to 4: it picks the word in the title, and a larger value would read past
// `ordinals`.
std::string form_dom(int which, std::string_view current)
{
    constexpr Text ordinals[]{"pierwszy"_t, "drugi"_t, "trzeci"_t, "czwarty"_t};
    constexpr std::string_view first_standard = "t";

    table::PozFakt format;
    const Range all = format.by_name.range(p_przds, p_zkld);
    if (all.empty()) {
        message("Brak formato`w dokumento`w !"_t);
        return {};
    }
    // Puts the record on the current format before the list is shown, so that the cursor starts
    // there.
    format.by_code.seek(p_przds, p_zkld, current);

    Browse list{format};
    list.column("Nazwa formatu", [&] { return display(format.nazwa_fa()); });
    list.column("Nazwa pliku", format.plik);
    list.column("Wybrany", [&] { return same(format.rodz_fa(), current) ? " " + mark_sign() : ""; });
    // Codes from "t" upwards count as standard: "tw" does, "ab" does not.
    list.column("Typ", [&] { return format.rodz_fa() >= first_standard ? " standard "_t : "  wl`asny  "_t; });
    list.show(all, "Wg nazwy formatu");

    Screen screen{list, "Wybierz " + ordinals[which - 1] + " format dokumentu",
                  "Enter/Ctrl_W-Wybo`r formatu dok.,F4-Pokax` plik,Esc-Odl`a`czenie formatu"_t};
    screen.ends_on({key::enter, key::ctrl_w});
    screen.on({key::f4}, [&] { show_layout(format); });
    return screen.run() == key::esc ? std::string{} : format.rodz_fa();
}

}
