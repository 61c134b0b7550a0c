/*
 * Keeps the dictionary of currencies and checks the codes typed into other forms against it. One
 * screen, show_dictionary(), serves both for maintenance and as a picker, and it makes sure that
 * PLN exists before it opens. Additions and edits are made on a detached copy in a form and reach
 * the table through store(), in one transaction. ok_slo_wal() accepts a code that fits the kind of
 * field and otherwise opens the picker, then judges whatever the field holds.
 */
#include "currency/currencies.h"

#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "tables/wal_slo.h"

#include <algorithm>

namespace dorva {

namespace {

struct Currency {
    Text code, name;
};

// PLN stands apart from the list below because ensure_zloty() needs it alone; add_currencies()
// puts the two together.
constexpr Currency zloty{"PLN"_t, "Zl`oty polski"_t};

constexpr Currency quoted[]{
    {"AUD"_t, "Dolar australijski"_t},   {"BGN"_t, "Lew bul`garski"_t},
    {"BRL"_t, "Real brazylijski"_t},     {"CAD"_t, "Dolar kanadyjski"_t},
    {"CHF"_t, "Frank szwajcarski"_t},    {"CLP"_t, "Peso chilijskie"_t},
    {"CNY"_t, "Yuan chin`ski"_t},        {"CZK"_t, "Korona czeska"_t},
    {"DKK"_t, "Korona dun`ska"_t},       {"EUR"_t, "Euro"_t},
    {"GBP"_t, "Funt szterling"_t},       {"HKD"_t, "Dolar Hongkongu"_t},
    {"HUF"_t, "Forint we`gierski"_t},    {"IDR"_t, "Rupia indonezyjska"_t},
    {"ILS"_t, "Szekel izraelski"_t},     {"INR"_t, "Rupia indyjska"_t},
    {"ISK"_t, "Korona islandzka"_t},     {"JPY"_t, "Jen japon`ski"_t},
    {"KRW"_t, "Won pol`udniowokor."_t},  {"MXN"_t, "Peso meksykan`skie"_t},
    {"MYR"_t, "Ringgit malezyjski"_t},   {"NOK"_t, "Korona norweska"_t},
    {"NZD"_t, "Dolar nowozelandzki"_t},  {"PHP"_t, "Peso filipin`skie"_t},
    {"RON"_t, "Lej rumun`ski"_t},        {"SEK"_t, "Korona szwedzka"_t},
    {"SGD"_t, "Dolar singapurski"_t},    {"THB"_t, "Baht tajski"_t},
    {"TRY"_t, "Lira turecka"_t},         {"UAH"_t, "Hrywna ukrain`ska"_t},
    {"USD"_t, "Dolar amerykan`ski"_t},   {"XDR"_t, "SDR (MFW)"_t},
    {"ZAR"_t, "Rand pol`udniowoafr."_t},
};

bool add(Transaction& change, table::WalSlo& dictionary, const Currency& currency)
{
    // The new record is only part of the caller's transaction, and nothing is kept until the
    // caller commits it.
    if (!change.append(dictionary))
        return false;
    dictionary.waluta = currency.code;
    dictionary.nazwa = currency.name;
    return true;
}

bool is_known(std::string_view code)
{
    // The lookup uses a table object of its own, so the caller's record does not move. store() and
    // the form rely on this while they hold a record of the dictionary.
    return table::WalSlo{}.by_code.seek(code);
}

bool ensure_zloty(table::WalSlo& dictionary)
{
    if (is_known(zloty.code))
        return true;
    Transaction change;
    return add(change, dictionary, zloty) && change.commit();
}

bool ok_ed_slo(std::string_view code)
{
    // Blanks are trimmed before counting, so "EU " has two characters and is refused.
    if (trim(code).size() != 3)
        return refuse({"Symbol waluty musi skl`adac` sie` z trzech znako`w!"_t});
    return !is_known(code) || refuse({"Istnieje jux` w sl`owniku waluta: "_t + std::string{code} + "!"});
}

bool ok_ed_nazwa(std::string_view name)
{
    return !blank(name) || refuse({"Nazwa waluty nie mox`e byc` pusta!"_t});
}

bool store(table::WalSlo& dictionary, const table::WalSlo& edited, bool is_new)
{
    Transaction change;
    // The code of a new currency is tested once more after the append, since another user may have
    // added it after the form made its check. An edited record only has to be locked. Leaving here
    // means that there is no commit.
    if (!(is_new ? change.append(dictionary) && !is_known(edited.waluta()) : change.lock(dictionary)))
        return false;
    dictionary.take(edited);
    return change.commit();
}

bool edytuj_walute(table::WalSlo& dictionary, bool is_new)
{
    // The form works on a copy, so the table keeps its old values until store() takes them over,
    // and Esc needs nothing to be undone.
    auto edited = detached(dictionary);
    if (is_new)
        edited.clear();
    edited.nazwa = display(edited.nazwa());
    Form form{{10, 15, 13, 60}, is_new ? "Nowa waluta"_t : "Edycja waluty"_t, confirm_hints};
    // The code can be typed only for a new currency. An existing one keeps its code, by which this
    // dictionary is searched.
    form.field(12, 18, "Waluta: "_t, edited.waluta).picture("!!!").editable([&] { return is_new; }).leave([&] {
        return ok_ed_slo(edited.waluta());
    });
    form.field(12, 31, "Nazwa: "_t, edited.nazwa).leave([&] { return ok_ed_nazwa(edited.nazwa()); });
    form.accept([&] {
        // Both fields are checked again on acceptance, and the form's data is stored only if they
        // pass. The code is left out for an existing currency, because ok_ed_slo() would find the
        // record itself and refuse it as a duplicate.
        return (!is_new || ok_ed_slo(edited.waluta())) && ok_ed_nazwa(edited.nazwa()) && store(dictionary, edited, is_new);
    });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

void edit(table::WalSlo& dictionary)
{
    if (!ask("Czy dokonac` edycji pozycji?"_t))
        return;
    // The reservation is held as long as the form is open, and without it the form does not
    // appear.
    if (const Reservation reserved{dictionary})
        edytuj_walute(dictionary, false);
}

void remove(table::WalSlo& dictionary)
{
    // PLN must stay, as ensure_zloty() would only add it again the next time. It also means that
    // deleting here cannot empty the dictionary.
    if (dictionary.waluta() == zloty.code)
        return message("Nie mox`na usuna`c` waluty PLN!"_t);
    if (!confirm(false, "Czy skasowac` pozycje` ?"_t))
        return;
    const Reservation reserved{dictionary};
    if (reserved)
        erase_record(dictionary);
}

void print(const table::WalSlo& dictionary)
{
    // The report moves through a second record, so the list on the screen keeps its place.
    table::WalSlo printed{dictionary};
    Report report{".wsl", {"Sl`ownik walut"_t}};
    report.order("Waluta", [&] { return printed.by_code.range(); });
    report.column("Waluta", printed.waluta);
    report.column("Nazwa", [&] { return display(printed.nazwa()); });
    report.caption([&] { return "Waluta:" + printed.waluta(); });
    report.print();
}

// Maintenance and picker in one.
std::optional<std::string> show_dictionary(bool picks, std::string_view current = {})
{
    table::WalSlo dictionary;
    if (!open_tables({&dictionary}) || !ensure_zloty(dictionary))
        return {};
    // The list opens at the code that the field already holds, so a picker called with "EUR"
    // starts there.
    dictionary.by_code.seek_from(trim(current));

    Browse list{dictionary};
    list.column("Waluta", dictionary.waluta);
    list.column("Nazwa", [&] { return display(dictionary.nazwa()); });
    list.show(dictionary.by_code.range(), "Wg waluty");

    Screen screen{list, "Sl`ownik walut"_t,
                  picks ? "Enter/Ctrl_W-Wybo`r,F4-Edycja,Ins-Dodaj,Del-Kasuj,F6-Wydruk,Esc-Rezygnacja"_t
                        : "F4/Enter-Edycja,Ins-Dodaj,Del-Kasuj,F6-Wydruk,Esc/Ctrl_W-Koniec"_t};
    if (picks)
        screen.ends_on({key::enter, key::ctrl_w});
    else
        screen.may_leave(leave_screen);
    screen.on({key::f4, key::enter}, [&] { edit(dictionary); });
    screen.on({key::ins}, [&] {
        if (ask("Czy dodac` nowa` pozycje` ?"_t))
            edytuj_walute(dictionary, true);
    });
    screen.on({key::del}, [&] { remove(dictionary); });
    screen.on({key::f6}, [&] { print(dictionary); });
    const int ended_by = screen.run();
    // The code is read from the record on which the list stood at the end. Esc gives nothing, and
    // neither does maintenance, whatever key ended it.
    return picks && ended_by != key::esc ? std::optional{dictionary.waluta()} : std::nullopt;
}

}

void wal_slo_()
{
    show_dictionary(false);
}

std::optional<std::string> pick_currency(std::string_view current)
{
    return show_dictionary(true, current);
}

bool ok_slo_wal(std::string& currency, CurrencyField kind)
{
    const auto fits = [&] { return is_known(currency) && !(kind == CurrencyField::foreign && is_pln(currency)); };
    // An empty optional field is right without a look at the dictionary, so it passes even when
    // the table cannot be opened.
    if (kind == CurrencyField::optional && blank(currency))
        return true;
    if (!open_tables({&wal_slo}))
        return false;
    if (fits())
        return true;
    // After Esc the old code stays, and the tests below then say what is wrong with it: "PLN" in a
    // foreign field gets the last message, an unknown code the one before.
    if (const auto picked = pick_currency(currency))
        currency = *picked;
    if (blank(currency))
        return refuse({"Pole: \"Waluta\" nie mox`e byc` puste!"_t});
    if (!is_known(currency))
        return refuse({"Brak w sl`owniku waluty: "_t + currency + "!"});
    // The code is known by now, so fits() can fail only for PLN in a field for foreign currencies.
    return fits() || refuse({"Nie mox`na wybrac` polskiej waluty!"_t});
}

bool ok_slo_wal(TextField& currency, CurrencyField kind)
{
    std::string code = currency();
    const bool is_right = ok_slo_wal(code, kind);
    // The code is written back even when it is refused, so the field shows what the user picked
    // last.
    currency = code;
    return is_right;
}

bool add_currencies(Transaction& change, table::WalSlo& dictionary)
{
    // Existing codes are not looked for, so this is meant for a dictionary without these entries.
    // It stops at the first append that fails, and the caller decides about the commit.
    return add(change, dictionary, zloty) &&
           std::ranges::all_of(quoted, [&](const Currency& currency) { return add(change, dictionary, currency); });
}

}
