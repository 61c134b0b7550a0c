#include "documents/attributes.h"
#include "documents/print_formats.h"
#include "documents/types.h"
#include "documents/vat_registers.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/parameters.h"

#include <algorithm>

namespace dorva {

namespace {

Text settlement_meaning_of(const table::Dokument& type)
{
    constexpr Text names[]{"Nie ma"_t, "Zwykl`y"_t, "Korekta"_t, "Zapl`ata"_t, "Przedpl`ata"_t, "Ratalny"_t};
    return names[std::min<std::size_t>(std::string_view{"01234"}.find(type.rozrach()), 5)];
}

Text direction_of(const table::Dokument& type)
{
    return type.oper_kier() == "i" ? "Brak"_t : type.oper_kier() == "s" ? "Sprzedax`"_t : "Zakup"_t;
}

Range types_that(const Condition& fits)
{
    const Range all = dokument.by_symbol.range(p_przds, p_zkld);
    return fits ? all.where(fits) : all;
}

void show_details(Window& panel)
{
    int row = panel.area().top + 1;
    const auto line = [&](Text label, const std::string& value) {
        panel.print(row, panel.print(row, 3, label), value, Colour::bold);
        ++row;
    };
    line("Nazwa formatu dokumentu: "_t, format_name(dokument.rodz_fa()));
    panel.print(row, panel.print(row, 50, "Ostatni nr: "), str(dokument.nr_dow_os(), 6), Colour::bold);
    line("Szablon nr dok.   : "_t, fit(dokument.szablon(), 26));
    line("Typ ewidencji VAT : "_t, Rodz_ewid(dokument.rodz_ewid()));
    line("Nazwa rejestru VAT: "_t, display(dokument.opis_ewid()));
}

// The ending key. Several types can be marked when `marked` is there.
int pick(std::string_view current, const Condition& fits, Lines* marked)
{
    const Range types = types_that(fits);
    if (!open_tables({&dokument}) || types.empty()) {
        message("Baza dokumento`w jest pusta !"_t);
        return key::esc;
    }
    const auto mark = [&] { return std::ranges::find(*marked, dokument.dokument()); };

    Browse list{dokument, 4, 14};
    if (marked)
        list.column("", [&] { return mark() == marked->end() ? " " : mark_sign(); });
    list.column("Symbol;dokumentu", dokument.dokument);
    list.column("Nazwa;dokumentu", [] { return display(dokument.nazwa_dok()); });
    list.column("Znaczenie;w rozrachunkach", [] { return settlement_meaning_of(dokument); });
    list.column("Kierunek;operacji", [] { return direction_of(dokument); });
    if (!dokument.by_symbol.seek_from(p_przds, p_zkld, current))
        dokument.by_symbol.seek_last(p_przds, p_zkld);
    list.show(types, "Wg symbolu dokumentu");

    Screen screen{list, "Wybierz dokument",
                  marked ? "F2-Atrybuty,Ins-Oznacz/Anuluj,F8-Zeruj,Enter-Potwierdzenie,Esc-Rezygnacja"_t
                         : "F2-Atrybuty,Enter/Ctrl_W-Potwierdzenie wyboru,Esc-Rezygnacja"_t};
    screen.ends_on({key::enter, key::ctrl_w});
    screen.on({key::f2}, [] { show_attributes(dokument); });
    if (marked) {
        screen.on({key::ins}, [&] {
            if (const auto found = mark(); found != marked->end())
                marked->erase(found);
            else
                marked->push_back(dokument.dokument());
            list.move(1);
        });
        screen.on({key::f8}, [&] { marked->clear(); });
    }
    screen.details(show_details);
    return screen.run();
}

}

std::optional<std::string> daj_dokum(std::string_view current, Condition fits)
{
    return pick(current, fits, nullptr) == key::esc ? std::nullopt : std::optional{dokument.dokument()};
}

std::optional<Lines> mark_document_types(Lines marked, Condition fits)
{
    return pick({}, fits, &marked) == key::esc ? std::nullopt : std::optional{std::move(marked)};
}

DocumentTypes daj_t_dokum(const Condition& fits)
{
    DocumentTypes found;
    Range types = types_that(fits);
    while (types.next()) {
        found.symbols.push_back(dokument.dokument());
        found.lines.push_back(' ' + dokument.dokument() + "  \xB3  " +
                              fit(display(dokument.nazwa_dok()), static_cast<std::size_t>(dokument.nazwa_dok.width())) + ' ');
    }
    return found;
}

}
