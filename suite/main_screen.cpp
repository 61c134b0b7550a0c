/*
 * Keeps the main screen up and runs the program's menu on it until `leave` ends the program.
 * main_screen owns the window and repeats the top menu; run_menu calls itself for submenus and
 * redraws the heading after each chosen line. formatka() reaches the window through `shown`, which
 * the constructor sets and the destructor clears, so without a main screen it does nothing.
 */
#include "suite/main_screen.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/console/window.h"
#include "suite/operator.h"
#include "suite/period.h"
#include "suite/program.h"

#include <stdexcept>

namespace dorva {

namespace {

class MainWindow;
MainWindow* shown = nullptr;

class MainWindow {
public:
    explicit MainWindow(std::string_view title) : window_{full_screen, title, Window::Kind::screen} { shown = this; }
    ~MainWindow() { shown = nullptr; }
    // A copy would clear `shown` when destroyed, though the first window still stands.
    MainWindow(const MainWindow&) = delete;
    MainWindow& operator=(const MainWindow&) = delete;

    void draw()
    {
        window_.clear(2, 5);
        show(2, "Przedsie`biorstwo"_t, trim(p_przds()) + "  " + p_nazwa_p());
        show(3, "Zakl`ad"_t, p_zkld() + "  " + p_nazwa_z());
        const Date day = working_day(), today = Date::today();
        // show() returns what print() gives for the end of the text, so the operator moves right
        // when today's date is added.
        const int behind = show(4, "Data"_t, day.text() + (day == today ? "" : " (dzisiaj " + today.text() + ")"));
        window_.labelled(4, behind + 4, "Operator  "_t, operator_name());
        if (p_nazwa_p().starts_with(unnamed_enterprise))
            window_.print(5, 2,
                          "Najpierw wpisz dane firmy: "_t + (qenconfig() == program::supervisor ? "" : "ZIZIVAZE, ") +
                              "Zbiory danych, Przedsie`biorstwo, F4"_t,
                          Colour::open);
    }

private:
    int show(int row, std::string_view label, const std::string& value)
    {
        window_.print(row, 2, label);
        return window_.print(row, 21, value, Colour::bold);
    }

    Window window_;
};

void run_menu(const ProgramMenu& lines, std::string_view title, std::string_view hints)
{
    Menu menu;
    menu.title = title;
    menu.hints = hints;
    menu.row = 7;
    for (const MenuLine& line : lines)
        menu.lines.emplace_back(line.text);
    // Menu lines count from 1, and 0 ends the loop: choice 1 is lines[0].
    while (const int chosen = menu.run()) {
        const MenuLine& line = lines[static_cast<std::size_t>(chosen - 1)];
        // Caught around each line, so an error inside a submenu is reported there and that submenu
        // goes on.
        try {
            line.action ? line.action() : run_menu(line.lines, line.text, "Enter-Wybo`r,Esc-Powro`t"_t);
        } catch (const std::range_error& failure) { // of round2(); a change that was open has been undone on the way
            message({failure.what(), "Operacja zostal`a przerwana."_t});
        }
        menu.preselected = chosen;
        formatka(); // midnight may have passed
    }
}

}

void formatka()
{
    if (shown)
        shown->draw();
}

void main_screen(std::string_view title, const ProgramMenu& menu, const std::function<void()>& leave)
{
    MainWindow window{title};
    formatka();
    // Only `leave` can end this loop, by ending the program or throwing; when it returns, the top
    // menu comes up again.
    while (true) {
        run_menu(menu, {}, "Enter-Wybo`r,Esc-Zmiana programu lub koniec"_t);
        leave();
    }
}

}
