/*
 * Runs the form in which an account is added or edited, and stores the result. AccountForm binds
 * the fields to a detached copy, and run() repeats the main form until finish() succeeds or the
 * user presses Esc. finish() asks for the opposite account and the contractor, then store() calls
 * write(), again if the sums were locked. write() repeats the checks under locks, copies the
 * entries into a freshly read record and passes the change of the opening balance on to the sums
 * above. The caller's cursor moves only after the commit.
 */
#include "accounting/accounts/account_form.h"

#include "accounting/accounts/account_fields.h"
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/markers.h"
#include "accounting/accounts/turnovers.h"
#include "accounting/accounts/year_status.h"
#include "contractors/contractors.h"
#include "contractors/picks.h"
#include "currency/rate_register.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_cjpk.h"

#include <algorithm>

namespace dorva {

namespace {

using Account = table::FkKonta;

const Codes yes_or_no{{"T", "Tak"}, {"N", "Nie"}};

// An empty flag counts as "N" and any value other than "N" as "T", so the coded fields start on
// one of their two codes.
std::string_view set_unless_no(const TextField& flag)
{
    return flag.empty() || flag() == "N" ? "N" : "T";
}

// The contractor to whom a settlement account is tied, as the form holds him.
struct Link {
    std::string number, short_code;
    std::string account_name; // proposed
};

// The proposed name joins the short code and the name: "ALFA" and "Alfa Trade" give "ALFA Alfa
// Trade".
Link link_to(std::string_view number)
{
    table::Kontrahe contractor;
    contractor.by_number.seek(p_przds, number);
    return {contractor.kontrahent(), contractor.skrot(), trim(contractor.skrot()) + " " + trim(contractor.nazwa())};
}

// Whether the user wants the contractor, although other accounts are tied to that contractor.
bool may_tie_again(std::string_view year, const Link& link)
{
    // The heading is the first line, so the loop stops at 16 lines, 15 of them accounts. If only
    // the heading is left, nobody else is tied to the contractor and no question is asked.
    constexpr std::size_t most_listed = 15;
    Lines lines{"Kontrahent o skro`cie: "_t + trim(link.short_code) + " jest jux` skojarzony z kontami:"_t};
    Account other;
    for (Range tied = settlement_accounts(other, year, link.number); lines.size() <= most_listed && tied.next();)
        lines.push_back(Zwroc_konto(other.konto()));
    return lines.size() == 1 || confirm(false, "Czy skojarzyc` kontrahenta z kontem ?"_t, lines);
}

// Holds one session with the form. `opened_` keeps the record as it was, `edited_` and `number_`
// take the typing, and `link_` follows the chosen contractor. All of them survive a return to the
// main form, so the user goes on from his last entries.
class AccountForm {
public:
    AccountForm(Account& account, const NewAccount* added);
    bool run();

private:
    bool synthetic() const { return is_synthetic(number_); }
    // Compared with the record as opened, not as it is now, which tells the user's changes from
    // those of other stations. A flag that was empty and became "N" in the constructor counts as
    // entered and is stored.
    bool is_entered(TextField Account::*field) const { return added_ || (edited_.*field)() != (opened_.*field)(); }
    std::string hints() const;
    void add_number();
    void add_balances();
    void add_flags();
    void add_markers();
    void propose_number(bool next);

    bool ask_for_partners();
    bool ask_for_contractor();
    void name_after_contractor();
    void forget_settlement_choice();

    // `overtaken` means that the year was closed or the number taken in the meantime. Only
    // `sums_locked` makes store() offer another try.
    enum class Written { yes, no, overtaken, opposite_gone, sums_locked };
    bool finish();
    bool store(bool rebuild);
    Written write(bool rebuild);
    void copy_entries(Account& stored) const;

    // The order of the members matters, as they are initialized in it: the detached copies need
    // `account_`, `link_` and `picks_` start from `first_link_`, and `page_` and hints() read
    // `added_`.
    Account& account_;
    const NewAccount* const added_; // null: an account is edited
    const std::string year_;
    const Account opened_ = detached(account_);
    Account edited_ = detached(account_);
    // The number is typed here, not in `edited_.konto`. Its picture is kept because
    // propose_number() counts the places in it.
    std::string number_, number_picture_;
    const Link first_link_;
    Link link_ = first_link_;
    const ContractorPicks picks_{first_link_.number};

    Window page_{full_screen, added_ ? "Nowe" : "Edycja", Window::Kind::screen};
    Form form_{{2, 5, 14, 75}, "Wprowadz` dane konta"_t, hints()};
};

AccountForm::AccountForm(Account& account, const NewAccount* added)
    : account_{account}, added_{added}, year_{added ? std::string{added->year} : account.rok()},
      first_link_{link_to(added ? std::string{added->contractor} : account.kontrahent())}
{
    // A new account for a contractor starts as a settlement account with 2 and zeros for its
    // number; any other starts with zeros alone.
    if (added_) {
        const bool for_contractor = !blank(added_->contractor);
        edited_.clear();
        edited_.konto = fit(for_contractor ? "2" : "", account_width, '0');
        edited_.nazwa = first_link_.account_name;
        edited_.rozrach = for_contractor ? "T" : "N";
        edited_.regula = "1";
    }
    number_ = edited_.konto();
    for (TextField* flag : {&edited_.krag, &edited_.rozrach, &edited_.blokada_k})
        *flag = set_unless_no(*flag);
    // Unlike the flags above, an empty status counts as yes.
    edited_.status = edited_.status.empty() || edited_.status() == "T" ? "T" : "N";

    add_number();
    form_.field(5, 7, "Nazwa: ", edited_.nazwa);
    add_balances();
    add_flags();
    add_markers();
    form_.abandon(leave_form);
}

std::string AccountForm::hints() const
{
    if (!added_)
        return (fk_waluta() ? "F2-Waluty,F4-Znaczniki," : "F4-Znaczniki,") + confirm_hints;
    return (fk_waluta() ? "F2-Ostatni nr konta/Waluty" : "F2-Ostatni nr konta") +
           ",Ctrl_W/Enter-Potwierdzenie,F3-Ostatni nr konta zwie`kszony o 1,F4-Znaczniki,Esc-Rezygnacja"_t;
}

void AccountForm::add_number()
{
    // An existing number is only a label, so nothing in the form can change it.
    if (!added_) {
        form_.label(4, 7, "Numer:");
        form_.label(4, 14, Zwroc_konto(number_), Colour::bold);
        return;
    }
    form_.label(4, 35, "CTRL+Y", Colour::bold);
    form_.label(4, 41, "-Kasowanie danych od kursora");
    auto& item = form_.field(4, 7, "Numer: ", number_);
    const auto follow_first_digit = [this, &item] { item.picture(number_picture_ = account_picture(number_)); };
    follow_first_digit();
    item.on(key::f2, [this] { propose_number(false); }).on(key::f3, [this] { propose_number(true); });
    item.leave([this, follow_first_digit] {
        // One asterisk at the end is enough: "201*" becomes 201 with asterisks up to the full
        // width. This has to precede the checks, as Nr_ko_pic() takes no blanks behind an
        // asterisk.
        if (rtrim(number_).ends_with('*'))
            number_ = synthetic_over(rtrim(number_));
        follow_first_digit();
        // The characters are checked first, so Z_valid_a() gets only a well-formed number.
        return Nr_ko_pic(number_) && Z_valid_a(year_, number_, true, added_->kind);
    });
}

// The last number that begins with what stands before the cursor, or the one after it.
void AccountForm::propose_number(bool next)
{
    if (number_[0] == '*')
        return;
    // Skips the "@R " of the picture and takes the mask up to the cursor. With XXX-XXX and a caret
    // of 5 this is "XXX-X", so four characters of the number stand before the cursor, the
    // separator not counted.
    const std::string before_cursor = part(number_picture_, number_picture_.find(' ') + 1, form_.caret());
    // At the very beginning of the field `typed` is 0, but the search still needs the first digit,
    // hence at least 1 in `kept`.
    const auto typed = static_cast<std::size_t>(std::ranges::count(before_cursor, 'X')), kept = std::max<std::size_t>(typed, 1);
    Account last;
    // A synthetic number is proposed only from synthetic ones, an analytic number from analytic
    // ones.
    const std::string_view level = synthetic() ? account_level::synthetic : account_level::analytic;
    if (!last.by_level_and_number.seek_last(p_przds, books_keeper(), year_, level, beginning(first(number_, kept))))
        return;
    std::string proposed = last.konto();
    // F2 takes the last number itself, F3 raises it behind the kept characters. If that fails or
    // changes nothing, the field and the cursor stay as they are.
    if ((next && !NastKonto(proposed, kept)) || proposed == number_)
        return;
    number_ = proposed;
    for (std::size_t place = 0; place < typed; ++place) // a new value is edited from its beginning: the cursor goes back
        push_key(key::right);
}

void AccountForm::add_balances()
{
    const auto add = [this](int row, std::string_view label, MoneyField& pln, MoneyField& currency) {
        // A function, not a value: the number may turn synthetic or analytic while the form is
        // open, and the balance fields have to follow.
        const auto analytic = [this] { return !synthetic(); };
        form_.field(row, 7, label, pln).picture(money_picture).editable(analytic);
        if (fk_waluta())
            form_.field(row, 50, fk_symb_wa() + ": ", currency)
                .picture(money_picture)
                .editable(analytic)
                .on(key::f2, ed_walut)
                .on(key::f3, ed_walut);
    };
    add(6, "Bilans otwarcia (Wn): ", edited_.bilans_wn, edited_.wbilans_wn);
    add(7, "Bilans otwarcia (Ma): ", edited_.bilans_ma, edited_.wbilans_ma);
}

void AccountForm::add_flags()
{
    form_.coded(8, 7, "Konto kosztowe: ", edited_.krag, yes_or_no);
    form_.coded(8, 34, "Konto rozrachunkowe: ", edited_.rozrach, yes_or_no);
    form_.coded(9, 7, "Uwzgle`dniane w bilansie pro`bnym: "_t, edited_.status, yes_or_no);
    form_.coded(9, 51, "Blokada konta: ", edited_.blokada_k, yes_or_no).editable([this] { return !synthetic(); });
    form_.field(10, 7, "Indywidualna regul`a zamknie`cia roku: "_t, edited_.regula).picture("9").leave([this] {
        return edited_.regula() >= "1" && edited_.regula() <= "4";
    });
    form_.field(10, 49, "Wynikowe: ", edited_.wynikowe);
}

void AccountForm::add_markers()
{
    // The lookups work on a string, so the field is copied out and written back, even when the
    // marker is refused. The field is held by reference and belongs to `edited_`, which lives as
    // long as the form.
    const auto look_up = [](auto lookup, std::string_view kind, TextField& field) {
        return [lookup, kind, &field] {
            std::string marker = field();
            const bool accepted = lookup(kind, marker);
            field = marker;
            return accepted;
        };
    };
    const auto add = [&](int row, std::string_view label, std::string_view kind, TextField& field) {
        form_.field(row, 7, label, field).leave(look_up(ok_znacznik, kind, field)).on(key::f4, look_up(SlowZnCJPK, kind, field));
    };
    add(11, "Znacznik konta: ", marker_kind::general, edited_.znacznik);
    add(12, "Dodatkowy znacznik konta: ", marker_kind::general, edited_.znacz_dod);
    add(13, "Znacznik konta PD: ", marker_kind::income_tax, edited_.znacz_pd);
    // Set on the form as a whole; the three marker fields have F4 handlers of their own.
    form_.on(key::f4, look_up(SlowZnCJPK, marker_kind::income_tax, edited_.znacz_pd));
}

// The opposite account, then the contractor of a settlement account. False: back to the main form.
bool AccountForm::ask_for_partners()
{
    // Worked on as a string, because the lookup and the form need one.
    std::string opposite = edited_.kontp();
    Form form{{15, 5, 18, 75}, "Konto przeciwstawne", "F2-Konta,F8-Zeruj konto przeciwstawne," + confirm_hints};
    // A blank number is accepted as no opposite account. Any other must be found and must differ
    // from the account itself; both are of the full width, so they can be compared directly.
    opposite_account_field(form, 17, 30, year_, opposite).on(key::f8, [&] { opposite = fit("", account_width); }).leave([&] {
        return blank(opposite) ||
               (pick_opposite_account(year_, opposite) &&
                (opposite != number_ || refuse({"Edytowane konto i konto przeciwstawne nie moga` byc` sobie ro`wne !"_t})));
    });
    const bool accepted = form.run() != key::esc;
    // Kept after Esc too, so the form shows it again when the user comes back.
    edited_.kontp = opposite;
    if (!accepted)
        forget_settlement_choice();
    return accepted && (!is_settlement_account(edited_) || ask_for_contractor());
}

bool AccountForm::ask_for_contractor()
{
    // The contractor of a new account is only a proposal. Starting from an empty link makes even
    // that one pass through may_tie_again(), while an edited account may keep its own contractor
    // unasked.
    const Link stored = added_ ? link_to({}) : first_link_;
    const ContractorPick pick{.settlements = true, .accounts = false};
    Form form{{19, 5, 22, 75}, "Skojarzony kontrahent", "F2-Kontrahenci,F8-Nadaj nazwe` konta,"_t + confirm_hints};
    auto& item = contractor_field(form, 21, 7, "Skro`t: "_t, link_.short_code, link_.number, pick);
    item.on(key::f8, [this] { name_after_contractor(); }).leave([&] {
        // Neither a short code nor a contractor: the settlement account stays untied.
        if (blank(link_.short_code) && !is_contractor(link_.number))
            return true;
        if (!f_kontrah(link_.short_code, link_.number, pick))
            return false;
        if (link_.number == stored.number || may_tie_again(year_, link_))
            return true;
        // After a refusal the field goes back to the stored contractor, or to none for a new
        // account, and is not left.
        link_ = stored;
        return false;
    });
    if (form.run() != key::esc)
        return true;
    link_ = first_link_;
    forget_settlement_choice();
    return false;
}

void AccountForm::name_after_contractor()
{
    if (!is_contractor(link_.number))
        return;
    // The code in the field may have been typed without being looked up. If it differs from that
    // of the contractor behind `link_.number`, the name would come from the wrong one, so the user
    // is told to pick first.
    const Link chosen = link_to(link_.number);
    if (chosen.short_code != link_.short_code)
        return message({"Brak mox`liwos`ci nadania nazwie konta skro`tu i nazwy kontrahenta."_t,
                        "Nacis`nij najpierw klawisz F2 i wybierz kontrahenta z listy !"_t});
    if (!confirm(true, "Czy nadac` nazwie konta skro`t i nazwe` wybranego kontrahenta !"_t))
        return;
    edited_.nazwa = chosen.account_name;
    // The main form is not running now and would not show the new name by itself. Column 14 is the
    // label's column 7 plus the 7 characters of "Nazwa: ".
    form_.window().print(5, 14, edited_.nazwa(), Colour::field);
}

// After Esc an edited account gets back the settlement flag of its record, so the next round does
// not ask for a contractor because of an abandoned choice. A new account has no earlier flag and
// keeps its own.
void AccountForm::forget_settlement_choice()
{
    if (!added_)
        edited_.rozrach = set_unless_no(account_.rozrach);
}

// Everything that follows the main form. False: back to it.
bool AccountForm::finish()
{
    // Synthetic accounts skip the partner forms; they have neither an opposite account nor a typed
    // balance.
    if (!Spr_konto(year_, number_, added_) || (!synthetic() && !ask_for_partners()))
        return false;
    if (edited_.nazwa.empty())
        return refuse({"Nazwa konta nie mox`e byc` pusta!"_t});
    // A new synthetic account has its sums built at once, since accounts below it may already
    // exist.
    if (added_)
        return !Nast_rok_z(year_) && store(synthetic());
    if (!synthetic())
        return store(false);
    // Answer 1 stores and rebuilds the sums, 2 stores without that, and 3 returns to the form.
    const int answer =
        choose("Czy wykonac` operacje` ?"_t, {"Tak", "Nie", "Powro`t do edycji konta"_t}, 2,
               {"Czy dokonac` powto`rnego przeliczenia bilanso`w otwarcia"_t,
                "i obroto`w w skali "_t + year_ + " roku dla edytowanego", "konta syntetycznego o nr: " + Zwroc_konto(number_)});
    return answer != 3 && store(answer == 1);
}

bool AccountForm::store(bool rebuild)
{
    const Lines sums_locked{synthetic() ? "Bilansy otwarcia i obroty konta syntetycznego"_t
                                        : "Bilansy otwarcia i obroty nadrze`dnych kont syntetycznych"_t,
                            (synthetic() ? "o nr: " : "dla konta analitycznego o nr: ") + Zwroc_konto(number_),
                            "nie zostal`y prawidl`owo uaktualnione"_t, "z powodu blokady sieciowej pliko`w !"_t};
    Written written;
    do
        written = write(rebuild);
    while (written == Written::sums_locked && confirm(true, "Czy powto`rzyc` operacje` ?"_t, sums_locked));
    // `overtaken` has two causes. If the year can still be changed, it must have been the number.
    if (written == Written::overtaken && may_change_year(year_))
        Spr_konto(year_, number_); // tells that the number is taken
    if (written == Written::opposite_gone)
        message("Konto przeciwstawne usunie`to na innym stanowisku !"_t);
    return written == Written::yes;
}

// One attempt to store. Every step that can fail comes before the commit, and a retry starts with
// a new record cursor and a new Transaction.
AccountForm::Written AccountForm::write(bool rebuild)
{
    const Notice notice{"aktualizacja konta " + Zwroc_konto(number_) + " ..."};
    Account stored;
    Transaction change;
    if ((is_settlement_account(edited_) && !lock_contractor(change, link_.number)) || !change.lock_all(stored))
        return Written::no;
    // The form ran without these locks, so another station may have closed the year or added the
    // number since the checks in finish().
    if (is_year_closed(year_) || (added_ && find_account(stored, year_, number_)))
        return Written::overtaken;
    // Looked for only if the user entered it; an opposite account left alone is not checked again.
    if (!synthetic() && is_entered(&Account::kontp) && !edited_.kontp.empty() && !find_account(stored, year_, edited_.kontp()))
        return Written::opposite_gone;
    // Both searches above may have moved `stored`, so it is set on its record only now.
    if (!(added_ ? change.append(stored) : stored.go(account_.number()) && change.lock(stored)))
        return Written::no;

    // Must be read before copy_entries() overwrites it. If the debit goes from 100 to 150, the
    // sums above get 50, not 150.
    const Amounts before = opening_balance(stored);
    copy_entries(stored);
    if (!Dod_fk_obr(year_, number_))
        return Written::sums_locked;
    if (!synthetic() && !Uaktualnij(stored, opening_balance(stored) - before))
        return Written::sums_locked;
    if (rebuild && !rebuild_synthetic(stored, {.shows_progress = true}))
        return Written::sums_locked;
    // Noted while `stored` is on the record, then used to place the caller's cursor once the
    // commit has succeeded.
    const RecordNumber record = stored.number();
    if (!change.commit())
        return Written::no;
    account_.go(record);
    return Written::yes;
}

// Copies only what the user has entered. Meanwhile other stations may have changed the description, the sums of a synthetic
// account, the markers or the opposite account.
void AccountForm::copy_entries(Account& stored) const
{
    // The key and the level are written once, when the account is added.
    if (added_) {
        stored.przeds = p_przds();
        stored.zaklad = books_keeper();
        stored.rok = year_;
        stored.konto = number_;
        stored.typ_konta = synthetic() ? account_level::synthetic : account_level::analytic;
        stored.data_akt = Date::today();
    }
    for (const auto field : {&Account::nazwa, &Account::rozrach, &Account::krag, &Account::status, &Account::blokada_k,
                             &Account::regula, &Account::znacznik, &Account::znacz_dod, &Account::znacz_pd, &Account::kontp})
        if (is_entered(field))
            stored.*field = edited_.*field;
    stored.wynikowe = edited_.wynikowe;
    stored.zaokrag = "M";
    // The tie is removed when the account is no longer a settlement account or has no contractor.
    stored.kontrahent = is_settlement_account(edited_) && is_contractor(link_.number) ? link_.number : "";
    // The balance fields of a synthetic account are left alone, as they hold sums of other
    // accounts.
    if (synthetic())
        stored.kontp = "";
    else
        set_opening_balance(stored, opening_balance(edited_));
}

bool AccountForm::run()
{
    while (form_.run() != key::esc)
        if (finish())
            return true;
    return false;
}

// The tables are opened before the form is built, because its constructor already reads the
// account.
bool run_form(Account& account, const NewAccount* added)
{
    table::FkCjpk markers;
    return open_tables({&account, &markers}) && AccountForm{account, added}.run();
}

}

bool add_account(table::FkKonta& account, const NewAccount& what)
{
    return run_form(account, &what);
}

bool edit_account(table::FkKonta& account)
{
    // The form compares with the record as opened, so it has to start from the current one.
    account.refresh();
    return run_form(account, nullptr);
}

bool Zmien_nr_konta()
{
    return false;
}

}
