/*
 * Runs the list of a vehicle's costs or trips for one month, with its keys, details panel and
 * printout. Eksploat opens the tables, has the vehicle and the month chosen, and passes them to
 * keep_costs or keep_trips. These own the cursor and describe their differences as an ItemKind of
 * callbacks, while keep_items builds the common screen from it. Those callbacks hold references to
 * the cursor and the month, which live until the screen ends.
 */
#include "vehicles/month_register.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/dokument.h"
#include "tables/kontrahe.h"
#include "tables/opis.h"
#include "tables/stawka.h"
#include "tables/zaklad_s.h"
#include "vehicles/cost_form.h"
#include "vehicles/printouts.h"
#include "vehicles/rates.h"
#include "vehicles/settlement.h"
#include "vehicles/trip_form.h"
#include "vehicles/vehicle_register.h"
#include "vehicles/vehicles.h"

namespace dorva {

namespace {

// What is special about cost items or trips.
struct ItemKind {
    std::function<void(Browse&)> columns; // behind number and date
    std::function<void(Window&)> details;
    // Called with true to change the item under the cursor and with false to add one. Whether
    // anything was saved isn't reported back.
    std::function<void(bool zmiana)> form;
    std::function<void()> print;
    // Decides whether edit and remove add a warning to their question. Trips keep this default.
    Condition came_from_vat = [] { return false; };
};

// The three lines form one sentence, so `consequence` has to read on into the last line.
Lines vat_warning(Text consequence)
{
    return {"Pozycja zostal`a przesl`ana z ewidencji VAT."_t, consequence, "opcji \"Doksie`gowanie\" w module VAT !"_t};
}

// The reservation is held until the form has ended, as `reserved` lives to the end of the
// function. If it can't be had, no question is asked and the form doesn't open.
void edit(table::VehicleItem& item, const ItemKind& kind)
{
    constexpr Text question = "Czy przeprowadzic` edycje` pozycji ?"_t;
    const Reservation reserved{item};
    if (reserved &&
        (kind.came_from_vat() ? confirm(false, question, vat_warning("Zmiana danych mox`e spowodowac` bl`e`dne wykonanie"_t))
                              : ask(question, false)))
        kind.form(true);
}

void remove(table::VehicleItem& item, const VehicleMonth& month, const ItemKind& kind)
{
    const Reservation reserved{item};
    const Lines warning = kind.came_from_vat() ? vat_warning("Jej usunie`cie mox`e spowodowac` bl`e`dne wykonanie"_t) : Lines{};
    if (reserved && confirm(false, "Czy usuna`c pozycje` ?"_t, warning) && remove_item(item, month))
        report_success("Pozycja zostal`a usunie`ta !"_t);
}

void keep_items(table::VehicleItem& item, const VehicleMonth& month, const ItemKind& kind)
{
    // Read once, when the screen opens; it decides on the hints and on which keys are bound.
    const bool is_open = !is_book_month_closed(month.period);
    Browse list{item, 3, 14};
    list.column("Lp", item.lp);
    list.column("Data", item.data);
    kind.columns(list);
    // The range is built anew at each call, because the vehicle's number may change while the
    // screen is open.
    const auto items = [&] { return items_of_month(item, month.vehicle.nr_rej(), month.period); };
    const auto show_month = [&] { list.show(items(), "Wg dnia i lp"); };
    show_month();

    const auto title = [&] {
        return "Pojazd " + month.vehicle.nr_rej() + ", " + month_and_year(month.period) + "  Pojemnos`c` silnika"_t +
               decyduj(month.vehicle.pojemnosc());
    };
    Screen screen{list, title(),
                  is_open ? "F4/Enter-Edycja,F3-Sel,Ins-Dodaj,Del-Kasuj,F6-Wydruk,F7-Przenum,Esc/Ctrl_W-Koniec"
                          : "F3-Selekcja,F6-Wydruk,Esc/Ctrl_W-Koniec"};
    screen.details(kind.details);
    screen.on({key::f3}, [&] { list.select_by("Warunek selekcji: "); });
    screen.on({key::f6}, kind.print);
    screen.may_leave(leave_screen);
    // A closed month gets no keys for adding, editing, deleting or renumbering, so this branch has
    // to return before they are bound below.
    if (!is_open) {
        screen.when_empty([] { message({"Miesiac jest zamknie`ty."_t, "Wprowadzenie danych nie jest mox`liwe !"_t}); });
        screen.run();
        return;
    }

    constexpr Text add_question = "Czy dodac` nowa` pozycje` ?"_t;
    screen.when_empty([&] { // also when only the selection has run empty, or another station has renamed the vehicle
        // The record is read again first, since the title and the range below depend on the number
        // it now has.
        month.vehicle.refresh();
        if (month.vehicle.deleted())
            return message("Brak danych o pojez`dzie !"_t);
        item.leave();
        // If the form is left without saving, the month is still empty and the question comes
        // again, until an item exists or the user declines.
        while (items().empty() && confirm(true, add_question, {"Zestawienie dla wybranego pojazdu i miesia`ca jest puste !"_t}))
            kind.form(false);
        screen.title(title());
        // Puts the whole month back in the list, which also replaces a selection that matched
        // nothing.
        show_month();
    });
    screen.on({key::ins}, [&] {
        if (ask(add_question))
            kind.form(false);
    });
    screen.on({key::f4, key::enter}, [&] { edit(item, kind); });
    screen.on({key::del}, [&] { remove(item, month, kind); });
    // Renumbering moves the cursor through the month, so it is set back to the first item of the
    // range on display.
    screen.on({key::f7}, [&] {
        Przenumeruj(item, month);
        Range{list.range()}.first();
    });
    screen.run();
}

// The cursor is shared by the list, the panel and the form: each callback works on the item where
// the list stands. A filled `odnosnik` marks an item as sent from the VAT register, which turns on
// the warnings.
void keep_costs(const VehicleMonth& month)
{
    table::ZestSam cost;
    const auto columns = [&](Browse& list) {
        list.column("Nr. dok.", [&] { return (costs_have_document_types() ? cost.dokument() + ' ' : "") + cost.nr_dowodu(); });
        list.column("Kwota", cost.kwota).picture(vehicle_amount_picture).in_first_view();
    };
    keep_items(cost, month,
               {.columns = columns,
                .details = [&](Window& panel) { rzuc_opis_a(panel, cost); },
                .form = [&](bool zmiana) { edycja_p_sam(cost, month, zmiana); },
                .print = [&] { druk_zest_sam(month); },
                .came_from_vat = [&] { return !cost.odnosnik.empty(); }});
}

// The value column is computed from kilometres and rate through trip_value, which the printout
// uses as well, so both show the same rounded amount.
void keep_trips(const VehicleMonth& month)
{
    table::Jazdy trip;
    const auto columns = [&](Browse& list) {
        list.column("Km", trip.km);
        list.column("Stawka 1 km", trip.stawka).picture(mileage_rate_picture);
        list.column("Wartos`c`"_t, [&] { return trip_value(trip); }).picture(vehicle_amount_picture);
    };
    keep_items(trip, month,
               {.columns = columns,
                .details = [&](Window& panel) { nagl_jazdy(panel, trip); },
                .form = [&](bool zmiana) { edit_jazdy(trip, month, zmiana); },
                .print = [&] { wydruk_jazd(month); }});
}

}

// The tables are opened before anything is asked, and just those that the chosen kind needs: rates
// for trips; document types, contractors and descriptions for costs.
void Eksploat(bool czy_koszty)
{
    table::ZakladS totals;
    table::Dokument types;
    table::Kontrahe contractors;
    table::Opis descriptions;
    table::Stawka rates;
    if (!(czy_koszty ? open_tables({&totals, &types, &contractors, &descriptions}) : open_tables({&totals, &rates})))
        return;
    const auto nr_rej = obsl_samoch();
    // The month is asked for once a vehicle has been chosen. Giving up at either question leaves
    // `period` empty and ends the function.
    const auto period = nr_rej ? pick_period({.other_years = true, .calendar = true}) : std::nullopt;
    if (!period)
        return;
    // obsl_samoch returns a number, not a record, so the vehicle is sought here and may turn out
    // to be missing.
    table::Samochod vehicle;
    if (!vehicle.by_registration_number.seek(p_przds, p_zkld, *nr_rej))
        message("Brak danych o pojez`dzie !"_t);
    else if (czy_koszty)
        keep_costs({vehicle, *period});
    else
        keep_trips({vehicle, *period});
}

}
