/*
 * Keeps the kilometre rates of a vehicle class, looks up the one in force on a day, and lets the
 * user browse, add, edit, delete and print them. All of this rests on the index by class and date,
 * which puts the rates of a class in order of time. The browse, the edit form and the removal
 * share one cursor, so an edit or a removal acts on the row the cursor stands on.
 */
#include "vehicles/rates.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "tables/stawka.h"

namespace dorva {

namespace {

using table::Stawka;

// Classes 1 to 3 pick a name by position, so 2 gives names[1]. Any other number, 0 included, takes
// the last wording instead of reading outside the array.
std::string title_of(int pojemnosc)
{
    constexpr Text names[]{"do 900 cm3"_t, "powyx`ej 900 cm3"_t, "motocykle"_t};
    return "Pojemnos`c` "_t + (pojemnosc >= 1 && pojemnosc <= 3 ? names[pojemnosc - 1] : "motorowery"_t);
}

void edit_rate(Stawka& rate, int pojemnosc, bool is_new)
{
    Date day = is_new ? Date::today() : rate.data();
    double amount = is_new ? 1 : rate.stawka();
    // Searches with a cursor of its own, so that `rate` stays on the edited row. An edited rate
    // may keep its day, hence the comparison of record numbers.
    const auto is_day_taken = [&] {
        Stawka other;
        return other.by_class_and_date.seek(pojemnosc, day) && (is_new || other.number() != rate.number());
    };
    // The table is locked before the day is checked, so no other station can add the same day
    // between the check and the write. A false at any step leaves without a commit.
    const auto store = [&] {
        Transaction change;
        if (!change.lock_all(rate) || is_day_taken() || !(is_new ? change.append(rate) : change.lock(rate)))
            return false;
        rate.pojemnosc = pojemnosc;
        rate.data = day;
        rate.stawka = amount;
        return change.commit();
    };
    Form form{{14, 19, 18, 63}, is_new ? "Nowa stawka" : "Edycja stawki", confirm_hints};
    form.field(16, 23, "Podaj date` zmiany stawki: "_t, day);
    form.field(17, 23, "Podaj stawke` za 1 km: "_t, amount).picture(mileage_rate_picture);
    form.accept([&] {
        if (day.empty())
            return refuse({"Data zmiany stawki nie mox`e byc` pusta !"_t});
        if (amount <= 0)
            return refuse({"Stawka musi byc` wie`ksza od zera !"_t});
        // The day is looked up again after a failed store to tell a duplicate from a refused lock.
        // Only a duplicate gets this message.
        return store() || (is_day_taken() && refuse({"Istnieje jux` stawka o podanej dacie !"_t}));
    });
    form.abandon(leave_form);
    form.run();
}

void remove(Stawka& rate)
{
    const Reservation reserved{rate};
    if (reserved && confirm(false, "Czy chcesz usunac` wybrana` stawke` ?"_t))
        erase_record(rate);
}

void Druk_stawki(int pojemnosc) // prints the rates of a class
{
    print_out({}, [&](PrintJob& job) {
        const TableFrame columns{{10, 11}};
        job.numbered = true;
        job.title = {title_of(pojemnosc) + "       Str.: ", columns.top(),
                     columns.row({fit_centre("Data", 10), fit_centre("Stawka", 11)}), columns.rule()};
        job.footer = {columns.bottom(), closing_line()};
        Stawka rate;
        for (Range rates = rate.by_class_and_date.range(pojemnosc); rates.next();)
            job.line(columns.row({rate.data().text(), transform(rate.stawka(), mileage_rate_picture)}));
    });
}

}

std::optional<double> bierz_staw(int pojemnosc, Date day)
{
    Stawka rate;
    // The range runs from the first rate of the class up to the day itself, so its last row is the
    // newest rate not later than that day. With rates from 1 January and 1 July, 30 June gets the
    // January one and 1 July already the new one.
    if (rate.by_class_and_date.range_between({pojemnosc}, {pojemnosc, day}).last())
        return rate.stawka();
    message("Brak stawki kilometrowej dla wybranego pojazdu !");
    return {};
}

void Stawki(int pojemnosc)
{
    Stawka rate;
    if (!open_tables({&rate}))
        return;
    const Range rates = rate.by_class_and_date.range(pojemnosc);
    Browse list{rate};
    list.column("Data", rate.data);
    list.column("Stawka za 1 km", rate.stawka).picture(mileage_rate_picture);
    list.show(rates, "Wg daty RRRRMMDD");

    constexpr Text add_question = "Czy chcesz dodac` nowa` stawke` ?"_t;
    Screen screen{list, title_of(pojemnosc), "F4/Enter-Edycja,Ins-Dodaj,Del-Usun`,F6-Wydruk,Esc/Ctrl_W-Wyjs`cie"_t};
    screen.when_empty([&] {
        // Repeats until a rate exists or the user declines, since the form can be left without
        // storing anything.
        while (rates.empty() && confirm(true, add_question, {"Brak wprowadzonych stawek kilometrowych !"}))
            edit_rate(rate, pojemnosc, true);
    });
    screen.on({key::ins}, [&] {
        if (confirm(true, add_question))
            edit_rate(rate, pojemnosc, true);
    });
    screen.on({key::f4, key::enter}, [&] {
        if (const Reservation reserved{rate}; reserved && ask("Czy dokonac` edycji pozycji ?"_t))
            edit_rate(rate, pojemnosc, false);
    });
    screen.on({key::del}, [&] { remove(rate); });
    screen.on({key::f6}, [&] { Druk_stawki(pojemnosc); });
    screen.may_leave(leave_screen);
    screen.run();
}

}
