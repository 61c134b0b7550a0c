/*
 * Lets the user pick a marker from one section of the dictionary, and checks a typed one against
 * the same section. Both go through the section's kind and unit, so a marker is accepted by typing
 * only where the list would offer it.
 */
#include "accounting/accounts/markers.h"

#include "platform/console/screen.h"
#include "suite/parameters.h"
#include "tables/fk_cjpk.h"

namespace dorva {

namespace {

constexpr std::size_t description_rows = 11, description_width = 75;

// Income tax markers stand under the fixed unit "9"; the others under the unit set in the
// parameters.
std::string unit_for(std::string_view kind)
{
    return kind == marker_kind::income_tax ? "9" : str(p_rodz_jedn(), 1);
}

}

bool SlowZnCJPK(std::string_view kind, std::string& marker)
{
    table::FkCjpk entry;
    if (!open_tables({&entry}))
        return false;
    Browse list{entry, 2, 7};
    list.column("Znacznik", entry.znacznik);
    list.column("Opis", [&] { return display(entry.opis()); }).width(41);
    list.freeze(1);
    entry.by_marker.seek_from(kind, unit_for(kind), marker);
    list.show(entry.by_marker.range(kind, unit_for(kind)), "Znacznik");

    Screen screen{list, "Znaczniki CIT_JPK", "Enter/Ctrl+Ente/Ctrl+W-Wybo`r znacznika,Esc-Wyjs`cie bez wyboru"_t};
    screen.details([&](Window& panel) {
        int row = panel.area().top;
        for (const std::string& line : marker_description(display(entry.opis())))
            panel.print(++row, 3, line);
    });
    if (screen.ends_on({key::enter, key::ctrl_enter, key::ctrl_w}).run() == key::esc)
        return false;
    // Written only after a choice, so on Esc the caller keeps his marker.
    marker = entry.znacznik();
    return true;
}

// The order matters: the list opens only when the marker is neither blank nor known.
bool ok_znacznik(std::string_view kind, std::string& marker)
{
    table::FkCjpk entry;
    return blank(marker) || entry.by_marker.seek(kind, unit_for(kind), marker) || SlowZnCJPK(kind, marker);
}

// "|" parts paragraphs, and a rule is drawn before the second. The result has exactly 11 lines,
// cut or filled up with empty ones: "a|b" gives "a", the rule, "b" and 8 empty lines.
Lines marker_description(std::string_view text)
{
    Lines lines;
    int parts = 0;
    for (const std::string& paragraph : split(rtrim(text), "|")) {
        if (++parts == 2)
            lines.emplace_back(description_width, '\xC4');
        if (!blank(paragraph))
            for (const std::string& line : wrap(trim(paragraph), description_width))
                lines.push_back(trim(line));
    }
    lines.resize(description_rows);
    return lines;
}

}
