/*
 * Edits one trip of a vehicle's month and shows a trip in the panel under the list. The form works
 * on a detached copy, with the day held apart as a plain number because year and month are fixed
 * by the VehicleMonth. On acceptance the rate is looked up for that day, and store_item gets a
 * callback that copies the fields into the real record.
 */
#include "vehicles/trip_form.h"

#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "vehicles/rates.h"
#include "vehicles/trip_dictionary.h"

namespace dorva {

namespace {

constexpr Text day_label = "Dzien` miesia`ca: "_t, distance_label = "Liczba kilometro`w: "_t, route_label = "Trasa      : "_t,
               purpose_label = "Cel wyjazdu: "_t, remarks_label = "Uwagi: "_t;

}

bool edit_jazdy(table::Jazdy& trip, const VehicleMonth& month, bool zmiana)
{
    auto edited = detached(trip);
    int day = zmiana ? trip.data().day() : 1;
    if (!zmiana) {
        edited.clear();
        edited.km = 1;
    }
    // The date is built anew at each call, so it follows the day as the user types it.
    const auto date = [&] { return Date{month.period.year, month.period.month, day}; };
    const auto rate_of_day = [&] {
        // The vehicle is read again first, since the rate depends on its class and that may have
        // changed meanwhile.
        month.vehicle.refresh();
        return bierz_staw(month.vehicle.pojemnosc(), date());
    };

    Form form{{3, 2, 9, 75}, zmiana ? "Edycja" : "Nowy", "F2-Sl`ownik jazd,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(5, 3, day_label, day).picture("99").leave([&] {
        // An empty date, as for day 31 in a month of 30, is refused with a message; a valid day
        // without a rate also holds the user in the field.
        return date().empty() ? refuse({"Niepoprawny dzien` miesia`ca !"_t}) : rate_of_day().has_value();
    });
    const auto has_distance = [&] { return edited.km() > 0 || refuse({"Niepoprawna liczba kilometro`w !"_t}); };
    form.field(5, 25, distance_label, edited.km).picture("9999").leave(has_distance);
    form.field(6, 3, route_label, edited.trasa);
    form.field(7, 3, purpose_label, edited.cel);
    form.field(8, 3, remarks_label, edited.uwagi).picture("@S60");
    form.on(key::f2, [&] { Sl_jazdy(edited); });
    form.abandon(leave_form);
    form.accept([&] {
        // Both checks run again here, and the rate found now is the one stored; without it
        // store_item is not called.
        const auto rate = has_distance() ? rate_of_day() : std::nullopt;
        return rate && store_item(trip, month, zmiana, day, [&] {
                   trip.km = edited.km;
                   trip.stawka = *rate;
                   trip.trasa = edited.trasa;
                   trip.cel = edited.cel;
                   trip.uwagi = edited.uwagi;
               });
    });
    return form.run() != key::esc;
}

void nagl_jazdy(Window& panel, const table::Jazdy& trip)
{
    const auto show = [&](int row, int column, Text label, const std::string& value) {
        panel.labelled(row, column, label, value);
    };
    show(17, 3, day_label, str(trip.data().day(), 2));
    show(17, 25, distance_label, trip.km.as_text());
    show(18, 3, route_label, trip.trasa());
    show(19, 3, purpose_label, trip.cel());
    show(20, 3, remarks_label, first(trip.uwagi(), 60));
}

}
