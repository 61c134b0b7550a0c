/*
 * Lists the document types of the current establishment in symbol order and lets the user choose.
 * The functions that choose on screen hand over to pick(); they differ in the filter, in what Esc
 * means and in whether types can be marked. One record serves the range, the browse list and the
 * key handlers, so whatever reads it sees the type under the cursor. The list for a menu is built
 * from the same range without a screen.
 */
#include "documents/picker.h"

#include "documents/attributes.h"
#include "documents/print_formats.h"
#include "documents/types.h"
#include "documents/vat_registers.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "suite/parameters.h"

#include <algorithm>

namespace dorva {

namespace {

// The code's position in "01234" is the index of its name: "2" gives 2, "Korekta". A code that is
// not there, such as "5", gives npos, which std::min cuts to 5, "Ratalny".
Text settlement_meaning_of(const table::Dokument& type)
{
    constexpr Text names[]{"Nie ma"_t, "Zwykl`y"_t, "Korekta"_t, "Zapl`ata"_t, "Przedpl`ata"_t, "Ratalny"_t};
    return type.rozrach.empty() ? names[0] : names[std::min<std::size_t>(std::string_view{"01234"}.find(type.rozrach()), 5)];
}

Text direction_of(const table::Dokument& type)
{
    return type.oper_kier() == "i" ? "Brak"_t : type.oper_kier() == "s" ? "Sprzedax`"_t : "Zakup"_t;
}

// The filter holds references to `type` and `fits`, so both must outlive the range. It judges the
// record the range stands on. Without a test the range stays unfiltered, as calling an empty
// function would throw.
Range types_that(table::Dokument& type, const DocumentTypeTest& fits)
{
    const Range all = type.by_symbol.range(p_przds, p_zkld);
    return fits ? all.where([&] { return fits(type); }) : all;
}

void show_details(Window& panel, const table::Dokument& type)
{
    int row = panel.area().top + 1;
    const auto line = [&](Text label, const std::string& value) {
        panel.labelled(row, 3, label, value);
        ++row;
    };
    line("Nazwa formatu dokumentu: "_t, format_name(type.rodz_fa()));
    panel.labelled(row, 50, "Ostatni nr: ", str(type.nr_dow_os(), 6));
    line("Szablon nr dok.   : "_t, fit(type.szablon(), 26));
    line("Typ ewidencji VAT : "_t, Rodz_ewid(type.rodz_ewid()));
    line("Nazwa rejestru VAT: "_t, display(type.opis_ewid()));
}

enum class OnEsc { confirm, give_up };

// The symbol that the cursor was on at the end. Several types can be marked when `marked` is there.
std::optional<std::string> pick(std::string_view current, const DocumentTypeTest& fits, OnEsc on_esc, Lines* marked = nullptr)
{
    table::Dokument type;
    if (!open_tables({&type}))
        return {};
    Range types = types_that(type, fits);
    bool found = types.first(); // the current one, or where it would stand
    while (found && type.dokument() < current)
        found = types.next();
    // When each symbol sorts before `current`, the loop runs off the end and the cursor goes to
    // the last type. If last() fails too, the range is empty: no types, or none that fits.
    if (!found && !types.last()) {
        message("Baza dokumento`w jest pusta !"_t);
        return {};
    }
    // Call it with `marked` set, for the pointer is not tested here.
    const auto mark = [&] { return std::ranges::find(*marked, type.dokument()); };

    Browse list{type, 3, 14};
    if (marked)
        list.column("", [&] { return mark() == marked->end() ? " " : mark_sign(); });
    list.column("Symbol;dokumentu", type.dokument);
    list.column("Nazwa;dokumentu", [&] { return display(type.nazwa_dok()); });
    list.column("Znaczenie;w rozrachunkach", [&] { return settlement_meaning_of(type); });
    list.column("Kierunek;operacji", [&] { return direction_of(type); });
    list.show(types, "Wg symbolu dokumentu");

    Screen screen{list, "Wybierz dokument",
                  marked                     ? "F2-Atrybuty,Ins-Oznacz/Anuluj,F8-Zeruj,Enter-Potwierdzenie,Esc-Rezygnacja"_t
                  : on_esc == OnEsc::give_up ? "F2-Atrybuty,Enter/Ctrl_W-Potwierdzenie wyboru,Esc-Rezygnacja"_t
                                             : "F2-Atrybuty,Enter/Ctrl_W/Esc-Potwierdzenie wyboru"_t};
    screen.ends_on({key::enter, key::ctrl_w});
    screen.on({key::f2}, [&] { show_attributes(type); });
    if (marked) {
        // Ins on a marked type takes the mark away. New marks go to the end, which keeps the
        // marking order.
        screen.on({key::ins}, [&] {
            if (const auto before = mark(); before != marked->end())
                marked->erase(before);
            else
                marked->push_back(type.dokument());
            list.move(1);
        });
        screen.on({key::f8}, [&] { marked->clear(); });
    }
    screen.details([&](Window& panel) { show_details(panel, type); });
    return screen.run() == key::esc && on_esc == OnEsc::give_up ? std::nullopt : std::optional{type.dokument()};
}

}

std::optional<std::string> daj_dokum(std::string_view current, DocumentTypeTest fits)
{
    return pick(current, fits, OnEsc::confirm);
}

std::optional<std::string> offer_document_types(std::string_view current)
{
    return pick(current, {}, OnEsc::give_up);
}

// `marked` is this function's own copy, so Esc leaves the caller's list as it was. The symbol from
// pick() serves as a mere yes: confirming with no marks returns an empty list, not nothing.
std::optional<Lines> mark_document_types(Lines marked, DocumentTypeTest fits)
{
    return pick({}, fits, OnEsc::give_up, &marked) ? std::optional{std::move(marked)} : std::nullopt;
}

// Both lists grow together: lines[i] belongs to symbols[i].
DocumentTypes daj_t_dokum(const DocumentTypeTest& fits)
{
    DocumentTypes found;
    table::Dokument type;
    Range types = types_that(type, fits);
    while (types.next()) {
        found.symbols.push_back(type.dokument());
        found.lines.push_back(' ' + type.dokument() + "  \xB3  " +
                              fit(display(type.nazwa_dok()), static_cast<std::size_t>(type.nazwa_dok.width())) + ' ');
    }
    return found;
}

bool has_document_types()
{
    return table::Dokument{}.by_symbol.seek(p_przds, p_zkld) ||
           refuse({"Baza dokumento`w dla wybranego przeds. i zakl`adu jest pusta."_t,
                   "Nalex`y ja` uzupel`nic` w module ZIZIVAZE (opcja \"Dokumenty\") !"_t});
}

}
