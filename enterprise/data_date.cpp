/*
 * Settles the day whose data a printed document shows. Both public functions pass through
 * ask_for_date, which offers the document's date, the archive or today; for the archive it calls
 * back into a_slow_knt or a_slow_zkl. These find the live record, add their own columns and keys,
 * and leave the common list to pick_state. The chosen day travels back through the one Date
 * reference that all of them share, and it is written just when a choice is complete.
 */
#include "enterprise/data_date.h"

#include "contractors/contractor_card.h"
#include "contractors/contractor_details.h"
#include "contractors/contractor_lists.h"
#include "enterprise/enterprise_form.h"
#include "enterprise/firm_card.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "tables/arch_knt.h"
#include "tables/arch_zkl.h"

namespace dorva {

namespace {

// What differs in wording between the two archives. The genitive is built into sentences of both
// the menu and the refusals, so it has to fit after a preposition.
struct Owner {
    Text genitive, table; // what it is, and where it lies
    Text title, hints, search_caption, emptied;
};
constexpr Owner contractor_texts{
    "kontrahenta"_t,
    "KONTRAHE"_t,
    "Dane archiwalne kontrahenta: "_t,
    "Ctrl+F4-Dane dodatkowe,Ctrl+F3-Szukanie liniowe,Del-Usuwanie zapisu,Enter/Ctrl+Enter/Ctrl+W-wybo`r daty,Esc-Wyjs`cie bez wyboru"_t,
    "Data archiwizacji"_t,
    "Brak danych archiwalnych kontrahenta!"_t};
constexpr Owner establishment_texts{
    "zakl`adu"_t,
    "ZAKLAD"_t,
    ""_t,
    "F4-Dane zakl`adu,Del-Usuwanie zapisu,Enter/Ctrl+Enter/Ctrl+W-wybo`r daty,Esc-Wyjs`cie bez wyboru"_t,
    "Wg daty archiwizacji"_t,
    "Brak danych archiwalnych dla zakl`adu!"_t};

// The question comes before the reservation, so no record is held while the user thinks. Without
// the reservation nothing is erased.
void remove_state(Table& archive)
{
    if (!confirm(false, "Czy usuna`c` wybrany wpis archiwalny?"_t))
        return;
    const Reservation reserved{archive};
    if (reserved)
        erase_record(archive);
}

// The earlier states of `live`, whose key in the archive is `key`; `furnish` adds the columns, the card and the keys that are
// special. True: `day` is the last one on which the chosen state was in force.
template <class Live, class Archive>
bool pick_state(const Owner& owner, const Live& live, Archive& archive, std::string_view key, Date& day,
                const std::function<void(Browse&, Screen&)>& furnish)
{
    if (!jaki_system())
        return false;
    // The callers seek the live record without looking at the result; a failed seek is caught
    // here.
    if (!live.at_record())
        return refuse({"Nie znaleziono " + owner.genitive + " w bazie.", "Wykonaj indeksowanie bazy " + owner.table + "!"});
    if (!open_tables({&archive}))
        return false;
    // The states of this one contractor or establishment, in the order of their dates.
    Range states = archive.by_date.range(p_przds, key);
    const std::string code = trim(live.skrot()), name = trim(live.nazwa());
    if (states.empty())
        return refuse({"Brak zapiso`w archiwalnych dla "_t + owner.genitive + ": " + code});
    // Opens the list at the last entry dated no later than day, or at the first one when all are
    // later. With entries of 10 March and 20 June, 1 May leads to the March entry, and so does 1
    // February.
    if (!archive.by_date.range_between({p_przds, key}, {p_przds, key, day}).last())
        states.first();

    Browse list{archive, 2, 9};
    list.column("Data", archive.data_wpisu);
    list.column("Skro`t"_t, archive.skrot);
    list.freeze(2);
    Screen screen{list, owner.title + shortened(code + ", " + name, 51), owner.hints};
    furnish(list, screen);
    list.show(states, owner.search_caption);
    screen.on({key::del}, [&] { remove_state(archive); }).ends_on({key::enter}).when_empty([&] { message(owner.emptied); });
    // The list may also be empty because the user deleted its last entry; then there is no date to
    // take and day keeps its value.
    if (screen.run() == key::esc || list.empty())
        return false;
    // An entry bears the date of the change that replaced its data, so the state ended the day
    // before: an entry of 20 June gives 19 June.
    day = archive.data_wpisu() - 1;
    return true;
}

// Contractors are told apart by number, which is the key in the archive as well. The pairs in
// searched become hidden columns; each name must be a field of the archive table, because the
// pointer that field() returns is used at once.
bool a_slow_knt(Date& day, std::string_view number)
{
    constexpr std::pair<Text, std::string_view> searched[]{
        {"Nazwa"_t, "nazwa"},           {"Miejscowos`c`"_t, "miasto"}, {"Ulica"_t, "ulica"},
        {"Kod pocztowy"_t, "kod"},      {"Poczta"_t, "poczta"},        {"Telefon"_t, "tel"},
        {"Teleks"_t, "telex"},          {"REGON"_t, "regon"},          {"Bank"_t, "bank"},
        {"Konto bankowe"_t, "konto"},   {"Uwagi"_t, "uwagi"},          {"E-mail"_t, "email"},
        {"Data kontrahenta"_t, "data"}, {"Uwagi 1"_t, "uwagi1"},       {"Uwagi 2"_t, "uwagi2"},
    };
    table::Kontrahe live;
    table::ArchKnt state;
    live.by_number.seek(p_przds, number);
    return pick_state(contractor_texts, live, state, number, day, [&](Browse& list, Screen& screen) {
        list.column("Nazwa (nazwisko) kontrahenta", [&] { return first(state.nazwa(), 30) + ".."; });
        list.column("Adres", [&] { return fit(address_in_short(state), 24) + ".."; });
        list.column("NIP", [&] { return daj_nip(state.nip()); });
        list.column("Numer", state.numer);
        for (const auto& [caption, name] : searched)
            list.column(caption, *state.field(name)).hidden();
        screen.details([&](Window& panel) { draw_contractor(panel, panel.area().top + 1, state); });
        screen.on({key::ctrl_f4}, [&] { show_dod(live); });
    });
}

// Works on the current establishment, so it needs no key from the caller.
bool a_slow_zkl(Date& day)
{
    table::Zaklad live;
    table::ArchZkl state;
    live.by_symbol.seek(p_przds, p_zkld);
    return pick_state(establishment_texts, live, state, p_zkld(), day, [&](Browse& list, Screen& screen) {
        // Shows 60 characters of the name, with dots when something follows and three blanks when
        // nothing does, so the column keeps its width.
        list.column("Nazwa zakl`adu"_t,
                    [&] { return first(state.nazwa(), 60) + (blank(part(state.nazwa(), 60)) ? "   " : "..."); });
        list.column("Nr", state.zaklad).in_first_view();
        screen.details([&](Window& panel) { Show_dorv(panel, panel.area().top + 1, state); });
        screen.on({key::f4}, [&] {
            // The form takes its record by a reference that is not const, so it gets a detached
            // copy and not the cursor on which the list stands.
            auto shown = detached(state);
            view_dorv(shown);
        });
    });
}

// The result tells whether the document's date is followed. A state picked from the archive
// therefore gives false, and so does today's date. When from_archive fails, data_date is untouched
// and by_document comes back: with true, !false && true is true.
bool ask_for_date(Text whose, Date document_date, Date& data_date, bool by_document, const std::function<bool()>& from_archive)
{
    switch (
        choose("Dane do wydruku dla " + whose + " pobierac` wg"_t, {"Daty dokumentu", "Z archiwum", "Ostatni wpis", "Rezygnacja"},
               by_document ? 1 : 2,
               {"Sposo`b wydruku danych "_t + whose, "", "Kax`da zmiana danych "_t + whose + " pocia`ga za soba` utworzenie"_t,
                "w archiwum zapisu zawieraja`cego stare informacje z data` zmiany."_t,
                "Domys`lnie na dokumencie sa` drukowane dane zgodne z data`"_t,
                "wystawienia dokumentu. Jes`li jest taka potrzeba, ux`ytkownik mox`e"_t,
                "wybrac` z archiwum dane, kto`re maja` pojawic` sie` na dokumencie."_t})) {
    case 1:
        data_date = document_date;
        return true;
    case 2:
        return !from_archive() && by_document;
    case 3:
        data_date = Date::today();
        return false;
    default:
        return by_document;
    }
}

}

// The lambda writes to the same data_date that ask_for_date was given, so the day from the archive
// reaches the caller directly.
bool arch_dat_k(std::string_view kontrahent, Date document_date, Date& data_date, bool by_document)
{
    return ask_for_date(contractor_texts.genitive, document_date, data_date, by_document,
                        [&] { return a_slow_knt(data_date, kontrahent); });
}

bool arch_dat_z(Date document_date, Date& data_date, bool by_document)
{
    return ask_for_date(establishment_texts.genitive, document_date, data_date, by_document,
                        [&] { return a_slow_zkl(data_date); });
}

}
