// Shows every kind of window to the eye, and serves the tests that drive a real terminal.
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/console/terminal.h"
#include "platform/console/text_editor.h"
#include "platform/files/process.h"
#include "platform/text/number.h"

#include <chrono>
#include <iostream>
#include <thread>

using namespace dorva;

namespace {

// Puts the kinds of field a form offers into one window. The form works directly on the members of
// v, through references, so v has to be declared before it and outlive it; what was entered is
// dropped on return.
void document()
{
    struct {
        // Texts carry their padding with them. The payment has to equal one of the options given
        // to choice() below, blanks included, and the number is 50 characters long although its
        // picture shows 15.
        std::string symbol = "FV ", number = fit("FV/1204/2024", 50), contractor = "KOWALSKI  ", currency = "PLN",
                    payment = "przelew   ";
        std::string notes = std::string(60, ' ');
        Date date = Date::today(), due = Date::today() + 14;
        Money value = round2(12345.67), tax = round2(2308.54), foreign;
        bool split = true;
    } v;
    Window behind{full_screen, "Rozrachunek", Window::Kind::screen};
    Form form{{4, 3, 20, 75}, "Nowy", "F2/F3/F4-Sl`owniki,F8-Formy pl`at.,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(6, 5, "Dokument: ", v.symbol).picture("XXX");
    // The condition of leave() holds the user in the field until the number is not blank.
    form.field(6, 20, "Numer dokumentu: ", v.number).picture("@S15").leave([&] { return !blank(v.number); });
    form.field(6, 54, "Data: ", v.date);
    form.field(8, 5, "Kontrahent: ", v.contractor).on(key::f2, [&] {
        const Lines known{"KOWALSKI  ", "NOWAK     ", "ZIELIN`SKI "_t};
        // A menu answers with a line counted from 1, or 0 when it is left without a choice; then
        // the contractor stays as it was.
        if (const int line = menu(known, "Kontrahenci"))
            v.contractor = known[static_cast<std::size_t>(line - 1)];
    });
    // The text is made by a function, not stored, so it follows a contractor picked with F2.
    form.shown(8, 30, [&] { return "Nazwa: " + trim(v.contractor) + " Sp. z o.o."; });
    form.field(10, 5, "Wartos`c` w zl`: "_t, v.value).picture("9 999 999 999.99");
    form.field(10, 40, "Podatek VAT: ", v.tax).picture("9 999 999 999.99");
    form.field(12, 5, "Waluta: ", v.currency).picture("!!!");
    form.field(12, 25, "Podzielona pl`atnos`c`: "_t, v.split);
    // Closed at first, because the currency starts as PLN; it opens once another currency has been
    // entered.
    form.field(14, 5, "Wartos`c` w dewizach: "_t, v.foreign).picture("9 999 999 999.99").editable([&] {
        return v.currency != "PLN";
    });
    form.field(16, 5, "Data pl`atnos`ci: "_t, v.due);
    form.choice(16, 38, "Forma: ", v.payment, {"przelew   ", "goto`wka   "_t, "karta     "});
    form.field(18, 5, "Uwagi: ", v.notes);
    form.accept([] { return confirm(true, "Czy zapisac` dane ?"_t); });
    form.run();
}

void markings()
{
    Marks list;
    // The three lists run in parallel: entry i of codes, labels and descriptions belongs to one
    // marking, so they must grow together. For i = 1 the code is "01" and the label starts with
    // "GTU_01".
    for (int i = 1; i <= 13; ++i) {
        list.codes.push_back(str_zero(i, 2));
        list.labels.push_back(fit("GTU_" + str_zero(i, 2) + ": dostawa towaro`w grupy "_t + str(i), 60));
        list.descriptions.push_back({"Opis grupy " + str(i), "Dostawa napojo`w, paliw i wyrobo`w tytoniowych."_t});
    }
    // Chosen codes are kept in one text, each followed by a bar, so 01 and 06 are marked at the
    // start.
    std::string marks = "01|06|";
    int period = 1;
    Form form{{2, 3, 12, 77}, "Oznaczenia JPK", "F2-Lista,Ctrl_W/Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t};
    form.label(4, 5, "Oznaczenia grup towarowo-usl`ugowych dostawy:"_t);
    form.marks(5, 5, "", marks, list);
    form.choice(7, 5, "Okres rozliczeniowy: ", period, {" Miesie`czny  "_t, " Kwartalny   "});
    form.run();
}

void colours()
{
    show_legend({{Colour::plain, "zwykl`y zapis"_t},
                 {Colour::bold, "wartos`c`"_t},
                 {Colour::field, "pole"},
                 {Colour::alert, "po terminie"},
                 {Colour::open, "otwarty"},
                 {Colour::note, "korekta"},
                 {Colour::negative, "ujemny"},
                 {Colour::cursor, "kursor"}});
}

// Shows two progress displays, one within the other. Three rounds of 200 steps with a pause of 10
// ms take at least six seconds, long enough to watch them and to try interrupting.
void long_work()
{
    Progress enterprises{"Przedsie`biorstwa"_t};
    for (std::size_t i = 0; i < 3; ++i) {
        // The count passed is of finished items: 0 of 3 while the first is being worked on.
        enterprises.show(i, 3, "Firma " + std::to_string(i + 1));
        // Made anew in each round, so the inner display is gone before the outer one moves on.
        Progress records{"Indeksowanie"};
        for (std::size_t n = 0; n < 200; ++n) {
            records.show(n, 200, "ROZRACH");
            // The return leaves both loops, so an interruption ends the whole work and not just
            // the current enterprise.
            if (records.interrupted())
                return message("Przerwano.");
            std::this_thread::sleep_for(std::chrono::milliseconds{10});
        }
    }
}

void text()
{
    // Holds an empty line and a paragraph too long for one row, so that both the editor and the
    // viewer have to wrap it.
    std::string description =
        "Pierwsza linia opisu.\n\nDl`ugi akapit, kto`ry nie mies`ci sie` w jednym wierszu i dlatego przechodzi do "
        "naste`pnego, l`amany mie`dzy wyrazami.\n"_t;
    // The text is edited in place and shown again only when the editor reports that it was saved.
    if (edit_text(description, "Opis dokumentu"))
        view_text(description, "Zapisany opis");
}

void questions()
{
    message({"Wypel`niono zaro`wno wartos`c` w zl`oto`wkach jak i w walucie."_t, "Nalex`y jedna` z kwot wyzerowac` !"_t});
    // The second question, with three answers, comes only after a yes to the first.
    if (confirm(true, "Na pewno chcesz zmienic` ten parametr ?"_t,
                {"Zmiana parametru dotycza`cego zdarzen`"_t, "gospodarczych jest nieodwracalna !"}))
        choose("Czy usuna`c` stary zapis ?"_t, {"Tak", "Nie", "Powro`t do edycji"_t}, 1, {"Zmieniono kontrahenta."});
}

// What this terminal sends for a key.
void keys()
{
    Window window{{3, 5, 20, 74}, "Klawisze"};
    window.print(5, 8, "Naciskaj klawisze; Esc kon`czy."_t);
    int row = 7, column = 8, key = key::none;
    while ((key = read_key()) != key::esc) {
        // Padding to six characters wipes the code written there before, once the grid has started
        // again from the top.
        window.print(row, column, fit(str(key), 6), Colour::bold);
        // Codes stand in columns 8, 14 and so on to 62, ten in a row, on rows 7 to 18. After 120
        // keys the next one goes over the first.
        column = column < 62 ? column + 6 : 8;
        row = column > 8 ? row : row < 18 ? row + 1 : 7;
    }
}

}

int main()
try {
    Terminal terminal;
    Window window{full_screen, "Galeria okien", Window::Kind::screen};
    // The menu is built from this list in the same order, so line n of the menu is entry n - 1
    // here. A new show needs only an entry.
    const std::vector<std::pair<std::string, void (*)()>> shows{
        {"Dokument", document}, {"Oznaczenia", markings}, {"Kolory", colours}, {"Pytania", questions},
        {"Opis", text},         {"Praca", long_work},     {"Klawisze", keys}};
    Menu list;
    for (const auto& show : shows)
        list.lines.push_back(show.first);
    list.title = "Co pokazac` ?"_t;
    // The menu returns 0 when it is left, which ends the program; otherwise the line just shown is
    // preselected for the next turn.
    while (const int line = list.run()) {
        list.preselected = line;
        shows[static_cast<std::size_t>(line - 1)].second();
    }
    return 0;
} catch (const ProgramEnd& end) {
    // The handler belongs to the whole function, so the window and the terminal have already been
    // destroyed here and the text goes to the ordinary error output.
    std::cerr << to_utf8(end.text) << "\n";
    return end.code;
}
