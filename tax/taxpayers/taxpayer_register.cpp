/*
 * Shows the taxpayers in a browse list with a detail panel, from which they are added, edited,
 * deleted, printed or picked. The list, the panel and the key handlers share one cursor, so that a
 * key acts on the row where the list stands. Podatnik opens the tables, lends its cursor to
 * fun_podatn and afterwards saves the current taxpayer; a caller with open tables can use
 * fun_podatn directly. Deleting removes the dependent rows and the taxpayer in one transaction.
 * The keys on offer depend on the purpose and on the running program.
 */
#include "tax/taxpayers/taxpayer_register.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "records/bank_accounts.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/payer_forms.h"
#include "suite/program.h"
#include "tables/keduzakl.h"
#include "tables/podatn_s.h"
#include "tables/podatnik.h"
#include "tables/skarbowy.h"
#include "tables/wlasnosc.h"
#include "tax/advance/income_view.h"
#include "tax/sheet/sheet.h"
#include "tax/taxpayers/share_views.h"
#include "tax/taxpayers/taxpayer.h"
#include "tax/taxpayers/taxpayer_form.h"
#include "tax/taxpayers/taxpayer_report.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr Text add_question = "Czy dodac` nowego podatnika ?"_t;

// Compares the name from qenconfig() with the whole of each given name; a part of a name does not
// match.
bool runs(std::initializer_list<std::string_view> programs)
{
    return std::ranges::count(programs, qenconfig()) != 0;
}

void add(table::Podatnik& taxpayer)
{
    if (ask(add_question))
        edit_podatn(taxpayer, true);
}

void edit(table::Podatnik& taxpayer)
{
    // Held until the function returns, so it covers the question and the whole time the form is
    // open. When it is not obtained, nothing is asked.
    const Reservation alone{taxpayer};
    if (alone && ask("Czy zmienic` dane podatnika ?"_t))
        edit_podatn(taxpayer, false);
}

// The taxpayer's number may be given out again, so nothing that carries it may stay.
enum class Erased { yes, no, is_owner, months_are_busy };
// Works from the dependent rows to the taxpayer's own record and counts as done only after
// commit(). The result tells remove() whether to repeat the attempt or which message to show.
Erased erase(table::Podatnik& taxpayer)
{
    const Notice notice{"usuwanie danych podatnika ..."};
    table::PodatnS month;
    table::Keduzakl payer;
    Transaction change;
    if (!change.lock(taxpayer))
        return Erased::no;
    // Tested before the first row is erased: a taxpayer who still has an ownership row is refused
    // outright, since a repetition would not help.
    if (table::Wlasnosc{}.by_taxpayer.seek(taxpayer.podatnik))
        return Erased::is_owner;
    // Silent here because remove() puts its own question for this result, one that names the
    // monthly table.
    if (!erase_all(change, month.by_month.range(taxpayer.podatnik), Refused::silent))
        return Erased::months_are_busy;
    // Payers are keyed by kind and number. The kind has to be given, or a payer of another kind
    // with the same number would be hit.
    if (!erase_all(change, payer.by_payer.range(Payer::taxpayer, taxpayer.podatnik), Refused::asks))
        return Erased::no;
    change.erase(taxpayer);
    return change.commit() ? Erased::yes : Erased::no;
}

void remove(table::Podatnik& taxpayer)
{
    const std::string impossible = "Usunie`cie niemox`liwe !"_t;
    const Reservation alone{taxpayer};
    if (!alone)
        return;
    if (taxpayer.count() <= 1)
        return message(Lines{"W systemie musi byc` zdefiniowany przynajmniej jeden podatnik."_t, impossible});
    if (!confirm(false, "Czy usunac` podatnika ?"_t,
                 {"Operacja spowoduje usunie`cie wszystkich danych wybranego podatnika."_t,
                  "Usunie`cie podatnika jest nieodwracalne !"_t}))
        return;
    Erased erased = erase(taxpayer);
    // Each attempt runs erase() from the start with a new transaction, so ownership is tested
    // again too. When the user declines, the result stays months_are_busy and ends in the message
    // of failure below.
    while (erased == Erased::months_are_busy &&
           confirm(true, "Czy powto`rzyc` operacje` ?"_t, {"Podatnik nie zostal` usunie`ty z bazy \"PODATN_S.DBF\" !"_t}))
        erased = erase(taxpayer);
    if (erased == Erased::is_owner)
        return message(Lines{"Podatnik figuruje na lis`cie (wspo`l`)wl`as`cicieli przedsie`biorstw."_t, impossible});
    report_success(erased == Erased::yes ? "Wybrany podatnik zostal` usunie`ty !"_t
                                         : "Wybrany podatnik nie zostal` usunie`ty !"_t);
}

// The lambdas read the cursor whenever the list calls them, so the taxpayer passed in must outlive
// the list.
void add_columns(Browse& list, const table::Podatnik& taxpayer)
{
    list.column("Nazwisko", taxpayer.nazwisko);
    list.column("Imie` 1"_t, taxpayer.imie1);
    list.column("Imie` drugie"_t, taxpayer.imie2).hidden();
    list.column("Miejscowos`c`"_t, taxpayer.miasto);
    list.column("Ulica", taxpayer.ulica).hidden();
    list.column("Kod pocztowy", taxpayer.kod).hidden();
    list.column("Poczta", taxpayer.poczta).hidden();
    list.column("Data ur.", [&] { return taxpayer.d_ur().key(); }).hidden();
    list.column("Miejsce ur.", taxpayer.m_ur).hidden();
    list.column("PESEL", taxpayer.pesel).hidden();
    list.column("NIP", [&] { return daj_nip(taxpayer.nip()); });
    list.column("NIP UE", [&] { return daj_nip_ue(taxpayer.nip()); });
    list.column("Telefon", taxpayer.tel).hidden();
    list.column("Bank", taxpayer.bank[0]).hidden();
    list.column("Nr konta", taxpayer.konto[0]).hidden();
    list.freeze(1);
}

// A host outside the suite keeps its parameters in a file of its own.
void remember_current_taxpayer()
{
    if (jaki_system()) {
        system_settings.save();
        return;
    }
    constexpr std::string_view file = "place\\par_prog.mem";
    // The file is read first and two of its values are replaced, so that the other parameters
    // survive the writing. If the folder cannot be made, nothing is written and the caller is not
    // told.
    SettingValues values = read_values(file);
    for (const Setting<std::string>* setting : {&p_pdtnk, &p_nazwisko})
        values.insert_or_assign(setting->name(), setting->stored());
    if (make_folders("place\\"))
        write_values(file, values);
}

}

bool fun_podatn(table::Podatnik& taxpayer, TaxpayersFor purpose)
{
    const bool keeping = purpose == TaxpayersFor::keeping;
    // The list should open on the current taxpayer. If his number is not found, a seek without a
    // key places the cursor instead.
    if (!taxpayer.by_number.seek(p_pdtnk))
        taxpayer.by_number.seek();
    Browse list{taxpayer, taxpayer_list_top, taxpayer_list_bottom};
    add_columns(list, taxpayer);
    list.show(taxpayer.by_name.range(), "Wg nazwiska i imienia");

    Screen screen{list, keeping ? "Podatnicy" : "Wybierz podatnika", "Esc/Ctrl_W-Koniec"};
    screen.details([&](Window& panel) { Show_podatn(panel, taxpayer); });
    // The label and the condition of a key are independent: under program::flat_rate F8 has an
    // empty label, yet its condition holds.
    screen.offer({
        {"Ctrl+F1-Informacja", {}},
        {"Ctrl+F2-Banki", {key::ctrl_f2}, {}, [&] { Pok_banki(taxpayer); }},
        {keeping ? "Enter/F4-Edycja"_t : "Enter-Wybo`r,F4-Edycja"_t, {key::f4}, {}, [&] { edit(taxpayer); }},
        {"Ins-Dodaj", {key::ins}, {}, [&] { add(taxpayer); }},
        {"Del-Kasowanie",
         {key::del},
         [&] {
             // A picker does not delete, and neither do these two programs, even when the list is
             // opened for keeping.
             return keeping && !runs({program::ledger, program::accounting});
         },
         [&] { remove(taxpayer); }},
        {"F6-Wydruk", {key::f6}, {}, Pod_wyd},
        {runs({"VELDRANA"}) ? ""_t : "F7-Wl`asnos`c`"_t,
         {key::f7},
         [] { return !runs({"PODATEK"}); },
         [&] { Par_wlasnosc(taxpayer); }},
        {runs({program::flat_rate}) ? "" : "F8-Parametry",
         {key::f8},
         [] {
             return runs({program::ledger, program::supervisor, program::accounting, program::flat_rate});
         },
         [&] { par_podatn(taxpayer); }},
        {"F9-Dochodowy", {key::f9}, [] { return runs({program::ledger}); }, [&] { Pokaz_doch(taxpayer); }},
    });
    // With an empty list the question returns until a taxpayer has been stored or the user
    // declines; leaving the form without storing leads back to it.
    screen.when_empty([&] {
        while (confirm(true, add_question, {"Brak wprowadzonych podatniko`w !"_t}))
            if (edit_podatn(taxpayer, true))
                break;
    });
    if (keeping)
        screen.on({key::enter}, [&] { edit(taxpayer); }).may_leave(leave_screen);
    else
        screen.ends_on({key::enter});
    const int ending = screen.run();
    // Set after Esc as well: a picker left with Esc returns false, but the current taxpayer is by
    // then the one on whom the list stood.
    p_pdtnk = taxpayer.podatnik();
    p_nazwisko = full_name(taxpayer);
    return !keeping && ending != key::esc;
}

bool Podatnik(TaxpayersFor purpose)
{
    table::Podatnik taxpayer;
    table::PodatnS months;
    table::Wlasnosc shares;
    table::Skarbowy offices;
    // Must come first, because fun_podatn seeks at once. On failure the current taxpayer stays as
    // it was.
    if (!open_tables({&taxpayer, &months, &shares, &offices}))
        return false;
    const bool chosen = fun_podatn(taxpayer, purpose);
    remember_current_taxpayer();
    return chosen;
}

}
