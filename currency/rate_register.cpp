/*
 * The screen of the rate register, for editing or for picking one rate. Register holds one cursor,
 * rates_, which the list, the key handlers and the edit form share, so an action works on the
 * record under the cursor. records turns the limits in RatePick and the chosen order into an index
 * range, and the list, the checks for emptiness and the printout all get their rows from it. run
 * sets up columns, starting position and keys; the handlers do the rest. Work that must not move
 * the list uses a separate cursor.
 */
#include "currency/rate_register.h"

#include "currency/changed_rates.h"
#include "currency/nbp.h"
#include "currency/rate_form.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/program.h"
#include "tables/waluty.h"

#include <algorithm>

namespace dorva {

namespace {

// The order of the fields matters: keeps_rates_ is worked out from is_supervisor_, and list_ is
// built on rates_.
class Register {
public:
    // The currency is trimmed because an empty one means no limit, and blanks would count as a
    // code.
    Register(const RatePick& which, bool picks) : which_{which}, picks_{picks} { which_.currency = trim(which_.currency); }

    bool run();
    // Has a meaning only after run returned true, when the cursor stands on the chosen rate.
    Rate chosen() const { return rate_of(rates_); }

private:
    enum class Sorted { by_date, by_currency };

    // Takes the cursor as a parameter so that print can walk the same rows with its own.
    Range records(table::Waluty& rates, Sorted sorted) const;
    void show(Sorted sorted);
    std::string hints() const;
    bool wants(const std::string& question);

    void add();
    void download();
    void edit();
    void remove();
    void mark();
    void remove_marked();
    void clear_status();
    void report_changes();
    void convert_pln();
    void choose_order();
    void print();

    // The message in mark spells this number out, so change both together.
    static constexpr std::size_t most_marked = 200;

    RatePick which_;
    bool picks_;
    bool is_supervisor_ = qenconfig() == program::supervisor;
    bool keeps_rates_ = is_supervisor_ || qenconfig() == program::settlements || qenconfig() == program::sales;
    table::Waluty rates_;
    Browse list_{rates_};
    Sorted sorted_ = Sorted::by_date;
    // Record numbers, not id_kurs, because remove_marked goes straight to them.
    std::vector<RecordNumber> marked_;
};

// A limit to one currency fixes the index, and `sorted` then makes no difference. Without it, the
// order and the bank mark together choose one of four indexes.
Range Register::records(table::Waluty& rates, Sorted sorted) const
{
    if (!which_.currency.empty())
        return which_.nbp_only ? rates.by_nbp_and_currency.range("T", which_.currency)
                               : rates.by_currency_and_date.range(which_.currency);
    if (sorted == Sorted::by_currency)
        return which_.nbp_only ? rates.by_nbp_and_currency.range("T") : rates.by_currency_and_date.range();
    return which_.nbp_only ? rates.by_nbp_and_date.range("T") : rates.by_date.range();
}

// Remembers the order, since wants and the check after an empty start look at the same range as
// the list.
void Register::show(Sorted sorted)
{
    sorted_ = sorted;
    list_.show(records(rates_, sorted),
               sorted == Sorted::by_date ? "Wg daty (RRRRMMDD) i waluty" : "Wg waluty i daty (RRRRMMDD)");
}

// Must agree with the keys that run sets up, including the conditions under which they work.
std::string Register::hints() const
{
    return (picks_ ? "F2-Przelicz,F4-Edycja,Enter-Wybo`r"_t : "F2-Przelicz,F4/Enter-Edycja"_t) +
           ",Ins-Dodaj,Del-Kasuj,F6-Wydruk" +
           (is_supervisor_ ? ",F7-Dokumenty do przeliczenia po edycji waluty,F8-Usuwanie znaczniko`w edycji"_t : ""_t) +
           (keeps_rates_ ? ",Plus-Zaznaczanie/odznaczanie kurso`w do usunie`cia,Ctrl+Del-Zbiorcze usuwanie zaznaczonych "
                           "kurso`w,Ctrl+K-Kolory,Ctrl_Ins-S`cia`ganie kurso`w walut NBP"_t
                         : ""_t) +
           ",F9-Porza`dek,Esc/Ctrl_W-Koniec"_t;
}

// True when a rate was chosen.
bool Register::run()
{
    // A table that can't be opened counts as nothing chosen.
    if (!open_tables({&rates_}))
        return false;
    list_.column("", [&] { return mark_if(rates_.kurs_nbp() == "T"); });
    list_.column("Data", rates_.data_wal);
    list_.column("Waluta", rates_.waluta);
    show_rates(list_, rates_);
    list_.column("Data wpr.", rates_.data_akt);
    list_.column("Bank", rates_.bank);
    list_.colour([&] { return std::ranges::find(marked_, rates_.number()) == marked_.end() ? Colour::plain : Colour::alert; });
    // The same limits as in records, needed again because the starting position is sought in
    // by_date, which holds rates of other currencies and banks too.
    const auto is_shown = [&] {
        return (which_.currency.empty() || rates_.waluta() == which_.currency) && (!which_.nbp_only || rates_.kurs_nbp() == "T");
    };
    // The day may have no rate: a payment on a Monday takes that of Friday.
    Date first = which_.from;
    // Finds the last rate that is not later than the wanted day. When there is none, the wanted
    // day itself stays the starting point.
    if (!first.empty() && records(rates_, Sorted::by_date).where([&] { return rates_.data_wal() <= first; }).last())
        first = rates_.data_wal();
    // The body is empty: the loop only moves the cursor to the first record that the list will
    // show.
    for (bool more = rates_.by_date.seek_from(first, which_.from_currency); more && !is_shown(); more = rates_.by_date.next()) {
    }
    show(Sorted::by_date);

    Screen screen{list_, which_.title.empty() ? "Kursy walut" : which_.title, hints()};
    const auto keeps_rates = [&] { return keeps_rates_; };
    const auto is_supervisor = [&] { return is_supervisor_; };
    screen.on({key::ins}, [&] { add(); });
    screen.on(
        {key::ctrl_ins}, [&] { download(); }, keeps_rates);
    // The download is offered only if the register is still empty after add, so a user who has
    // just entered a rate isn't asked again.
    screen.when_empty([&] {
        add();
        if (keeps_rates_ && records(rates_, sorted_).empty())
            download();
    });
    // When picking, Enter ends the screen with the choice, and F4 is left for editing. Otherwise
    // Enter edits as F4 does.
    if (picks_)
        screen.ends_on({key::enter});
    else
        screen.may_leave(leave_screen);
    screen.on({key::f4, key::enter}, [&] { edit(); });
    screen.on({key::f2}, [&] { convert_pln(); });
    screen.on({key::f6}, [&] { print(); });
    screen.on(
        {key::f7}, [&] { report_changes(); }, is_supervisor);
    screen.on(
        {key::f8}, [&] { clear_status(); }, is_supervisor);
    screen.on({key::f9}, [&] { choose_order(); });
    screen.on({key::del}, [&] { remove(); });
    screen.on(
        {key::plus}, [&] { mark(); }, keeps_rates);
    screen.on(
        {key::ctrl_del}, [&] { remove_marked(); }, keeps_rates);
    screen.on({key::ctrl_k}, [] {
        show_legend({{Colour::alert, "Kursy walut zaznaczone do usunie`cia"_t},
                     {Colour::plain, "Kursy walut nie zaznaczone do usunie`cia"_t}});
    });
    // Leaving by another key is no choice, and neither is Enter when the screen was opened for
    // editing.
    return screen.run() == key::enter && picks_;
}

// An empty register is asked about in any case.
bool Register::wants(const std::string& question)
{
    if (!records(rates_, sorted_).empty())
        return ask(question);
    return confirm(true, question, {"Brak zdefiniowanych kurso`w walut !"_t});
}

void Register::add()
{
    if (wants("Czy dodac` nowy kurs waluty ?"_t))
        kur_dodac(rates_, true, which_);
}

void Register::download()
{
    if (wants("S`cia`gna`c` kursy walut z NBP?"_t))
        odcz_kur_nbp(rates_);
}

void Register::edit()
{
    {
        // Held through the question and the form, and released with the block, before the messages
        // that follow.
        const Reservation reserved{rates_};
        if (!reserved || !ask("Czy dokonac` edycji ?"_t))
            return;
        kur_dodac(rates_, false, which_);
    }
    // Looks at the stored marks, not at this edit. Marks left by an earlier edit bring up the
    // message even when nothing was changed now.
    if (blank(rates_.status()))
        return;
    Lines about{"Zmieniono dane dotycza`ce kursu. Moga` one miec`"_t, "znaczenie dla wystawionych wczes`niej dokumento`w."_t,
                "Program mox`e wygenerowac` liste` tych dokumento`w."_t, "W celu uzyskania poprawnych danych nalex`y"_t,
                "przeedytyowac` dokumenty wyszczego`lnione w raporcie!"_t};
    // A supervisor can have the report at once; others are told where to get it, as F7 is closed
    // to them.
    if (is_supervisor_) {
        if (confirm(true, "Chcesz wygenerowac` raport ?"_t, about))
            dajZmDoki(rates_);
        return;
    }
    about.push_back("Raport mox`na uzyskac` w module ZIZIVAZE w opcji"_t);
    about.push_back("Slowniki\\Waluty");
    message(about);
}

void Register::remove()
{
    {
        const Reservation reserved{rates_};
        // The conditions stand in this order so that the question comes only with the reservation
        // in hand, and the erasing only after a yes.
        if (!reserved || !confirm(false, "Czy skasowac` kurs waluty ?"_t) || !erase_record(rates_))
            return;
    }
    // The report works on a copy, in which all three rates are marked as changed because the whole
    // rate is gone.
    auto erased = detached(rates_);
    erased.status = "111";
    dajZmDoki(erased);
}

// The same key marks and unmarks. The cursor then moves down in each case, so pressing it
// repeatedly marks a run of rates.
void Register::mark()
{
    const auto marked = std::ranges::find(marked_, rates_.number());
    if (marked != marked_.end())
        marked_.erase(marked);
    else if (marked_.size() == most_marked)
        message("Dozwolona liczba zaznaczen` wynosi 200 !"_t);
    else
        marked_.push_back(rates_.number());
    list_.move(1);
}

void Register::remove_marked()
{
    const std::string count = std::to_string(marked_.size());
    if (marked_.empty() || !confirm(false, "Czy na pewno chcesz usuna`c` zaznaczone kursy?"_t,
                                    {"Liczba zaznaczonych kurso`w do usunie`cia: "_t + count,
                                     "W trakcie zbiorczego usuwania kurso`w program nie be`dzie"_t,
                                     "kontrolowac` ux`ycia usuwanych kurso`w na dokumentach."_t,
                                     "Mox`na ego dokonac` jedynie usuwaja`c kursy pojedynczo."_t}))
        return;
    // One transaction for all the marked rates: a lock that fails on the fifth returns before the
    // commit, and the marks stay for another attempt.
    Transaction change;
    if (!change.lock_all(rates_))
        return;
    const Notice notice{"usuwanie kurso`w walut..."_t};
    // A second cursor, so that the list keeps its place during the erasing.
    table::Waluty rate;
    for (const RecordNumber number : marked_)
        if (rate.go(number) && !rate.deleted()) {
            if (!change.lock(rate))
                return;
            change.erase(rate);
        }
    if (!change.commit())
        return;
    log_operation(1007, "Liczba usnietych rekordow: " + count);
    // Only now, after the commit, are the marks out of date.
    marked_.clear();
}

// Blank marks mean that no edit has touched the rate since they were last cleared, so there is
// nothing to look for in the documents.
void Register::report_changes()
{
    if (blank(rates_.status()))
        message({"Kurs nie byl` edytowany."_t, "Raport nie be`dzie sporza`dzony !"_t});
    else if (confirm(true, "Chcesz sporza`dzic` raport ?"_t,
                     {"Ten kurs waluty ma ustawony znacznik, x`e byl` zmieniany !"_t,
                      "Opcja umox`liwia wygenerowanie listy dokumento`w,"_t, "kto`re byl`y wystawione z tym kursem waluty."_t,
                      "W celu ponownego przeliczenia dokumento`w"_t, "nalex`y przeprowadzic` ich edycje`"_t,
                      "a naste`pnie wyzerowac` znacznik edycji w celu"_t, "uniknie`cia nieporozumien`."_t}))
        dajZmDoki(rates_);
}

void Register::clear_status()
{
    if (blank(rates_.status()))
        return message("Kurs nie byl` edytowany !"_t);
    // Nothing is reserved while the question is open. This copy lets `clear` find out afterwards
    // whether the record is still the one the user saw.
    const auto seen = detached(rates_);
    if (!confirm(true, "Chcesz usuna`c` wskax`nik zmian dla kursu?"_t))
        return;
    const auto clear = [&] {
        const Reservation reserved{rates_}; // the marks of an edit made during the question stay
        return reserved && rates_.equals(seen) && change_record(rates_, [&] { rates_.status = ""; });
    };
    // The second text covers each way to fail: no reservation, a record that has changed, or a
    // write that didn't succeed.
    message(clear() ? "Znacznik edycji zostal` usunie`ty !"_t : "Znacznik edycji nie zostal` usunie`ty !"_t);
}

void Register::convert_pln()
{
    Money amount;
    Form form{{9, 25, 12, 55}, "Wartos`c` w PLN"_t, confirm_hints};
    // Zero can't be left, as there would be nothing to convert; negative amounts are accepted.
    form.field(11, 31, "", amount).leave([&] { return amount != zero_zl; });
    form.abandon(leave_form);
    if (form.run() == key::esc)
        return;
    // Divides, since a rate is the price of one unit in zloty: 100.00 at a rate of 4 gives
    // 25.0000. A missing rate shows 0 in place of a division by zero.
    const auto at = [&](double rate) { return transform(rate == 0 ? 0 : amount / rate, "999 999 999 999.9999"); };
    message({"Na dzien` "_t + rates_.data_wal().text() + " wartos`c` w PLN "_t + transform(amount),
             "po przeliczeniu na walute` o symbolu "_t + rates_.waluta() + " wynosi: ", " ",
             "Wg kursu zakupu    : " + at(rates_.kurs_wal_z()), "Wg kursu sprzedax`y : "_t + at(rates_.kurs_wal_s()),
             "Wg kursu s`redniego : "_t + at(rates_.kurs_sred())});
}

void Register::choose_order()
{
    // The menu opens on the present order. A result of 0 means that nothing was chosen, and the
    // list stays as it is.
    const int chosen = menu({" Data i waluta ", " Waluta i data "}, "Porza`dek"_t, sorted_ == Sorted::by_date ? 1 : 2);
    if (chosen != 0)
        show(chosen == 1 ? Sorted::by_date : Sorted::by_currency);
}

void Register::print()
{
    // The report reads through its own cursor, so the list stays on its record.
    table::Waluty rate;
    Report report{".wal", {"Wykaz kurso`w walut"_t}};
    // Both orders go through records, so the printout keeps the limits of the screen to a currency
    // or to the bank's rates.
    report.order("Daty i waluty", [&] { return records(rate, Sorted::by_date); });
    report.order("Waluty i daty", [&] { return records(rate, Sorted::by_currency); });
    report.column("Data", rate.data_wal);
    report.column("Waluta", rate.waluta);
    // Rates are printed with all eight decimals, and a sum of them would mean nothing.
    report.column("Kurs zakupu", rate.kurs_wal_z).picture(rate_picture).not_totalled();
    report.column("Kurs sprzedax`y"_t, rate.kurs_wal_s).picture(rate_picture).not_totalled();
    report.column("Kurs s`redni"_t, rate.kurs_sred).picture(rate_picture).not_totalled();
    report.column("Data wprowadzenia", rate.data_akt);
    report.column("Kurs NBP", [&] { return rate.kurs_nbp() == "T"; });
    report.column("Bank", rate.bank);
    report.print();
}

}

void ed_walut()
{
    edit_rates({});
}

void edit_rates(const RatePick& which)
{
    Register{which, false}.run();
}

std::optional<Rate> pick_rate(const RatePick& which)
{
    Register rates{which, true};
    // The rate is copied out while the Register, and with it the cursor, still exists.
    return rates.run() ? std::optional{rates.chosen()} : std::nullopt;
}

// A currency exists here when at least one rate of it is stored; the dictionary isn't consulted.
// Zloty passes without a search, because it has no rates.
bool exist_wal(std::string_view currency)
{
    return is_pln(currency) || table::Waluty{}.by_currency_and_date.seek(currency) ||
           refuse({"Symbol waluty "_t + std::string{currency} + " nie istnieje w bazie walut !"_t});
}

}
