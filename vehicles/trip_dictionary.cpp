/*
 * Keeps the list of recurring trips on the screen and copies the chosen one into a trip that is
 * being edited. Sl_jazdy opens the cursor that the list, the form and the single deletion share,
 * so these act on the row where the user stands. Printing and clearing the whole list use cursors
 * of their own and leave that row alone. Changes are written inside a transaction, after the
 * record has been locked or appended.
 */
#include "vehicles/trip_dictionary.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "tables/jazdy.h"
#include "tables/sl_jazdy.h"

namespace dorva {

namespace {

using table::SlJazdy;

constexpr Text title = "Sl`ownik jazd"_t;

void Edytuj_sl_jazdy(SlJazdy& entry, bool edycja) // the form of the cursor's entry, or of a new one
{
    // The form works on a detached copy, so the table record keeps its values until the accept
    // handler has its lock and calls take.
    auto edited = detached(entry);
    if (!edycja) {
        // A new entry starts with 1 km because the field below cannot be left at 0.
        edited.clear();
        edited.km = 1;
    }
    Form form{{14, 2, 19, 75}, edycja ? "Edycja" : "Nowa", confirm_hints};
    form.field(16, 4, "Km   : ", edited.km).picture("9999").leave([&] { return edited.km() > 0; });
    form.field(17, 4, "Trasa: ", edited.trasa);
    form.field(18, 4, "Cel  : ", edited.cel);
    form.abandon(leave_form);
    form.accept([&] {
        Transaction change;
        if (!(edycja ? change.lock(entry) : change.append(entry)))
            return false;
        entry.take(edited);
        return change.commit();
    });
    form.run();
}

void remove(SlJazdy& entry)
{
    const Reservation reserved{entry};
    if (reserved && confirm(false, "Czy skasowac` wskazana` pozycje` ?"_t))
        erase_record(entry);
}

// Entries that are in use stay, and after Esc those not yet reached.
void remove_all()
{
    if (!confirm(false, "Czy skasowac` wszystkie pozycje ?"_t))
        return;
    SlJazdy entry;
    const Reservation reserved{entry};
    if (!reserved)
        return;
    const Notice notice{"usuwanie wszystkich pozycji ..."};
    const Hints hints{"Esc-Przerwanie"};
    Progress progress;
    Transaction change;
    Range entries = entry.by_route.range();
    // The count advances for skipped entries too: of 3 entries with the second in use, it goes 1,
    // 2, 3 while two are erased. An interruption ends the loop but not the transaction, so the
    // commit still confirms what was erased before it.
    for (std::size_t done = 0, total = entries.count(); entries.next() && !progress.interrupted(); progress.show(++done, total))
        if (change.lock(entry, Refused::silent))
            change.erase(entry);
    (void)change.commit();
}

void print_entries()
{
    SlJazdy entry;
    Report report{".slj", {title}};
    report.order("Trasa", [&] { return entry.by_route.range(); });
    report.column("Km", entry.km);
    report.column("Trasa", entry.trasa);
    report.column("Cel", entry.cel);
    report.caption([&] { return "Trasa: " + entry.trasa(); });
    report.print();
}

}

bool Sl_jazdy(table::Jazdy& edited)
{
    SlJazdy entry;
    if (!open_tables({&entry}))
        return false;
    Browse list{entry};
    list.column("Km", entry.km);
    list.column("Trasa", entry.trasa);
    list.column("Cel", entry.cel);
    list.show(entry.by_route.range(), "Wg trasy");
    list.go_to_column(1);

    constexpr Text add_question = "Czy dodac` nowa` pozycje` ?"_t;
    Screen screen{list, title, "Enter-Wybo`r,F4-Edycja,Ins-Dodaj,F6-Wydruk,Del/F8-Kasuj,Esc/Ctrl_W-Rezygnacja"_t};
    screen.when_empty([&] {
        // Abandoning the form leaves the table empty, so the question comes back until an entry
        // exists or the user declines.
        while (entry.count() == 0 && confirm(true, add_question, {"Sl`ownik jest pusty !"_t}))
            Edytuj_sl_jazdy(entry, false);
    });
    screen.on({key::ins}, [&] {
        if (ask(add_question))
            Edytuj_sl_jazdy(entry, false);
    });
    screen.on({key::f4}, [&] {
        // The reservation is declared in the condition so that it lasts until the form has closed.
        if (const Reservation reserved{entry}; reserved && ask("Czy dokonac` edycji pozycji ?"_t))
            Edytuj_sl_jazdy(entry, true);
    });
    screen.on({key::del}, [&] { remove(entry); });
    screen.on({key::f8}, remove_all);
    screen.on({key::f6}, print_entries);
    screen.ends_on({key::enter});
    if (screen.run() != key::enter)
        return false;
    edited.take(entry);
    return true;
}

}
