/*
 * Runs the screen that lists the accounts of a year, both for editing the chart and for picking an
 * account. Pl_kont opens the tables, tries to settle a typed number without a list, and otherwise
 * puts the account record near that number and runs a Chart over it. The kind in AccountPick
 * selects a row of the kinds table, which gives the orders and the key that limit the list; the
 * other members of the pick steer which commands are offered. Pl_kont and the Chart share one
 * account record, the cursor: moving it changes which account the next command works on.
 */
#include "accounting/accounts/chart.h"

#include "accounting/accounts/account_deletion.h"
#include "accounting/accounts/account_form.h"
#include "accounting/accounts/account_list.h"
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/balance_window.h"
#include "accounting/accounts/bulk_changes.h"
#include "accounting/accounts/journal_lines.h"
#include "accounting/accounts/months.h"
#include "accounting/accounts/year_status.h"
#include "contractors/contractor_card.h"
#include "contractors/contractors.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/memo.h"
#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_obr.h"
#include "tables/fk_stat.h"

#include <algorithm>
#include <stdexcept>

namespace dorva {

namespace {

using Account = table::FkKonta;

// Member pointers let the table of kinds be constant and serve whichever account record is passed
// in.
struct Orders {
    Order Account::*by_number, Account::*by_name;
};
constexpr Orders plain{&Account::by_number, &Account::by_name};
constexpr Orders by_level{&Account::by_level_and_number, &Account::by_level_and_name};
constexpr Orders by_settlement{&Account::by_settlement_and_number, &Account::by_settlement_and_name};
constexpr Orders by_cost{&Account::by_cost_circle_and_number, &Account::by_cost_circle_and_name};
// Both members name the same order, so this kind stays sorted by number even when the cursor is in
// another column.
constexpr Orders by_definition{&Account::by_cost_definition_and_number, &Account::by_cost_definition_and_number};

struct Kind {
    std::string_view code;
    Orders orders;
    std::string_view key; // the part of the orders' keys that follows the year
    Text name;
};
// A key is matched with the start of what follows the year: in "Ta" the T is the flag of the
// order, settlement or cost, and the a is the analytic level. The first two rows have an empty key
// and take in the whole year; they differ in their code, by which the screen tells editing from
// picking.
constexpr Kind kinds[]{
    {account_kind::whole_chart, plain, "", ""_t},
    {account_kind::any, plain, "", ""_t},
    {account_kind::analytic, by_level, "a", "analityczne"_t},
    {account_kind::synthetic, by_level, "s", "syntetyczne"_t},
    {account_kind::settlement_analytic, by_settlement, "Ta", "analityczne rozrachunkowe"_t},
    {account_kind::other_analytic, by_settlement, "Na", "analityczne nierozrachunkowe"_t},
    {account_kind::settlement_synthetic, by_settlement, "Ts", "syntetyczne rozrachunkowe"_t},
    {account_kind::other_synthetic, by_settlement, "Ns", "syntetyczne nierozrachunkowe"_t},
    {account_kind::cost_analytic, by_cost, "Ta", "kosztowe analityczne"_t},
    {account_kind::cost_synthetic, by_cost, "Ts", "kosztowe syntetyczne"_t},
    {account_kind::cost_circle, by_definition, "k", "z kre`gu kosztowego"_t},
};

// An unknown code throws instead of falling back to a wider list.
const Kind& kind_of(std::string_view code)
{
    const auto found = std::ranges::find(kinds, code, &Kind::code);
    if (found == std::end(kinds))
        throw std::invalid_argument{"no kind of accounts: " + std::string{code}};
    return *found;
}

Range accounts_of(Account& account, std::string_view year, const Kind& kind, bool by_name = false)
{
    Order& order = account.*(by_name ? kind.orders.by_name : kind.orders.by_number);
    return order.range(p_przds, books_keeper(), year).beginning_with(kind.key);
}

// Puts the cursor on the first account of a kind that has this number or a later one; without one, on the last.
void go_near(Account& account, std::string_view year, const Kind& kind, std::string_view number)
{
    // Both ranges work on the same record: later walks the year by number, and offered accepts the
    // first of those accounts that belongs to the kind. A list of synthetic accounts that is given
    // an analytic number thus opens at the next synthetic one.
    Range offered = accounts_of(account, year, kind);
    Range later = account.by_number.range_between({p_przds, books_keeper(), year, number}, {p_przds, books_keeper(), year});
    while (later.next())
        if (offered.go(account.number()))
            return;
    offered.last();
}

void tell_of_no_accounts(std::string_view year, const AccountPick& pick)
{
    const std::string none = "W roku " + std::string{year} + " nie zdefiniowano kont analitycznych.";
    if (pick.for_generator)
        message(
            {none, "Przed uruchomieniem generatora nalex`y utworzyc` co najmniej"_t, "jedno analityczne konto rozrachunkowe!"});
    else
        message({none, "Dodanie konta przeciwstawnego nie jest mox`liwe !"_t});
}

// One run of the list. It holds references to the caller's record and to the pick, so both must
// outlive it; after run returns true, the caller reads the choice from that record.
class Chart {
public:
    Chart(Account& account, std::string_view year, const AccountPick& pick, AmountsIn panel_in);
    // Showing or choosing a contractor moves the shared kontrahe record, so it is put back where
    // the caller had it.
    ~Chart() { kontrahe.go(contractor_before_); }
    bool run(); // true: the cursor is on the chosen account

private:
    bool picks() const { return pick_.kind != account_kind::whole_chart; }
    std::string title() const;
    Text hints() const;
    void add_columns();
    void show_for_column();
    void offer_commands();
    void offer_upkeep();
    Screen::Action in_open_year(Screen::Action action) const;

    void choose();
    void add(std::string_view contractor = {});
    void add_first();
    void edit();
    void renumber();
    void describe();
    void change_opposites(OppositeChange change, int code, std::string_view remark);
    void delete_matching();
    void go_to_contractor();
    void show_contractor();
    void show_balance(bool with_unbooked);
    void show_journal_lines();

    // Counts from 0 in the order of add_columns, so it must change when a column is inserted
    // before this one.
    static constexpr int contractor_column = 5;

    Account& account_;
    const std::string year_;
    const AccountPick& pick_;
    const Kind& kind_ = kind_of(pick_.kind);
    const RecordNumber contractor_before_ = kontrahe.number(); // the caller may be a list of contractors
    table::Kontrahe contractor_;
    AmountsIn balance_in_ = AmountsIn::pln; // chosen last for a month's balance
    bool chosen_ = false;

    // These two come last because members are initialised in the order of declaration: title()
    // reads year_, pick_ and kind_, hints() reads pick_, and screen_ is built on list_.
    Browse list_{account_, 3, 11};
    Screen screen_{list_, title(), hints()};
};

Chart::Chart(Account& account, std::string_view year, const AccountPick& pick, AmountsIn panel_in)
    : account_{account}, year_{year}, pick_{pick}
{
    add_columns();
    show_for_column();
    screen_.details([this, panel_in](Window& panel) { Pokaz_cos(panel, account_, {working_month(), panel_in}); });

    // In the contractor column F2 shows the contractor and needs an analytic settlement account;
    // for the other columns offer_upkeep binds the same key to the journal lines. The two
    // conditions never hold together.
    const auto on_tied_column = [this] {
        return list_.current_column() == contractor_column && !is_synthetic(account_.konto()) && is_settlement_account(account_);
    };
    screen_.on(
        {key::f2}, [this] { show_contractor(); }, on_tied_column);
    screen_.on({key::ctrl_f5}, [this] { describe(); });
    if (picks())
        screen_.on({key::enter, key::ctrl_enter, key::ctrl_w}, [this] { choose(); });
    else
        screen_.may_leave(leave_screen);
    if (pick_.commands)
        offer_commands();
    if (pick_.commands && !picks())
        offer_upkeep();
}

std::string Chart::title() const
{
    if (!picks())
        return "Edycja planu kont. Rok " + year_;
    if (pick_.for_generator)
        return "Wybierz konto rozrachunkowe (analityczne). Rok " + year_;
    if (!pick_.commands)
        return "Wybierz konto przeciwstawne (analityczne). Rok " + year_;
    return "Wybierz konto " + kind_.name + ". Rok " + year_;
}

Text Chart::hints() const
{
    if (!picks())
        return "Enter/F4-Edycja,Ctrl+F2-Stan,Alt+F2-Stan+dok.niezaksie`gowane,Ctrl+F6-Zbiorcze dodawanie gl`o`wnych znaczniko`w,"
               "Alt+F8-zbiorcze dodawanie dodatkowych znaczniko`w,Ctrl+F8-Zbiorcze dodawanie znaczniko`w PD,F3-Sel,Ins-Dodaj,"
               "Del/F8-Kasuj,F2/F6/F7/F9-?,Esc/Ctrl+W-Wyjs`cie"_t;
    if (pick_.for_generator || !pick_.commands)
        return "Enter/Ctrl+W-Wybo`r,Esc-Rezygnacja"_t;
    return "Ctrl+F2-Stan,Alt+F2-Stan+dok.niezaksie`gowane,Ctrl+F7-Kontr,F4-Edycja,F3-Sel,Ins-Dod,Enter/Ctrl+W-Wybo`r,Esc-Rez"_t;
}

void Chart::add_columns()
{
    const auto add = [this](std::string_view heading, const auto& value) {
        list_.column(heading, value).entered([this] { show_for_column(); });
    };
    const auto yes_no = [](bool flag) { return std::string{flag ? "Tak" : "Nie"}; };
    add("Nr konta", [this] { return Zwroc_konto(account_.konto()); });
    add("Nazwa konta", account_.nazwa);
    add("Aktualizacja", account_.data_akt);
    add("Konto przeciwstawne", [this] { return Zwroc_konto(account_.kontp()); });
    add("Koszt Bilans Rozrach", [this, yes_no] {
        // An empty status counts as being in the trial balance; a value other than T takes the
        // account out.
        const bool in_trial_balance = account_.status.empty() || account_.status() == "T";
        return " " + yes_no(is_cost_account(account_)) + "   " + yes_no(in_trial_balance) + "   " +
               yes_no(is_settlement_account(account_));
    });
    add("Skro`t i nazwa kontrahenta"_t, [this] {
        // The contractor of a line is looked up in contractor_, so that drawing the list does not
        // move kontrahe.
        contractor_.by_number.seek(p_przds, account_.kontrahent);
        return contractor_.skrot() + " " + first(contractor_.nazwa(), 40);
    });
    list_.freeze(1);
}

// Sorts the list by number while the cursor is in the first column, else by name.
void Chart::show_for_column()
{
    const bool by_name = list_.current_column() > 0;
    list_.show(accounts_of(account_, year_, kind_, by_name), by_name ? "Nazwa konta" : "Nr konta");
}

Screen::Action Chart::in_open_year(Screen::Action action) const
{
    // The year is checked when the key is pressed, not when it is bound, so the answer is current
    // even if the list has been open for long.
    return [this, action] {
        if (may_change_year(year_))
            action();
    };
}

void Chart::offer_commands()
{
    screen_.on({key::ctrl_f7}, [this] { go_to_contractor(); });
    screen_.on({key::ctrl_f2}, [this] { show_balance(false); });
    screen_.on({key::alt_f2}, [this] { show_balance(true); });
    screen_.on({key::f3}, [this] { list_.select_by("Warunek selekcji: "); });
    screen_.on({key::enter, key::f4}, in_open_year([this] { edit(); }));
    screen_.on({key::ins}, in_open_year([this] {
                   if (ask("Czy dodac` nowe konto ?"_t))
                       add();
               }));
    screen_.when_empty([this] { add_first(); });
}

void Chart::offer_upkeep()
{
    const auto change = [this](int key, Screen::Action action) { screen_.on({key}, in_open_year(std::move(action))); };
    screen_.on(
        {key::f2}, [this] { show_journal_lines(); }, [this] { return list_.current_column() != contractor_column; });
    change(key::f6, [this] { change_opposites(OppositeChange::clear, 4004, "Zbiorcze zerowanie kont przec. "); });
    change(key::f7, [this] { change_opposites(OppositeChange::attach, 4005, "Zbiorcze dodanie konta przec. "); });
    change(key::f9, [this] { change_opposites(OppositeChange::detach, 4006, "Zbiorcze usuniecie konta przec."); });
    change(key::ctrl_f6, [this] { Ustaw_znacz(year_, Marker::main); });
    change(key::alt_f8, [this] { Ustaw_znacz(year_, Marker::additional); });
    change(key::ctrl_f8, [this] { Ustaw_znacz(year_, Marker::income_tax); });
    change(key::del, [this] { delete_account(account_); });
    change(key::f8, [this] { delete_matching(); });
    if (qenconfig() == program::accounting)
        change(key::shift_f9, [this] { renumber(); });
}

void Chart::choose()
{
    // A number that starts with an asterisk covers the whole chart and is refused unless the
    // caller has allowed it.
    if (account_.konto().starts_with('*') && !pick_.whole_chart_account)
        return message("Brak mox`liwos`ci wyboru konta "_t + Zwroc_konto(account_.konto()) + " !");
    // An empty list has no account to hand back, so leaving it this way counts as giving up.
    chosen_ = !list_.empty();
    screen_.leave();
}

void Chart::add(std::string_view contractor)
{
    if (add_account(account_, {year_, kind_.code, contractor}))
        log_operation(4002, "Dodanie konta " + account_.konto());
}

void Chart::add_first()
{
    list_.select(""); // the last account of a selection may have been deleted
    // Asks again after an add that left the list empty; the loop ends when there is an account,
    // the year may not be changed or the user declines.
    while (list_.range().empty() && may_change_year(year_) &&
           confirm(true, "Czy dodac` nowe konto ?"_t, {"Brak zdefiniowanych kont w roku " + year_ + " !"}))
        add();
}

void Chart::edit()
{
    // The reservation lasts until the end of the method, so it covers both the question and the
    // form; without it the user is not even asked.
    const Reservation reserved{account_};
    if (reserved && ask("Czy zmienic` dane konta ?"_t) && edit_account(account_))
        log_operation(4003, "Edycja konta " + account_.konto());
}

void Chart::renumber()
{
    if (account_.konto().starts_with('*'))
        message("Brak mox`liwos`ci zmiany nr konta !"_t);
    else
        Zmien_nr_konta();
}

void Chart::describe()
{
    if (edit_memo(account_.opis, "Nr konta: " + Zwroc_konto(account_.konto())))
        log_operation(4011, "Edycja opisu konta " + account_.konto());
}

void Chart::change_opposites(OppositeChange change, int code, std::string_view remark)
{
    if (Daj_przeciwne(year_, change))
        log_operation(code, remark);
}

void Chart::delete_matching()
{
    if (!delete_matching_accounts(year_))
        return;
    // The account under the cursor may be among those deleted, so it is left before the list is
    // built again.
    account_.leave();
    show_for_column();
}

void Chart::go_to_contractor()
{
    contractor_.by_number.seek(p_przds, is_settlement_account(account_) ? account_.kontrahent() : "");
    std::string short_code = contractor_.skrot(), number = contractor_.kontrahent();
    if (!f_kontrah(short_code, number, {.always_list = true, .accounts = false}))
        return;
    // A separate record, so that the main list stays where it is when the user gives up or the
    // contractor has no account.
    Account his;
    Range accounts = settlement_accounts(his, year_, number);
    if (!accounts.first())
        return message("Wybrany kontrahent nie ma skojarzonego konta w planie kont !");
    const std::string title = "Kontrahent: " + short_code + " " + first(kontrahe.nazwa(), 40);
    if (accounts.count() > 1 && !choose_account(his, accounts, {title, "Enter-Wybo`r konta,Esc-Rezygnacja"_t, "Numer konta"}))
        return;
    // The selection is dropped first, as the account found may not be part of it.
    list_.select("");
    account_.go(his.number());
}

void Chart::show_contractor()
{
    if (kontrahe.by_number.seek(p_przds, account_.kontrahent))
        show_kontrah(kontrahe);
    else
        message("Konto " + Zwroc_konto(account_.konto()) + " nie jest skojarzone z kontrahentem !");
}

void Chart::show_balance(bool with_unbooked)
{
    // Without unbooked lines the currency is asked for and remembered; with them the remembered
    // one is used without a question. A currency chosen with Ctrl+F2 thus also holds for the next
    // Alt+F2, and giving up the question sets it back to PLN.
    if (!with_unbooked) {
        const auto in = Fk_large();
        balance_in_ = in.value_or(AmountsIn::pln);
        if (!in)
            return;
    }
    if (const auto month = pick_month(year_))
        Pokaz_cos(capitalised(month_and_year(year_, *month)), account_, {*month, balance_in_, with_unbooked});
}

void Chart::show_journal_lines()
{
    if (is_synthetic(account_.konto()))
        message("Przegla`d obroto`w jest mox`liwy tylko dla kont analitycznych !"_t);
    else if (!has_journal_lines(account_))
        message("Brak obroto`w na koncie "_t + Zwroc_konto(account_.konto()) + " w roku " + year_ + " !");
    else
        Show_obr(account_);
}

bool Chart::run()
{
    // The caller may want an account added for a contractor before the list opens. The list
    // follows whether or not the add succeeds. When the year may not be changed, it still opens if
    // it has accounts to choose from.
    if (pick_.commands && !blank(pick_.add_for_contractor)) {
        if (may_change_year(year_))
            add(pick_.add_for_contractor);
        else if (list_.empty())
            return false;
    }
    screen_.run();
    return chosen_;
}

}

void Pl_kont(std::string_view year)
{
    std::string none;
    // The number is a throwaway: editing starts without a typed one, and since the keys that
    // choose are not bound for this kind, none comes back.
    Pl_kont(year, none, {.kind = account_kind::whole_chart});
}

bool Pl_kont(std::string_view year, std::string& number, const AccountPick& pick)
{
    const Kind& kind = kind_of(pick.kind);
    const bool picks = pick.kind != account_kind::whole_chart;
    const std::string typed = first(number, account_width);
    Account account;
    table::FkStat status;
    table::FkObr turnover;
    if (!open_tables({&account, &status, &turnover, &kontrahe}))
        return false;
    // The first account of the kind whose number begins with the typed text is taken at once, so a
    // typed "2011" can stand for a full number of 14 characters. With always_list the user sees
    // the list even then.
    if (picks && !pick.always_list && accounts_of(account, year, kind).beginning_with(typed).first()) {
        number = account.konto();
        return true;
    }

    const Loaded settings{fk, p_przds(), p_zkld()};
    // Picking shows the panel in PLN without a question; editing may ask, and giving up there ends
    // the call before the list is shown.
    const auto panel_in = picks ? AmountsIn::pln : Fk_large();
    if (!panel_in)
        return false;
    Zrob_statusy(year);
    // Without commands the user cannot add an account from the list, so an empty one ends in a
    // message.
    if (!pick.commands && accounts_of(account, year, kind).empty()) {
        tell_of_no_accounts(year, pick);
        return false;
    }
    go_near(account, year, kind, typed);
    if (!Chart{account, year, pick, *panel_in}.run())
        return false;
    number = account.konto();
    return true;
}

}
