/*
 * Shows the descriptions of economic events in one list that serves both as the register and as
 * the list to pick from. The public functions open the table and place its cursor, fun_opis runs
 * the screen, and the picking ones then read the code and text under that same cursor. New and
 * changed texts pass through edyc_opis, which checks for duplicates while the user types and again
 * under the table lock. Which year is shown and which code a new description gets is settled by
 * the functions for yearly descriptions.
 */
#include "records/descriptions.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "records/description_deletion.h"
#include "records/description_years.h"
#include "suite/ask.h"
#include "tables/opis.h"

namespace dorva {

namespace {

// Adds a description, or changes the text of the current one.
void edyc_opis(table::Opis& description, bool is_new)
{
    // Tested before the form opens, to spare the user typing in vain; add asks for the code again
    // under the lock, as another station may have taken the last one.
    if (is_new && !free_code(description))
        return message("Liczba wszystkich zdarzen` osia`gne`l`a 9999"_t);

    std::string text = is_new ? "" : display(description.opis_zdarz());
    // At the full width of the field, a search for what begins with the text finds equal texts,
    // not longer ones with the same start.
    text.resize(static_cast<std::size_t>(description.opis_zdarz.width()), ' ');
    const std::string before = is_new ? "" : text;
    // The search moves a copy, so the edited record stays under the cursor. An unchanged text
    // passes at once, or it would be found as its own duplicate.
    const auto is_free = [&] {
        table::Opis other{description};
        return text == before || !descriptions_of_working_year(other).beginning_with(text).first();
    };
    const auto ok_opis = [&] {
        if (is_free())
            return !blank(text);
        message("Opis zdarzenia zostal` jux` wprowadzony !"_t);
        return false;
    };
    // Year and code are worked out before the append, so the new, still empty record has no part
    // in the search for the highest code.
    const auto add = [&](Transaction& change) {
        const std::string year = zgqendata(description);
        const auto code = free_code(description);
        if (!code || !change.append(description))
            return false;
        description.opis = *code;
        description.rok = year;
        return true;
    };
    // The lock on the whole table comes first: the text found free and the code found unused must
    // remain so until the commit.
    const auto store = [&] {
        Transaction change;
        if (!change.lock_all(description) || !is_free() || !(is_new ? add(change) : change.lock(description)))
            return false;
        description.opis_zdarz = text;
        return change.commit();
    };

    Form form{{15, 22, 18, 57}, is_new ? "Nowy" : "Edycja", confirm_hints};
    form.field(17, 25, "", text).leave(ok_opis);
    form.accept([&] {
        if (store())
            return true;
        ok_opis(); // another station may have stored the same text meanwhile
        return false;
    });
    form.abandon(leave_form);
    form.run();
}

void print(const table::Opis& description)
{
    // The report moves this copy and its columns read from it, while the list on the screen keeps
    // its place.
    table::Opis printed{description};
    Report report{".ops", {"Wykaz opiso`w zdarzen` gospodarczych"_t}};
    report.order("Opis zdarzenia", [&] { return descriptions_of_working_year(printed); });
    report.column("Opis zdarzenia", [&] { return display(printed.opis_zdarz()); });
    report.caption([&] { return "Opis: " + display(printed.opis_zdarz()); });
    report.print();
}

// The register, or the list to pick from; it begins with the description under the cursor, and leaves the cursor on the last one.
void fun_opis(table::Opis& description, bool picks, Area area = full_screen)
{
    const bool yearly = opzgrocz(description);
    Browse list{description};
    list.column("Opis zdarzenia gospodarczego", [&] { return display(description.opis_zdarz()); });
    // The range is built anew each time, since copying can change the year shown. With yearly
    // descriptions since 2010, a list for 2008 shows those of no year until some are copied into
    // 2008.
    const auto show = [&] { list.show(descriptions_of_working_year(description), "Wg opisu zdarzenia"); };
    show();

    const auto has_earlier = [&] { return yearly && sa_zdarzenia(description); };
    const auto copy_earlier = [&] {
        opisyzroku(description);
        show(); // the first ones of a year may be among them
    };
    const auto add = [&] {
        constexpr Text is_empty = "Lista opiso`w zdarzen` gospodarczych jest pusta !"_t,
                       question = "Czy zdefiniowac` nowy opis ?"_t;
        // The values are the places of the answers in the list below, counted from 1. With the
        // third answer nothing happens.
        enum { begin_anew = 1, copy };
        if (list.empty() && has_earlier()) {
            const int chosen = choose("Wybierz sposo`b dzial`ania"_t, {"Dodaj nowe", "Przepisz", "Rezygnacja"}, copy,
                                      {is_empty, "Mox`na dodac` nowe zdarzenie lub przepisac`"_t, "zdarzenia z poprzednich lat"});
            if (chosen == begin_anew)
                edyc_opis(description, true);
            else if (chosen == copy)
                copy_earlier();
        } else if (ask_to_add(list.empty(), question, is_empty)) {
            edyc_opis(description, true);
        }
    };

    Screen screen{list, "Opisy zdarzen` gospodarczych"_t,
                  picks ? "F4-Edycja,F6-Wydruk,Ins-Dodanie,Enter/Ctrl+W-Zatwierdzenie,Esc-Wyjs`cie"_t
                        : "F4/Enter-Edycja,F6-Wydruk,Ins-Dodanie,Del/F8-Usunie`cie"_t +
                              (yearly ? ",Ctrl+Ins-Przepisanie zdarzen` z poprzednich lat"_t : ""_t) + ",Esc/Ctrl+W-Wyjs`cie"_t,
                  area};
    // These actions work on the record under the cursor, so they are available only while the list
    // has one.
    const auto on_description = [&](std::initializer_list<int> keys, Screen::Action action) {
        screen.on(keys, std::move(action), [&] { return !list.empty(); });
    };
    if (picks) {
        screen.ends_on({key::enter});
    } else {
        // Deleting, copying from earlier years and the question on leaving belong to the register
        // alone, not to picking.
        screen.may_leave(leave_screen);
        on_description({key::del}, [&] {
            if (confirm(false, "Czy usuna`c` opis ?"_t))
                Del_opis(description);
        });
        on_description({key::f8}, [&] {
            if (confirm(false, "Czy usuna`c` wszystkie niewykorzystane opisy ?"_t))
                del_all_opis(description);
        });
        screen.on(
            {key::ctrl_ins},
            [&] {
                if (ask("Przepisac` zdarzenia gospodarcze z poprzednich lat ?"_t))
                    copy_earlier();
            },
            has_earlier);
    }
    on_description({key::enter, key::f4}, [&] {
        // Held until the block ends, so the record stays reserved while the question and the form
        // are open.
        const Reservation reserved{description};
        if (reserved && ask("Czy zmienic` opis ?"_t))
            edyc_opis(description, false);
    });
    on_description({key::f6}, [&] { print(description); });
    // The same function answers an empty list, where it offers copying if there are earlier
    // descriptions.
    screen.on({key::ins}, add).when_empty(add);
    screen.run();
}

EventDescription pick(table::Opis& description, const DescriptionWindow& window)
{
    // In a yearly table the cursor stays where the caller's search left it unless the first one is
    // wanted. Otherwise a search that ran past the end falls back to the last description.
    if (opzgrocz(description)) {
        if (window.from_first)
            descriptions_of_working_year(description).first();
    } else if (!description.at_record()) {
        description.by_text.seek_last();
    }
    fun_opis(description, true, window.area);
    return {description.opis(), display(description.opis_zdarz())};
}

}

void edit_opis()
{
    table::Opis description;
    if (open_tables({&description}))
        fun_opis(description, false);
}

EventDescription jaki_opis(std::string_view code, const DescriptionWindow& window)
{
    table::Opis description;
    // The caller gets its own code back, without a text, when the table cannot be opened.
    if (!open_tables({&description}))
        return {std::string{code}, {}};
    description.by_code.seek_from(code);
    return pick(description, window);
}

EventDescription find_opis(std::string_view text, const DescriptionWindow& window)
{
    table::Opis description;
    if (!open_tables({&description}))
        return {};
    // The yearly order has the year before the text, so the search needs both parts.
    if (opzgrocz(description))
        description.by_year_and_text.seek_from(zgqendata(description), text);
    else
        description.by_text.seek_from(text);
    return pick(description, window);
}

}
