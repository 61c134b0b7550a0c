/*
 * Keeps the two tables of interest rates and computes interest from them. rek_ods opens the list
 * of one table, from which rates are added, edited, erased and printed; each rate is valid from
 * its date until the next one. Daj_odsetki takes a rate entered by hand or collects the stored
 * rates that cover the debt, and hands them to interest_on. Functions that return an optional give
 * nothing when the user backs out or no usable rate exists.
 */
#include "settlements/interest/rate_tables.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/odsetki.h"

#include <algorithm>

namespace dorva {

namespace {

using table::Odsetki;

// The order matters: the first code belongs to rr_slo_1(), the second to rr_slo_2(), and the menus
// return a place counted from 1.
constexpr std::string_view table_codes[]{"P", "Z"};
constexpr Text no_rates = "Brak wprowadzonych procento`w odsetek !"_t;

struct RateKind {
    int days;
    Text in_menu, in_list, printed;
};
// The order is that of the menu, and `days` is what a rate stores as its kind: 30 is found at
// place 2.
constexpr RateKind kinds[]{
    {365, "           Rocznej             "_t, "Roczny      "_t, "Roczne"_t},
    {30, "         Miesie`cznej           "_t, "Miesie`czny  "_t, "Miesie`czne"_t},
    {1, "           Dziennej            "_t, "Dzienny     "_t, "Dzienne"_t},
};

// From 1; 0 for a number that is no kind.
int place_of_kind(int days)
{
    const auto found = std::ranges::find(kinds, days, &RateKind::days);
    return found == std::end(kinds) ? 0 : static_cast<int>(found - kinds) + 1;
}

// Writes `days` only after a choice, so leaving the menu keeps the old kind.
bool choose_kind(int& days)
{
    Lines lines;
    for (const RateKind& kind : kinds)
        lines.emplace_back(kind.in_menu);
    const int chosen = menu(lines, "Odsetki naliczane w skali", place_of_kind(days));
    if (chosen != 0)
        days = kinds[chosen - 1].days;
    return chosen != 0;
}

InterestRate rate_in(const Odsetki& record)
{
    return {record.procent(), record.rodz_proc(), record.data_ods()};
}

// The rates of a table from the one in force on the due day to the last day.
std::optional<InterestRates> rates_between(std::string_view table, Date due, Date last_day, std::string_view document)
{
    // Walks back from the last day and stops at the first rate dated on or before the due day.
    // With rates from 1 January, 1 March and 1 June, a debt due 15 February and a last day of 10
    // April, it reads March, then January, and returns both in ascending order because each is
    // inserted at the front.
    Odsetki record;
    InterestRates rates;
    for (Range all = record.by_kind_and_date.range_between({table}, {table, last_day}); all.previous();) {
        if (record.rodz_proc() == 0 || record.procent() == 0) {
            message({"Dla daty odsetek " + record.data_ods().text(), "rodzaj procentu lub procent jest ro`wny zero !"_t});
            return {};
        }
        rates.insert(rates.begin(), rate_in(record));
        if (record.data_ods() <= due)
            return rates;
    }
    // No rate reaches back to the due day. The seek tells an empty table from one that merely
    // starts too late.
    if (!record.by_kind_and_date.seek(table))
        message(no_rates);
    else
        message({"Dla dokumentu " + rtrim(document), "data zapl`aty lub data pl`atnos`ci jest wczes`niejsza nix` data"_t,
                 "pierwszej zmiany procentu odsetek. Obliczenie odsetek niemox`liwe !"_t});
    return {};
}

// The form of one rate. `place` stands on the rate when it is stored.
void edit_rate(Odsetki& place, std::string_view table, bool is_new)
{
    InterestRate rate = is_new ? InterestRate{.data_ods = qen_data()} : rate_in(place);
    const RecordNumber own = is_new ? 0 : place.number();
    const auto day_is_free = [&] {
        // A separate record object, so the search does not move `place`. Finding the edited rate
        // itself is no conflict.
        Odsetki other;
        return !other.by_kind_and_date.seek(table, rate.data_ods) || other.number() == own;
    };
    const auto data_ok = [&] {
        return !rate.data_ods.empty() &&
               (day_is_free() || refuse({"Wprowadzono jux` odsetki na dzien` "_t + rate.data_ods.text() + " !"}));
    };
    const auto store = [&] {
        Transaction change;
        // The day is checked again under the lock, since another user may have stored a rate for
        // it while the form was open. Nothing is written to `place` before all three steps
        // succeed.
        if (!change.lock_all(place) || !day_is_free() || !(is_new ? change.append(place) : change.lock(place, own)))
            return false;
        place.rodzaj = table;
        place.data_ods = rate.data_ods;
        place.rodz_proc = rate.rodz_proc;
        place.procent = rate.procent;
        return change.commit();
    };

    Form form{{16, 16, 19, 64}, is_new ? "Nowy" : "Edycja", "F2-Rodzaj ods.,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    form.field(18, 20, {}, rate.data_ods).leave(data_ok);
    rate_kind_field(form, 18, 47, {}, rate.rodz_proc);
    form.field(18, 55, {}, rate.procent).picture("999.99").leave([&] { return rate.procent > 0; });
    form.abandon(leave_form);
    form.accept([&] {
        // Repeats the checks of the fields, as the form may be confirmed from a field before the
        // others were visited.
        if (rate.data_ods.empty() || rate.rodz_proc == 0 || rate.procent == 0)
            return refuse({"Wszystkie dane musza` byc` wypel`nione !"_t});
        if (rate.procent < 0)
            return refuse({"Procent musi byc` wie`kszy od zera !"_t});
        if (store())
            return true;
        data_ok(); // tells when the day was the reason
        return false;
    });
    form.run();
}

void remove_rate(Odsetki& rate)
{
    // Held from before the question until the record is erased, so nobody else can edit it in
    // between.
    const Reservation alone{rate};
    if (alone && confirm(false, "Czy skasowac` pozycje` ?"_t))
        erase_record(rate);
}

void ods_druk(std::string_view table)
{
    Report::Labels labels;
    // The keys must be formatted exactly like the column's values below: 30 becomes "030" in both.
    for (const RateKind& kind : kinds)
        labels.emplace_back(str_zero(kind.days, 3), kind.printed);
    Odsetki rate;
    Report report{".ods", {"Wykaz odsetek"}};
    report.order("Daty odsetek", [&] { return rate.by_kind_and_date.range(table); });
    report.column("Data odsetek", rate.data_ods);
    report.column("Rodzaj procentu", [&] { return str_zero(rate.rodz_proc(), 3); }).labels(labels);
    report.column("Wartos`c` procentu"_t, rate.procent).not_totalled();
    report.print();
}

void keep_table(std::string_view table)
{
    Odsetki rate;
    if (const Notice notice{"przygotowanie danych ..."}; !open_tables({&rate}))
        return;
    Browse list{rate};
    list.column("Data odsetek", rate.data_ods);
    list.column("Rodzaj procentu", [&] {
        const int kind = place_of_kind(rate.rodz_proc());
        return str(rate.rodz_proc(), 3) + " / " + (kind ? kinds[kind - 1].in_list : "Brak   "_t);
    });
    list.column("Procent", rate.procent);
    list.show(rate.by_kind_and_date.range(table), "Wg daty odsetek");

    constexpr Text add_question = "Czy dodac` nowa` pozycje` ?"_t;
    const Condition on_rate = [&] { return rate.at_record(); };
    const auto edit = [&] {
        const Reservation alone{rate};
        if (alone && ask("Czy dokonac` edycji pozycji ?"_t))
            edit_rate(rate, table, false);
    };
    Screen screen{list, "Odsetki " + (table == table_codes[0] ? rr_slo_1() : rr_slo_2()),
                  "Ins-Dodaj,Del/F8-Kasowanie,Enter/F4-Edycja,F6-Wydruk,Esc/Ctrl_W-Koniec"};
    screen.on({key::ins}, [&] {
        if (ask(add_question))
            edit_rate(rate, table, true);
    });
    screen.on({key::enter, key::f4}, edit, on_rate);
    screen.on(
        {key::del, key::f8}, [&] { remove_rate(rate); }, on_rate);
    screen.on({key::f6}, [&] { ods_druk(table); });
    screen.on({key::f10}, [&] { list.search(""); });
    screen.when_empty([&] {
        // Asks again as long as the table is empty, for instance after the form was abandoned,
        // until the user declines.
        while (list.range().empty() && confirm(true, add_question, {no_rates}))
            edit_rate(rate, table, true);
    });
    screen.may_leave(leave_screen);
    screen.run();
}

}

void rek_ods(std::string_view table)
{
    // A code other than the two known ones is treated like an empty one: the user is asked.
    if (std::ranges::count(table_codes, table))
        keep_table(table);
    else if (const auto chosen = choose_rate_table())
        keep_table(*chosen);
}

bool Sa_odsetki()
{
    return Odsetki{}.by_kind_and_date.seek() || refuse({no_rates});
}

std::optional<std::string> choose_rate_table()
{
    const int chosen = choose("Wybierz tabele` wg. kto`rej naliczac` odsetki:"_t, {rr_slo_1(), rr_slo_2()});
    return chosen == 0 ? std::nullopt : std::optional{std::string{table_codes[chosen - 1]}};
}

RateSource choose_rate_source()
{
    const int chosen = choose("Wybierz sposo`b naliczania odsetek:"_t,
                              {"wg tabeli " + rr_slo_1(), "wg tabeli " + rr_slo_2(), "dane wpr. z re`ki"_t});
    if (chosen == 1 || chosen == 2)
        return std::string{table_codes[chosen - 1]};
    // Both the third choice and leaving the menu end here, so a caller cannot tell them apart.
    return InterestRate{};
}

std::optional<Interest> Daj_odsetki(std::string_view document, const Debt& debt, Date last_day, const RateSource& source)
{
    std::optional<InterestRates> rates;
    // Only the percent and its kind are taken over. The date is left empty, so that the rate holds
    // for all days whatever `by_hand` carries.
    if (const auto* by_hand = std::get_if<InterestRate>(&source))
        rates = InterestRates{InterestRate{by_hand->procent, by_hand->rodz_proc}};
    else if (Sa_odsetki()) {
        const std::string& named = std::get<std::string>(source);
        if (const auto table = blank(named) ? choose_rate_table() : named)
            rates = rates_between(*table, debt.due, last_day, document);
    }
    if (!rates)
        return {};
    return interest_on(debt, last_day, *rates, rr_ods_zao() == 1);
}

void rate_kind_field(Form& form, int row, int column, std::string_view label, int& kind)
{
    // `kind` is captured by reference and must outlive the form. A number such as 31 opens the
    // menu on leaving, and the field is not left until a kind is chosen.
    form.field(row, column, label, kind).picture("999").on(key::f2, [&kind] { choose_kind(kind); }).leave([&kind] {
        return place_of_kind(kind) != 0 || choose_kind(kind);
    });
}

}
