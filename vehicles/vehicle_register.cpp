/*
 * Lists the vehicles of the current enterprise and establishment and lets the user add, change,
 * delete, print or choose one. The screen's handlers share the cursor opened in obsl_samoch, so an
 * action meets the highlighted vehicle. Menus and forms here gather the answers, while cd_dod,
 * rename_vehicle and remove_vehicle do the work that touches several tables. Changing and deleting
 * first take a reservation on the vehicle and do nothing if it is refused.
 */
#include "vehicles/vehicle_register.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/parameters.h"
#include "tables/jazdy.h"
#include "tables/samoch_s.h"
#include "tables/samochod.h"
#include "tables/zest_sam.h"
#include "vehicles/vehicles.h"

namespace dorva {

namespace {

using table::Samochod;

constexpr Text number_taken = "Pojazd o podanym numerze rejestracyjnym jux` wprowadzono !"_t;

// The range is bound to the enterprise and establishment set in the parameters, so list, printout
// and the test for emptiness agree on which vehicles count.
Range own_vehicles(Samochod& vehicle)
{
    return vehicle.by_registration_number.range(p_przds, p_zkld);
}

// The position in the menu is the class that gets stored, 1 to 4, so the order of the lines must
// match the names in decyduj. Callers take 0 as no choice.
int choose_class()
{
    return menu({" Pojemnos`c`      do 900 cm3 "_t, " Pojemnos`c` powyx`ej 900 cm3 "_t, " Motocykl                  ",
                 " Motorower                 "});
}

// Asks for a free registration number in place of the given one, until `take` accepts it. False when the user gives up.
bool ask_number(
    Text label, std::string& nr_rej, const Condition& take = [] { return true; })
{
    // The number given is kept so that the field cannot be left with the same one. For a new
    // vehicle it is blank, and the blank test covers that case.
    const std::string before = nr_rej;
    Form form{{8, 10, 11, 69}, "Numer rejestracyjny", confirm_hints};
    form.field(10, 16, label, nr_rej).picture("@! AXXXXNNNN").leave([&] { return !blank(nr_rej) && nr_rej != before; });
    // The number is looked up before `take` runs, so `take` starts only with a number that was
    // free at that moment.
    form.accept([&] { return sam_ist(nr_rej) ? refuse({number_taken}) : take(); });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

// False when the user wants no new vehicle.
bool offer_to_add(Samochod& vehicle, bool is_first)
{
    constexpr Text question = "Czy chcesz dodac` nowy pojazd ?"_t;
    if (!ask_to_add(is_first, question, "Brak pojado`w dla aktualnego zakl`adu !"_t))
        return false;
    // The blank text is as wide as the table field, which gives the form its room for typing.
    std::string nr_rej = fit("", vehicle.nr_rej().size());
    // A 0 from one menu skips the ones after it and gives false, so nothing is added halfway.
    // Answers 2, 2, 1 lead to cd_dod with class 2, prywatny true, because the second answer is not
    // 1, and rozl_vat true.
    const auto describe_and_add = [&] {
        const int pojemnosc = choose_class();
        const int settled = pojemnosc ? menu({"   Rozliczany   ", " Nie rozliczany "}) : 0;
        const int in_vat = settled ? menu({"   Rozliczany w VAT  ", " Nie roziczany w VAT "}) : 0;
        return in_vat && cd_dod({nr_rej, pojemnosc, settled != 1, in_vat == 1});
    };
    if (ask_number("Podaj numer rejestracyjny poajzdu "_t, nr_rej, describe_and_add)) {
        // The cursor is moved to the new vehicle so that the list continues from it.
        vehicle.by_registration_number.seek(p_przds, p_zkld, nr_rej);
        report_success("Nowy pojazd zostal` dodany !"_t);
    }
    // True even when the number form was abandoned; a false comes just from declining the
    // question, and that is what ends the loop for an empty list.
    return true;
}

void change_class(Samochod& vehicle)
{
    const int pojemnosc = choose_class();
    if (pojemnosc != 0 && change_record(vehicle, [&] { vehicle.pojemnosc = pojemnosc; }))
        report_success("Pojemnos`c` wybranego pojazdu zostal`a zmieniona !"_t);
}

void change_number(Samochod& vehicle)
{
    std::string nr_rej = vehicle.nr_rej();
    if (!ask_number("Podaj nowy numer rejestracyjny: "_t, nr_rej))
        return;
    const Notice notice{"zmiana numeru rejestracyjnego pojazdu ..."};
    // The number was free when the form was accepted, but somebody may have used it since. That is
    // why rename_vehicle tests again under its lock and number_taken is still handled here.
    const Renamed renamed = rename_vehicle(vehicle, nr_rej);
    if (renamed == Renamed::number_taken)
        message(number_taken);
    else if (renamed == Renamed::yes)
        report_success("Numer rejestracyjny zostal` zmieniony !"_t);
}

void edit(Samochod& vehicle)
{
    // The reservation covers the menu and the change that follows, so the vehicle stays held while
    // the user is deciding.
    const Reservation reserved{vehicle};
    if (!reserved)
        return;
    if (const int chosen = menu({"         Zmiana pojemnos`ci        "_t, " Zmiana nr rejestracyjnego pojazdu "}))
        chosen == 1 ? change_class(vehicle) : change_number(vehicle);
}

void remove(Samochod& vehicle)
{
    const Reservation reserved{vehicle};
    if (!reserved || !confirm(false, "Czy skasowac` pods`wietlony pojazd ?"_t,
                              {"Operacja spowoduje nieodwracalne usunie`cie wybranego pojazdu"_t, "ze wszystkich ewidencji !"}))
        return;
    const Notice notice{"kasowanie pojazdu o wybranym nr rejestracyjnym ..."};
    if (remove_vehicle(vehicle))
        report_success("Pojazd o wybranym numerze rejestracyjnym zostal` skasowany !"_t);
}

void print_vehicles()
{
    // A separate cursor keeps the printout from moving the one that the list stands on.
    Samochod vehicle;
    Report report{".sam", {"Wykaz pojzado`w"_t, "P: " + p_nazwa_p(), "Z: " + p_nazwa_z()}};
    report.order("Nr rejestracyjnego", [&] { return own_vehicles(vehicle); });
    report.column("Nr rejestracyjny", vehicle.nr_rej);
    report.column("Pojemnos`c`"_t, [&] { return decyduj(vehicle.pojemnosc()); });
    report.column("Czy rozliczany ?", [&] { return !vehicle.prywatny(); });
    report.column("Czy rozliczany w VAT ?", vehicle.rozl_vat);
    report.caption([&] { return vehicle.nr_rej() + decyduj(vehicle.pojemnosc()); });
    report.print();
}

}

std::optional<std::string> obsl_samoch(bool only_settled, std::string_view nr_rej)
{
    Samochod vehicle;
    table::SamochS months;
    table::Jazdy trips;
    table::ZestSam costs;
    // Trips, costs and monthly summaries are not listed, but renaming and deleting change them
    // too. If one of the four tables cannot be opened, the screen does not start.
    if (!open_tables({&vehicle, &months, &trips, &costs}))
        return {};
    const auto settled = [](bool yes) { return yes ? " Rozliczany     " : " Nie rozliczany "; };
    Browse list{vehicle};
    list.column("Nr rejestracyjny", vehicle.nr_rej);
    list.column("Pojemnos`c`"_t, [&] { return decyduj(vehicle.pojemnosc()); });
    list.column("Typ", [&] { return settled(!vehicle.prywatny()); });
    list.column("Rozliczenie VAT", [&] { return settled(vehicle.rozl_vat()); });
    vehicle.by_registration_number.seek(p_przds, p_zkld, nr_rej);
    list.show(own_vehicles(vehicle));

    Screen screen{list, "Obsl`uga pojazdo`w"_t, "F4-Edycja,F6-Wydruk,Enter-Wybo`r,Ins-Dodaj,Del-Kasuj,Esc/Ctrl_W-Koniec"_t};
    screen.when_empty([&] {
        // The loop has no body because the work is in its condition: it offers a new vehicle until
        // one exists or the offer is declined.
        while (offer_to_add(vehicle, true) && own_vehicles(vehicle).empty()) {
        }
    });
    screen.on({key::ins}, [&] { offer_to_add(vehicle, false); });
    screen.on({key::f4}, [&] { edit(vehicle); });
    screen.on({key::del}, [&] { remove(vehicle); });
    screen.on({key::ctrl_f5}, [&] { edit_memo(vehicle.opis, "Nr rejestracyjny: " + vehicle.nr_rej()); });
    screen.on({key::f6}, print_vehicles);
    // Enter has a handler instead of ending the screen by itself, so a vehicle outside the
    // settlement can be refused and the list stays open.
    screen.on({key::enter}, [&] {
        if (only_settled && vehicle.prywatny())
            message({"Brak mox`liwos`ci wybrania wskazanego pojazdu."_t, "Nie podlega on rozliczeniom !"});
        else
            screen.leave();
    });
    return screen.run() == key::enter ? std::optional{vehicle.nr_rej()} : std::nullopt;
}

}
