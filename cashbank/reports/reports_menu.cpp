/*
 * Shows the reports menu of one register and runs the chosen item, again and again until the user
 * leaves. The contractor and the period live in one selection inside G_kasa(); two of the items
 * change it and the others work on it. Since the menu lines show the current selection, they are
 * rebuilt together with their actions after each item.
 */
#include "cashbank/reports/reports_menu.h"

#include "accounting/posting/posting_choice.h"
#include "cashbank/registers/registers.h"
#include "cashbank/reports/cash_report.h"
#include "cashbank/reports/document_runs.h"
#include "contractors/contractors.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "suite/ask.h"
#include "suite/period.h"

#include <algorithm>

namespace dorva {

namespace {

// One contractor, or all: then both texts are empty.
void Wyb_kontrahent(std::string& number, std::string& skrot, int column)
{
    // Menu answers count from one, in the order of the lines below.
    enum { all = 1, one };
    Menu whose;
    whose.lines = {"    Wszyscy    ", "    Wybrany    "};
    whose.title = "Kontrahent";
    whose.preselected = number.empty() ? all : one;
    whose.row = 5;
    whose.column = column;
    const int answer = whose.run();
    if (answer == all)
        number = skrot = "";
    // Leaving the menu without an answer keeps the earlier choice, as does the finished "all"
    // branch, which has already cleared both texts.
    if (answer != one)
        return;
    // The form edits copies, so that Esc leaves the previous contractor in place; number and name
    // are then replaced together.
    std::string chosen = number, typed = skrot;
    Form form{{12, 20, 15, 56}, "Wybierz kontrahenta", "F2/F3/F4-Kontrahenci,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    contractor_field(form, 14, 32, {}, typed, chosen);
    if (form.abandon(leave_form).run() == key::esc)
        return;
    number = chosen;
    skrot = typed;
}

void Wyb_dat(DocumentSelection& selection)
{
    // Copies again: the selection changes only when the form is accepted, and both ends change at
    // once.
    Date from = selection.from, to = selection.to;
    Form form{{12, 20, 15, 56}, "Podaj okres", "F2-Miesia`ce,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    // F2 fills a day from a picked month, through the member function passed in: for April the
    // first field gets the 1st and the second the 30th. A cancelled pick leaves the day alone.
    // of_month is copied into the handler because it runs after add() has returned.
    const auto add = [&](int column, std::string_view label, Date& day, Date (Date::*of_month)() const) {
        form.field(14, column, label, day).required().on(key::f2, [&day, of_month] {
            if (const auto month = pick_period({.calendar = true}))
                day = (Date{month->year, month->month, 1}.*of_month)();
        });
    };
    add(23, " od: ", from, &Date::month_begin);
    add(38, "  do: ", to, &Date::month_end);
    // Equal dates pass, so a period of one day is possible.
    form.accept([&] { return from <= to || refuse({"Data pocza`tkowa jest wie`ksza od kon`cowej !"_t}); });
    if (form.abandon(leave_form).run() == key::esc)
        return;
    selection.from = from;
    selection.to = to;
}

}

void G_kasa(table::Kasa& kasa, CashReports which)
{
    DocumentSelection selection{working_day(), working_day().month_end()};
    std::string skrot;
    const Window background{full_screen, "Raporty. "_t + words_for(kasa.typ()).name + ": " + kasa.skrot(), Window::Kind::screen};
    Menu list;
    list.title = "Wybierz";
    list.row = 3;
    list.column = 2;
    // Runs parallel to list.lines: the action at an index belongs to the line at the same index,
    // which is why both are filled in offer() alone.
    std::vector<std::function<void()>> actions;
    const auto describe = [&] {
        actions.clear();
        list.lines.clear();
        const auto offer = [&](const std::string& line, std::function<void()> action) {
            list.lines.push_back("  " + line + "  ");
            actions.push_back(std::move(action));
        };
        // The run is captured by value, as the parameter ends with this call, while the contractor
        // is read when the item is chosen and so is the latest one.
        const auto offer_run = [&](Text line, DocumentRun run) {
            offer(line, [&, run] { run_on_documents(run, kasa, selection.kontrahent); });
        };
        offer("Kontrahent: " + fit(selection.kontrahent.empty() ? "Wszyscy" : skrot, 10), [&] {
            // Places the submenu just right of this menu, which starts at column 2: with a longest
            // line of 40 characters it opens at column 42.
            const std::size_t widest = std::ranges::max(list.lines, {}, &std::string::size).size();
            Wyb_kontrahent(selection.kontrahent, skrot, 2 + static_cast<int>(widest));
        });
        // The dates are offered only here, because run_on_documents() takes a contractor but no
        // period.
        if (which == CashReports::of_period) {
            offer("Daty   od:  " + selection.from.text() + "  do:  " + selection.to.text(), [&] { Wyb_dat(selection); });
            offer("Obliczenia", [&] { show_period_summary(kasa, selection); });
            offer("Raport", [&] { print_cash_report(kasa, selection); });
        } else if (which == CashReports::deletion) {
            offer_run("Kasowanie"_t, DocumentRun::remove);
        } else {
            offer_run("Generator raporto`w"_t, DocumentRun::list);
            offer_run("Wydruki dokumento`w"_t, DocumentRun::print);
            if (keeps_full_accounting()) {
                offer_run("1. Wpl`aty  do FK"_t, DocumentRun::post_receipts);
                offer_run("2. Wypl`aty do FK"_t, DocumentRun::post_payouts);
            }
        }
    };
    list.pressed = [&](int key, int line) { // the menu stays on the screen while its item runs
        if (key != key::enter)
            return false;
        actions[static_cast<std::size_t>(line) - 1]();
        // Has to wait until the action has returned, since describe() clears the vector that holds
        // the running function.
        describe();
        return true;
    };
    describe();
    list.run();
}

}
