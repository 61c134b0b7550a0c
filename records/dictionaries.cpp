/*
 * Runs one screen for dictionaries of a single column, for editing, printing and picking alike. A
 * Dictionary refers to a field and an order of a shared table, so the table's cursor carries the
 * state: a search places it, the screen moves it, and shown reads the entry on which it was left.
 * Picking goes by the key that closed the screen, and just Enter counts as a choice. Forms of
 * payment and reserved NIPs add their own checks on top.
 */
#include "records/dictionaries.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "tables/bad_opis.h"
#include "tables/forma_pl.h"
#include "tables/nip.h"

namespace dorva {

const Dictionary payment_forms{forma_pl.forma_plat, forma_pl.by_name, "Formy pl`atnos`ci"_t, ".fpl"};
// Numbers pass through plain_nip both when stored and when sought, so the two agree however the
// user types them.
const Dictionary reserved_nips{nip.nip, nip.by_nip, "Lista NIP zastrzex`onych"_t, ".nip", false, plain_nip};
const Dictionary research_costs{bad_opis.badan_opis, bad_opis.by_text, "Opisy koszto`w badawczo-rzowojowych"_t, "kbr", true};

namespace {

std::string normal(const Dictionary& dictionary, std::string_view text)
{
    return dictionary.normal ? dictionary.normal(text) : std::string{text};
}

// The entry under the cursor. Older ones may be stored with backticks.
std::string shown(const Dictionary& dictionary)
{
    // Padded to the width of the entry, so what pick_from returns may end in blanks.
    return fit(display(dictionary.entry()), static_cast<std::size_t>(dictionary.entry.width()));
}

// The form of a new entry, or of the one under the cursor. False: the user gave up.
bool edit(const Dictionary& dictionary, bool adding)
{
    Table& table = dictionary.entry.table();
    const int width = dictionary.entry.width(), left = (screen_columns - 1 - width - 6) / 2;
    std::string text = adding ? std::string(static_cast<std::size_t>(width), ' ') : shown(dictionary);

    Form form{{15, left, 18, left + width + 4}, adding ? "Nowy" : "Edycja", confirm_hints};
    // A blank entry holds the user in the field unless the dictionary allows one.
    form.field(17, left + 2, "", text).leave([&] { return dictionary.empty_entry || !blank(text); });
    form.abandon(leave_form);

    // Each attempt has a transaction of its own, in which a new record is appended or the current
    // one locked before the entry is written.
    const auto store = [&] {
        Transaction change;
        if (adding ? !change.append(table) : !change.lock(table))
            return false;
        dictionary.entry = normal(dictionary, text);
        return change.commit();
    };
    // After a failed store the form opens again with the text as typed, until it is stored or the
    // user presses Esc.
    while (form.run() != key::esc)
        if (store())
            return true;
    return false;
}

void correct(const Dictionary& dictionary)
{
    Table& table = dictionary.entry.table();
    // Reserved before the question and held until the form closes, so no other station works on
    // the entry meanwhile.
    const Reservation reserved{table};
    if (reserved && ask("Czy dokonac` edycji ?"_t))
        edit(dictionary, false);
}

void add(const Dictionary& dictionary)
{
    constexpr Text question = "Czy dodac` nowa` pozycje` ?"_t;
    const bool wanted = ask_to_add(dictionary.order.range().empty(), question, "Sl`ownik jest pusty !"_t);
    // The callback runs just after a successful store, while the cursor is still on the new entry.
    if (wanted && edit(dictionary, true) && dictionary.added)
        dictionary.added();
}

void remove(const Dictionary& dictionary)
{
    Table& table = dictionary.entry.table();
    const Reservation reserved{table};
    if (reserved && confirm(false, "Czy skasowac` pozycje` ?"_t))
        erase_record(table);
}

// Entries that another station is using stay, as do those that Esc spares.
void remove_all(const Dictionary& dictionary)
{
    if (!confirm(false, "Czy skasowac` wszystkie pozycje ?"_t))
        return;
    Table& table = dictionary.entry.table();
    Progress progress{"usuwanie wszystkich pozycji ..."};
    Range entries = dictionary.order.range();
    // Counted before the loop, because the deletions shrink the range. Entries that are skipped
    // count as done too, so the progress still reaches the total.
    const std::size_t total = entries.count();
    for (std::size_t done = 0; entries.next() && !progress.interrupted(); progress.show(++done, total))
        if (const Reservation reserved{table, Refused::silent}; reserved)
            erase_record(table, Refused::silent);
}

void print(const Dictionary& dictionary)
{
    Report report{dictionary.layouts, {dictionary.heading}};
    report.order(dictionary.heading, [&] { return dictionary.order.range(); });
    report.column(dictionary.heading, [&] { return shown(dictionary); });
    report.print();
}

// The screen, from the record under the cursor on. Gives the key that ended it; Enter chooses the entry then under the cursor.
int run(const Dictionary& dictionary, bool choosing)
{
    // Compares the field, not the Dictionary, so a changed copy of reserved_nips is recognised as
    // well.
    const bool nips = &dictionary.entry == &nip.nip;
    Browse list{dictionary.entry.table()};
    list.column(dictionary.heading, [&] { return shown(dictionary); });
    list.show(dictionary.order.range(), dictionary.heading);

    Screen screen{list, dictionary.heading,
                  !choosing ? "F4/Enter-Edycja,Ins-Dodaj,Del/F8-Kasuj,F6-Wydruk,Esc/Ctrl_W-Koniec"_t
                  : nips    ? "F4-Edycja,Ins-Dodaj,Del/F8-Kasuj,F6-Wydruk,Esc/Ctrl_W/Enter-Rezygnacja"_t
                            : "Enter-Wybo`r,F4-Edycja,Ins-Dodaj,Del/F8-Kasuj,F6-Wydruk,Esc/Ctrl_W-Rezygnacja"_t};
    if (choosing)
        screen.ends_on({key::enter});
    else
        screen.may_leave(leave_screen);
    screen.on({key::enter, key::f4}, [&] { correct(dictionary); });
    // An empty list acts as if Ins had been pressed, which leads to the question about adding.
    screen.on({key::ins}, [&] { add(dictionary); }).when_empty(key::ins);
    screen.on({key::del}, [&] { remove(dictionary); });
    screen.on({key::f8}, [&] { remove_all(dictionary); });
    screen.on({key::f6}, [&] { print(dictionary); });
    if (nips)
        screen.on({key::ctrl_f5}, [] { edit_memo(nip.opis, "NIP: " + rtrim(nip.nip())); });
    return screen.run();
}

int choose(const Dictionary& dictionary, std::string_view current)
{
    // A table that cannot be opened looks to the callers like a user who gave up.
    if (!open_tables({&dictionary.entry.table()}))
        return key::esc;
    // Starts at the entry or the next one behind it, so a text that is not in the dictionary opens
    // the list near its place.
    dictionary.order.seek_from(trim(normal(dictionary, current)));
    return run(dictionary, true);
}

}

void Slowniki(const Dictionary& dictionary)
{
    if (!open_tables({&dictionary.entry.table()}))
        return;
    // The table is shared, so its cursor may still be on the entry of an earlier search.
    dictionary.entry.table().leave();
    run(dictionary, false);
}

std::optional<std::string> pick_from(const Dictionary& dictionary, std::string_view current)
{
    if (choose(dictionary, current) != key::enter)
        return {};
    return shown(dictionary);
}

bool has_entry(const Dictionary& dictionary, std::string_view text)
{
    // Moves the cursor of the shared table, so an entry read before this call may no longer be the
    // current one.
    return dictionary.order.seek(display(normal(dictionary, text)));
}

bool pick_into(const Edited& value, const Dictionary& dictionary)
{
    const auto picked = pick_from(dictionary, value.text());
    // Cut or padded to the width of the value; after giving up, the value is left as it was.
    if (picked)
        value.set(fit(*picked, static_cast<std::size_t>(value.width)));
    return picked.has_value();
}

// Forms of payment

bool add_payment_forms(Transaction& change, table::FormaPl& forms)
{
    // The records belong to the caller's transaction, and committing is up to the caller.
    for (const Text form : {"goto`wka"_t, "przelew"_t, "karta pl`atnicza"_t, "za pobraniem"_t, "kompensata"_t}) {
        if (!change.append(forms))
            return false;
        forms.forma_plat = form;
    }
    return true;
}

// A contractor may have no form of payment, so an empty entry can be added to this list.
static int choose_own_form(std::string_view current)
{
    // The copy changes the option but refers to the same field and order, so the cursor it leaves
    // is the one take_chosen reads.
    Dictionary forms = payment_forms;
    forms.empty_entry = true;
    return choose(forms, current);
}

static bool take_chosen(TextField& form)
{
    // Trailing blanks do not count towards the length. A form that is too long is refused, not
    // cut, and the field keeps its text.
    const std::string chosen = rtrim(shown(payment_forms));
    const bool fits = chosen.size() <= static_cast<std::size_t>(form.width());
    if (fits)
        form = chosen;
    else
        message({"Dl`ugos`c formy pl`atnos`ci dla kontrahenta"_t, "nie powinna przekraczac` 21 znako`w!"_t});
    return fits;
}

void daj_forknt(TextField& form)
{
    if (choose_own_form(form()) == key::enter)
        take_chosen(form);
}

bool ok_forknt(TextField& form)
{
    // An empty field and a known form pass without a screen. Otherwise Enter decides by the length
    // of the chosen form, Esc refuses silently, and another closing key refuses with a message.
    if (blank(form()) || has_entry(payment_forms, form()))
        return true;
    const int ended_by = choose_own_form(form());
    if (ended_by == key::enter)
        return take_chosen(form);
    if (ended_by != key::esc)
        message("Brak formy pl`atnos`ci: "_t + rtrim(form()) + " w sl`owniku!"_t);
    return false;
}

// Reserved numbers

bool Bad_nip(std::string_view nip, bool ask)
{
    // Without asking, a reserved number gives false at once.
    if (!has_entry(reserved_nips, nip))
        return true;
    return ask && confirm(false, "Czy akceptujesz dane ?"_t, {"NIP o nr: " + _daj_NIP_(nip) + " jest zastrzex`ony !"_t});
}

bool Nip(std::string_view number)
{
    // Searches through a table object of its own, so the cursor of the shared one does not move.
    return !table::Nip{}.by_nip.seek(number) ||
           confirm(false, "Czy akceptujesz ?", {"Podany numer NIP-u " + trim(number) + " jest zastrzex`ony !"_t});
}

void _nip_1(TextField& nip)
{
    pick_into(nip, reserved_nips);
}

void _nip(std::string_view nip)
{
    choose(reserved_nips, nip);
}

}
