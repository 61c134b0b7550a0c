/*
 * Shows one part of the register as a list with a panel of details below, and ties the keys to
 * what can be done with an entry. View_przel makes a RegisterPart from its arguments, and the same
 * part then gives the range, the title, the key hints, the printed report and the deletion of the
 * whole part. The list, the panel and most key actions share one `entry` cursor, so they work on
 * the selected record. remove_all takes a cursor of its own for its run.
 */
#include "settlements/demands/register_view.h"

#include "cashbank/transfers/confirmation.h"
#include "cashbank/transfers/register_entry.h"
#include "contractors/contractor_card.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "records/identifiers.h"
#include "settlements/demands/batch.h"
#include "settlements/demands/register_list.h"
#include "settlements/interest/note_printing.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

using table::Kontrahe;
using table::Przelwez;

std::string title_of(const RegisterPart& part)
{
    std::string title = part.co == registered::transfer          ? "Przelewy-"
                        : part.co == registered::demand          ? "Wezwania(faktury)-"
                        : part.co == registered::interest_demand ? "Wezwania(odsetki)-"
                                                                 : "Wezwania(noty odsetkowe)-";
    title += part.oper_kier == side::receivable ? "Nal." : "Zob.";
    // A contractor that is not found leaves the title without a name.
    if (Kontrahe only; !part.kontrahent.empty() && only.by_number.seek(p_przds, part.kontrahent))
        title += " K: " + only.skrot() + " " + rtrim(first(only.nazwa(), 20));
    return title;
}

std::string hints_of(const RegisterPart& part)
{
    // The keys named here must agree with the handlers that View_przel sets for the same kind.
    return "F2-Dane kont,F3-Selekcja,"_t + (part.co == registered::demand ? "F7-Wydruk wezwania,"_t : "Ctrl+F5-Ed. uwag,"_t) +
           "Del/F8-Kasuj,F6-Wydruk," + (part.co == registered::transfer ? "Ctrl+F6-Wydruk potwierdzen`,"_t : ""_t) +
           "Esc/Ctrl_W-Koniec";
}

void draw_addressee(Window& panel, const Kontrahe& contractor)
{
    // The 15 columns kept back hold the margin of 2, the label of 7 and the three dots, with 3 to
    // spare.
    constexpr std::size_t room = screen_columns - 15;
    const std::string name = rtrim(contractor.nazwa());
    // The inner call draws first and returns a column; the tax number is placed 5 further on, so
    // it moves with the length of the short name.
    panel.labelled(15, panel.labelled(15, 2, "Skro`t: "_t, contractor.skrot()) + 5, "NIP: ", daj_nip(contractor.nip()));
    panel.labelled(16, 2, "Nazwa: ", name.size() > room ? first(name, room) + "..." : name);
    panel.labelled(17, 2, "Adres: ", contractor.miasto() + (contractor.ulica.empty() ? "" : " ul. " + contractor.ulica()));
}

void draw_entry(Window& panel, const Przelwez& entry)
{
    Lines title = wrap(tytulem(entry), screen_columns - 14);
    // The wrapped title may have no line or more than two. After this both indexes below are
    // valid, and what goes beyond two lines is not shown.
    title.resize(2);
    panel.labelled(18, 2, "Tytul`em: "_t, title[0]);
    // Nine blanks, as wide as the label above, keep the second line under the first.
    panel.labelled(19, 2, "         ", title[1]);
    panel.labelled(20, panel.labelled(20, 2, "Operator: ", entry.operator_()) + 5, "Rozdzielna pl`atnos`c`: "_t,
                   entry.split_pay() ? "Tak" : "Nie");
}

bool remove_entry(Przelwez& entry)
{
    const Reservation reserved{entry};
    // The order matters: without the reservation the question is not put, and without a yes
    // nothing is erased.
    return reserved && confirm(false, "Czy skasowac` wybrana` pozycje` ?"_t) && erase_record(entry);
}

// Esc spares the entries that have not been reached; one that another station holds stays too.
bool remove_all(const RegisterPart& part)
{
    if (!confirm(false, "Czy skasowac` wszystkie pozycje` ?"_t))
        return false;
    Przelwez entry;
    const Reservation reserved{entry};
    if (!reserved)
        return false;
    const Hints hints{"Esc-Przerwanie"};
    Progress progress{"usuwanie danych ..."};
    Range entries = part.entries(entry);
    // Counted before the first deletion, so that the progress is measured against the full number.
    const std::size_t all = entries.count();
    // One transaction spans the whole run. Esc only ends the loop, so what was erased up to then
    // is still committed.
    Transaction change;
    for (std::size_t done = 1; !progress.interrupted() && entries.next(); ++done) {
        // An entry that cannot be locked is passed over without a message, but still counts as
        // done.
        if (change.lock(entry, Refused::silent))
            change.erase(entry);
        progress.show(done, all);
    }
    return change.commit();
}

}

bool View_przel(std::string_view co, std::string_view oper_kier, std::string_view kontrahent)
{
    // A contractor of nothing but blanks means all contractors, like an empty one.
    const RegisterPart part{std::string{co}, std::string{oper_kier}, blank(kontrahent) ? "" : std::string{kontrahent}};
    const bool of_all = part.kontrahent.empty();
    Przelwez entry;
    Kontrahe contractor;
    // True, because false would tell the caller that the register has no such entries.
    if (!open_tables({&entry, &contractor}))
        return true;
    if (part.entries(entry).empty())
        return false;
    // Each call moves the shared `contractor` cursor to the addressee of the current entry, so the
    // reference is good only until the next call.
    const auto addressee = [&]() -> const Kontrahe& {
        contractor.by_number.seek(p_przds, entry.kontrahent);
        return contractor;
    };

    // With all contractors the list ends at row 12, since the panel then needs rows 15 to 17 for
    // the addressee; the entry itself takes rows 18 to 20.
    Browse list{entry, 3, of_all ? 12 : 15};
    list.column("Data", entry.data);
    list.column("Wartos`c`"_t, entry.wartosc).picture(money_picture);
    list.column("Waluta", entry.waluta);
    list.column("Kwota podatku", entry.kw_podatku).picture("99 999 999 999.99");
    list.column("Tytul`em"_t, [&] { return tytulem(entry); }).hidden();
    list.column("Operator", entry.operator_).hidden();
    entry.leave();
    list.show(part.entries(entry), "Wg daty");

    Screen screen{list, title_of(part), hints_of(part)};
    screen.details([&](Window& panel) {
        if (of_all)
            draw_addressee(panel, addressee());
        draw_entry(panel, entry);
    });
    screen.on({key::f2}, [&] { show_kontrah(addressee()); });
    screen.on({key::f3}, [&] { list.select(); });
    screen.on({key::f6}, [&] { print_register(part); });
    screen.on({key::del}, [&] { remove_entry(entry); });
    screen.on({key::f8}, [&] { remove_all(part); });
    if (co == registered::transfer)
        screen.on({key::ctrl_f6}, [] { druk_potw(); });
    // The memo of a plain demand holds the document lines that DemandMemo reads, so it is not
    // offered here for editing as free text.
    if (co == registered::demand)
        screen.on({key::f7}, [&] { druk_przel(entry); });
    else if (co == registered::note_demand)
        screen.on({key::ctrl_f5}, [&] { View_note(entry); });
    else
        screen.on({key::ctrl_f5}, [&] { edit_memo(entry.opis, "Data: " + entry.data().text()); });
    // Deleting can empty the list while it is shown. The result stays true even then.
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    screen.run();
    return true;
}

}
