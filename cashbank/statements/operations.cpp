/*
 * Runs the screen that lists the operations of one imported statement and starts the work on them.
 * The list, the detail panel and the key handlers share one cursor, `operation`, so they act on
 * the row where the user stands. Marks are kept as record numbers in a Selection, which goes to
 * the matching functions and is emptied when F2 or Del reports success. The screen closes by
 * itself once tworz_doki returns true.
 */
#include "cashbank/statements/operations.h"

#include "cashbank/statements/booking.h"
#include "cashbank/statements/matching.h"
#include "cashbank/statements/statement_list.h"
#include "platform/console/keyboard.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

namespace {

// The message in toggle_mark spells this number out, so the two must change together.
constexpr std::size_t most_marks = 100;
constexpr Colour with_contractor = Colour::note, with_document = Colour::open;

std::string cell_text(std::string_view text, std::size_t width)
{
    return fit(shortened(trim(text), width), width);
}

// A document outranks a contractor: an operation that has both gets the document's colour.
Colour wyc_kolory(const table::WycBPo& operation)
{
    if (rr_kolory() != 1)
        return Colour::plain;
    return !operation.dok_bank.empty() ? with_document : !operation.kontrahent.empty() ? with_contractor : Colour::plain;
}

// Three lines of details.
void DaneTranB(Window& panel, const table::WycBPo& operation)
{
    show_labelled(panel, 1, 2, "Kontrahent: ", cell_text(operation.kontr_naz(), 63));
    show_labelled(panel, 2, 2, "Numer rachunku: ", first(operation.nr_rach(), 35));
    show_labelled(panel, 2, 54, "Data ksg.: ", operation.data_ksg().text());
    show_labelled(panel, 3, 2, "Kwota: ", operation.kwota.as_text());
    show_labelled(panel, 3, 26, "Opis: ", cell_text(operation.opis_oper(), 46));
}

// Shows all that the bank has told of an operation, until a key is pressed.
void PokSzczeg(const table::WycBPo& operation)
{
    constexpr std::size_t most_lines = 14, title_width = 64, name_width = 60;
    Lines title;
    for (const std::string& segment : split(operation.szczegoly(), "|"))
        if (!blank(segment))
            std::ranges::copy(wrap(trim(segment), title_width), std::back_inserter(title));
    // At least one line, so that an operation without details still has an empty row; lines beyond
    // the fourteenth are dropped.
    title.resize(std::clamp<std::size_t>(title.size(), 1, most_lines));

    // The window grows upwards. With n lines its top is 14 - n and the last line stands in its row
    // 6 + n, which is always screen row 20, just above the bottom at 21.
    Window window{{14 - static_cast<int>(title.size()), 1, 21, 78}, "Informacja o transakcji nr : " + trim(operation.lp())};
    show_labelled(window, 2, 2, "Kontrahent: ", first(operation.kontr_naz(), name_width));
    show_labelled(window, 3, 14, "", part(operation.kontr_naz(), name_width, name_width));
    show_labelled(window, 4, 2, "Numer rachunku: ", operation.nr_rach());
    show_labelled(window, 5, 2, "Data ksie`gowania.: "_t, operation.data_ksg().text());
    show_labelled(window, 5, 33, "Kwota: ", operation.kwota.as_text());
    show_labelled(window, 6, 2, "Opis: ", operation.opis_oper());
    int row = 7;
    // Leaves `row` as it is, so the first line of details stands beside this label, in column 13.
    show_labelled(window, row, 2, "Szczego`l`y: "_t, "");
    for (const std::string& line : title)
        show_labelled(window, row++, 13, "", line);
    // Has a name so that it lives until the key has been read.
    const Hints hints{"Nacis`nij dowolny klawisz..."_t};
    read_key();
}

bool is_marked(const Selection& selection, RecordNumber record)
{
    return std::ranges::find(selection.marked, record) != selection.marked.end();
}

// Erasing comes first and tells whether the row was marked. The limit therefore stops only new
// marks, and a full selection can still be reduced.
void toggle_mark(Selection& selection)
{
    if (std::erase(selection.marked, selection.current.number()) > 0)
        return;
    if (selection.marked.size() < most_marks)
        selection.marked.push_back(selection.current.number());
    else
        message("Mox`na zaznaczyc` tylko do 100 pozycji!"_t);
}

void mark_to_the_end(Selection& selection)
{
    // A cursor of its own, so that the walk does not move the list. It starts at the list's
    // current row, passes over rows already marked and stops at the limit: with 95 marks further
    // up, 5 are added. The number shown is the total, earlier marks included.
    table::WycBPo operation;
    Range rest = of_statement(operation.by_statement_and_line, selection.imported);
    for (bool more = rest.go(selection.current.number()); more && selection.marked.size() < most_marks; more = rest.next())
        if (!is_marked(selection, operation.number()))
            selection.marked.push_back(operation.number());
    message("Liczba Zaznaczonych pozycji: " + std::to_string(selection.marked.size()));
}

}

void WycOperacje(table::Kasa& kasa, table::WycBank& imported)
{
    table::WycBPo operation;
    table::Kontrahe contractor;
    Selection selection{imported, operation};
    Browse list{operation, 3, 15};
    list.column(" ", [&] { return mark_if(is_marked(selection, operation.number())); });
    list.column("Lp", operation.lp);
    list.column("Data ksg.", operation.data_ksg);
    list.column("Kwota", operation.kwota);
    list.column("Kontrahent", [&] { return cell_text(operation.kontr_naz(), 32); });
    list.column("Nr rachunku", operation.nr_rach);
    list.column("Opis operacji", operation.opis_oper);
    list.column("Przypisany", [&] {
        contractor.by_number.seek(operation.przeds, operation.kontrahent);
        return contractor.skrot();
    });
    list.colour([&] { return wyc_kolory(operation); });
    list.show(of_statement(operation.by_statement_and_line, imported), "Numer wycia`gu"_t);

    Screen screen{list, "Wycia`g nr: "_t + trim(imported.numer()) + " - lista transakcji",
                  "Plus-Zaznaczanie/odznaczanie,Alt+Minus-Odznaczanie wszystkich pozycji,Ctrl+K-Kolory,"
                  "F2-Kojarzenie z kontrahentem,Ctrl+F2-Automatyczne kojarzenie z kontrahentami,"
                  "Ctrl+Enter-Tworzenie dokumento`w bankowych,F4-Przegla`d operacji wycia`gu,"
                  "Del-Usuwanie skojarzen` z kontrahentem,Esc/Ctr+W-Wyjs`cie"_t};
    screen.on({key::ctrl_k}, [] {
        if (rr_kolory() == 1)
            show_legend({{with_contractor, "Kontrahent przypisany"},
                         {with_document, "Dokument przypisany"},
                         {Colour::plain, "Kontrahent nieprzypisany"}});
    });
    // Marks before it moves, or the mark would land on the next row. Repeated presses mark one row
    // after another.
    screen.on({key::plus}, [&] {
        toggle_mark(selection);
        list.move(1);
    });
    screen.on({key::alt_plus}, [&] { mark_to_the_end(selection); });
    screen.on({key::alt_minus}, [&] { selection.marked.clear(); });
    screen.on({key::f4}, [&] { PokSzczeg(operation); });
    screen.on({key::ctrl_f2}, [&] { koj_kontr(selection); });
    // When koj_kont1 returns false the marks stay, so the user need not set them again.
    screen.on({key::f2}, [&] {
        if (koj_kont1(selection))
            selection.marked.clear();
    });
    screen.on({key::del}, [&] {
        if (del_kojkon(selection))
            selection.marked.clear();
    });
    // Gets the whole statement and not the selection, so the marks have no say here.
    screen.on({key::ctrl_enter}, [&] {
        if (tworz_doki(kasa, imported))
            screen.leave();
    });
    screen.details([&](Window& panel) { DaneTranB(panel, operation); });
    screen.when_empty([] { message("Brak operacji dla wycia`gu!"_t); });
    screen.may_leave(leave_screen).run();
}

}
