/*
 * Keeps the installation's own list of tax offices and lets other forms choose from it. fun_skarb
 * runs the list for both purposes. dane_skarb edits a detached copy that store() writes in one
 * change, and remove() erases an office only when is_used() finds no reference to it. Forms that
 * need an office go through take_office, which turns a typed name into a name and code that belong
 * together. The Skarbowy object handed from function to function carries the choice: its cursor
 * stands on the office on which the list was left.
 */
#include "records/tax_offices.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/bank_accounts.h"
#include "records/tax_office_dictionary.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/skarbowy.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

// The data of an office, below the list and in its form.
struct Place {
    int row, column; // in the panel
    Text label;
    // It has to be a name that Skarbowy knows, since the pointer from field() is used at once.
    // dane_skarb also compares these names to attach its handlers, so a renamed field must be
    // changed there too.
    std::string_view field;
    std::string_view picture{};
};
constexpr Place places[]{
    {0, 2, "Nazwa: "_t, "nazwa"},
    {0, 58, "Kod urze`du: "_t, "kod_urzedu", "9999"},
    {1, 7, "Kod pocztowy: "_t, "kod", postal_picture},
    {1, 34, "Miejscowos`c`: "_t, "miasto"},
    {2, 12, "Ulica: "_t, "ulica"},
    {2, 48, "Nr domu: "_t, "nr_d"},
    {3, 2, "Skrytka: "_t, "skrytka"},
    {3, 18, "Telex: "_t, "tlx"},
    {3, 34, "Tel: "_t, "tel"},
    {3, 56, "Fax: "_t, "fax"},
    {4, 4, "   Nazwa banku: "_t, "bank"},
    {5, 4, "Numer rachunku: "_t, "konto"},
};
constexpr int top = 3, bottom = 12; // of the list
constexpr Area panel{bottom + 2, 1, 21, 78};

void show_skarb(Window& window, const table::Skarbowy& office)
{
    for (const Place& place : places) {
        const int row = panel.top + 1 + place.row;
        window.labelled(row, place.column, place.label, transform(display(office.field(place.field)->as_text()), place.picture));
    }
}

// Stores an edited office; `place`, which stands on it when it is not new, does so afterwards.
bool store(table::Skarbowy& place, const table::Skarbowy& edited, bool is_new)
{
    constexpr int last = 999;
    table::Skarbowy highest;
    Transaction change;
    // The append comes before the highest code is read: inside a change that has appended, no
    // other station can take the same number.
    if (is_new ? !change.append(place) : !change.lock(place))
        return false;
    std::string code = place.skarbowy();
    if (is_new) {
        // A second object does the seeking, so the cursor of `place` stays on the new record.
        // After 41 the new code is " 42", right-aligned.
        highest.by_code.seek_last();
        const int next = static_cast<int>(number_from(highest.skarbowy())) + 1;
        // A fourth digit would not fit the code; the change then ends without a commit.
        if (next > last)
            return false;
        code = str(next, 3);
    }
    place.take(edited);
    // Set after take(), which brings the values of the form: for a new office these were cleared,
    // the code included.
    place.skarbowy = code;
    return change.commit();
}

bool dane_skarb(table::Skarbowy& office, bool is_new)
{
    // The form works on a detached copy, so the record stays as it was until store() succeeds.
    table::Skarbowy edited = detached(office);
    edited.nazwa = edited.shown_name();
    // clear() has to come first, or it would wipe the postal code and town that a new office is
    // given to start with.
    if (is_new) {
        edited.clear();
        edited.kod = p_kod();
        edited.miasto = p_miasto();
    }
    Form form{panel, {}, "F2-Banki,F3-Sl`ownik urze`do`w skarbowych,Enter/Ctrl+W-Potwierdzenie,Esc-Rezygnacja"_t};
    for (const Place& place : places) {
        auto& item = form.field(panel.top + 1 + place.row, place.column, place.label, *edited.field(place.field));
        item.picture(place.picture);
        // The name may not stay empty, because the list is ordered by it and take_office seeks by
        // it.
        if (place.field == "nazwa")
            item.leave([&] { return !edited.nazwa.empty(); });
        else if (place.field == "bank" || place.field == "konto")
            item.on(key::f2, [&] { edit_further_accounts(edited); });
    }
    // The dictionary fills `edited`, to which the fields are bound, and not the stored record.
    form.on(key::f3, [&] { Daj_US(edited); });
    form.abandon(leave_form);
    // refuse() is reached only when store() gives false: a lock, the append or the commit failed,
    // or code 999 is already taken.
    form.accept([&] { return store(office, edited, is_new) || refuse({"Dane urze`du nie zostal`y zapisane !"_t}); });
    return form.run() != key::esc;
}

void edit(table::Skarbowy& office)
{
    // Held until the function ends, so it covers the whole time the form is open. It is tested
    // before the question, which is not asked about an office that cannot be had.
    const Reservation alone{office};
    if (alone && ask("Czy zmienic` pozycje` ?"_t))
        dane_skarb(office, false);
}

// Does any record refer to the office?
bool is_used(const table::Skarbowy& office)
{
    const Notice notice{"testowanie mox`liwos`ci usunie`cia ..."_t};
    // The condition reads the code of the record on which the range stands, and the first match
    // settles the answer.
    const auto is_in = [&](Table& table, const TextField& code) {
        return table.all().where([&] { return code() == office.skarbowy(); }).first();
    };
    table::Podatnik taxpayer;
    table::Przeds enterprise;
    // These two tables are looked through first, since a match here spares the walk through the
    // folders of all enterprises.
    if (is_in(taxpayer, taxpayer.skarbowy) || is_in(enterprise, enterprise.skarbowy))
        return true;
    // Each enterprise has a table of establishments in its own folder. Stepping through the range
    // moves the cursor of `enterprise`, so przeds() names the one whose folder comes next.
    Range all = enterprise.all();
    bool found = false;
    while (!found && all.next()) {
        const std::string folder = folder_of_enterprise(enterprise.przeds());
        table::Zaklad establishment{folder};
        // The folder is tested before the search: an enterprise without one counts as having no
        // reference.
        found = folder_exists(folder) && is_in(establishment, establishment.skarbowy);
    }
    return found;
}

void remove(table::Skarbowy& office)
{
    const Reservation alone{office};
    if (!alone || !confirm(false, "Czy usuna`c` urza`d skarbowy ?"_t))
        return;
    // Tells the failures apart: an office in use gets its message below, while a refused lock or
    // commit gets none here.
    bool used = false;
    // The change lives inside the lambda, so it has ended before a message waits for the user.
    const auto erase_unused = [&] {
        Transaction change;
        // The single = is an assignment that keeps the answer for the message. With a refused lock
        // the long search is not begun.
        if (!change.lock(office) || (used = is_used(office)))
            return false;
        change.erase(office);
        return change.commit();
    };
    if (erase_unused())
        report_success("Urza`d skarbowy zostal` usunie`ty !"_t);
    else if (used)
        message("Urza`d wyste`puje w bazach danych. Usunie`cie niemox`liwe !"_t);
}

void Skarb_druk()
{
    constexpr Text name = "Nazwa urze`du skarbowego"_t;
    // An object of its own, so that printing does not move the cursor of the list on the screen.
    table::Skarbowy office;
    Report report{".ska", {"Wykaz urze`do`w skarbowych."_t}};
    report.order(name, [&] { return office.by_name.range(); });
    report.list([&](Browse& list) { list.column(name, [&] { return office.shown_name(); }); });
    report.caption([&] { return "Urza`d: "_t + office.shown_name(); });
    report.column(name, [&] { return office.shown_name(); });
    report.column("Miasto", office.miasto);
    report.column("Kod pocztowy", office.kod).picture(postal_picture);
    report.column("Ulica", office.ulica);
    report.column("Nr domu", office.nr_d);
    report.column("Skrytka pocztowa", office.skrytka);
    report.column("Telefon", office.tel);
    report.column("Telex", office.tlx);
    report.column("Fax", office.fax);
    report.column("Bank", office.bank[0]);
    report.column("Konto", office.konto[0]);
    report.column("Kod urze`du"_t, office.kod_urzedu);
    // Begins at 1 because the first account has its columns above, without a number: "Bank1" is
    // therefore bank[1], the second one.
    for (int number = 1; number < office.konto.count; ++number) {
        report.column("Bank" + str(number), office.bank[number]);
        report.column("Konto" + str(number), office.konto[number]);
    }
    report.print({name});
}

// The list; for keeping it, or for choosing the office on which it is left. Gives the key that ended it.
enum class ListedFor { keeping, choosing };
int fun_skarb(table::Skarbowy& office, ListedFor purpose)
{
    Browse list{office, top, bottom};
    list.column("Nazwa urze`du skarbowego"_t, [&] { return office.shown_name(); });
    list.column("Miejscowos`c`"_t, office.miasto).hidden();
    list.column("Ulica", office.ulica).hidden();
    list.column("Kod pocztowy", office.kod).hidden();
    list.column("Telefon", office.tel).hidden();
    list.column("Teleks", office.tlx).hidden();
    list.column("Faks", office.fax).hidden();
    list.column("Bank", office.bank[0]).hidden();
    list.column("Nr konta", office.konto[0]).hidden();
    list.show(office.by_name.range(), "Wg nazwy");

    const bool keeping = purpose == ListedFor::keeping;
    Screen screen{list, "Urze`dy skarbowe"_t,
                  keeping ? "Ctrl+F1-Informacja,Ctrl+F2-Banki,F4/Enter-Edycja,F6-Wydruk,Ins-Dodanie,"
                            "Del-Usunie`cie,Esc/Ctrl+W-Wyjs`cie"_t
                          : "Ctrl+F2-Banki,F4-Edycja,F6-Druk,Ins-Dodanie,Enter/Esc/Ctrl+W-Wybo`r"_t};
    screen.details([&](Window& window) { show_skarb(window, office); });
    screen.on({key::ctrl_f2}, [&] { Pok_banki(office); });
    screen.on({key::f4}, [&] { edit(office); });
    screen.on({key::f6}, Skarb_druk);
    screen.on({key::ins}, [&] {
        if (ask("Czy wprowadzic` nowa` pozycje` ?"_t))
            dane_skarb(office, true);
    });
    // Esc in the form leads back to the question. The loop ends when an office has been stored or
    // the user declines.
    screen.when_empty([&] {
        while (confirm(true, "Czy wprowadzic` nowa` pozycje` ?"_t, {"Wykaz urze`do`w skarbowych jest pusty !"_t}))
            if (dane_skarb(office, true))
                break;
    });
    // Enter edits where offices are kept and ends the list where one is chosen. Deleting is
    // offered only for keeping.
    if (keeping) {
        screen.on({key::enter}, [&] { edit(office); });
        screen.on({key::del}, [&] { remove(office); });
        screen.may_leave(leave_screen);
    } else
        screen.ends_on({key::enter});
    return screen.run();
}

// The office of a typed name; the user chooses one when there is none of that name, or when he has asked for the list.
bool take_office(std::string& name, std::string& code, bool always_list)
{
    table::Skarbowy office;
    if (!open_tables({&office}))
        return false;
    // Offices of several towns may share a name: the one that was chosen stays.
    const bool found = (office.by_code.seek(code) && same(office.shown_name(), name)) || office.by_name.seek(name);
    // The result is not looked at: the office on which the list is left is taken even after Esc,
    // as the hints of that list say.
    if (!found || always_list)
        find_skarb(office);
    // Both come from the same record, so the name and the code agree whichever search or choice
    // led to it.
    name = office.shown_name();
    code = office.skarbowy();
    return true;
}

bool take_office(std::string& name, TextField& code, bool always_list)
{
    // A TextField cannot be passed as std::string&, so the code goes through a copy. When the
    // table does not open, the old code is written back unchanged.
    std::string taken = code();
    const bool is_taken = take_office(name, taken, always_list);
    code = taken;
    return is_taken;
}

}

void edit_skarb()
{
    table::Skarbowy office;
    if (open_tables({&office}))
        fun_skarb(office, ListedFor::keeping);
}

// False only after Esc.
bool find_skarb(table::Skarbowy& office)
{
    return fun_skarb(office, ListedFor::choosing) != key::esc;
}

std::string name_of_tax_office(std::string_view code)
{
    table::Skarbowy office;
    office.by_code.seek(code);
    return office.shown_name();
}

// For leaving a field: the list appears only when neither the code nor the name leads to an
// office. False only when the table cannot be opened, since a choice in the list is always
// accepted.
bool _ustaw_skarb(std::string& name, TextField& code)
{
    return take_office(name, code, false);
}

// Here the list appears even when the name is already right, so that another office can be picked.
void f1_skarb(std::string& name, TextField& code)
{
    take_office(name, code, true);
}

bool ustaw_skarb(std::string& name, std::string& code, TextField& nr_skarb)
{
    if (!take_office(name, code, false))
        return false;
    // By now `name` and `code` hold the new office. The record behind nr_skarb is changed
    // separately, so false can also mean that this last step failed.
    return change_record(nr_skarb.table(), [&] { nr_skarb = code; });
}

Item<std::string>& tax_office_field(Form& form, int row, int column, std::string_view label, std::string& name, TextField& code)
{
    // The form edits the name while only the code is stored, so the name is looked up first. The
    // handlers keep references to both, which must outlive the form.
    name = name_of_tax_office(code());
    return form.field(row, column, label, name).on(key::f2, [&] { f1_skarb(name, code); }).leave([&] {
        return _ustaw_skarb(name, code);
    });
}

}
