/*
 * Deletes accounts, one under the cursor or all that match a pattern, as long as nothing uses
 * them. Both ways reserve the account and end in remove(), which repeats remove_unused() while a
 * lock is refused and the user agrees. One attempt takes its locks, tests the uses, takes the
 * opening balance out of the sums above, clears what depends on the number and erases the record
 * last, ahead of a single commit. An opening balance that would be lost is shown to the user
 * beforehand.
 */
#include "accounting/accounts/account_deletion.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/journal_lines.h"
#include "accounting/accounts/patterns.h"
#include "accounting/accounts/turnovers.h"
#include "accounting/accounts/year_status.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/program.h"
#include "tables/fk_algp.h"
#include "tables/fk_grupp.h"
#include "tables/fk_poz.h"
#include "tables/fk_s_poz.h"
#include "tables/matkonta.h"

#include <optional>

namespace dorva {

namespace {

// Where the account is used, as numbered lines for the user.
Lines uses_of(const table::FkKonta& account)
{
    // Further key parts follow the account number, like the "K" that the algorithm index takes.
    const auto named_in = [&](Order& order, auto... further) {
        return order.seek(p_przds, books_keeper(), account.rok, account.konto, further...);
    };
    table::FkGrupp group;
    table::FkAlgp algorithm;
    table::FkSPoz schema;
    // A cursor of its own: looking for accounts that name this one as opposite must not move
    // `account`.
    table::FkKonta other;
    // The && below spares a synthetic account the last three searches, the journal among them.
    const bool analytic = !is_synthetic(account.konto());
    const std::pair<bool, Text> places[]{
        {!account.krag_d.empty(), ") w kre`gu kosztowym"_t},
        {named_in(group.by_account), ") w grupach kont"_t},
        {named_in(algorithm.by_account, "K"), ") algorytmach"_t},
        {analytic && has_journal_lines(account), ") na dokumentach"_t},
        {analytic && named_in(schema.by_account), ") w bazie przesyl`o`w"_t},
        {analytic && named_in(other.by_opposite_account), ") jako przeciwstawne"_t},
    };
    Lines uses;
    // Only the places in use are counted, so an account found in groups and on documents gets "1)"
    // and "2)", not "2)" and "4)".
    for (const auto& [is_used, place] : places)
        if (is_used)
            uses.push_back(fit(std::to_string(uses.size() + 1) + place, 30));
    return uses;
}

// Empty when the account has no opening balance of its own: that of a synthetic one only sums up others.
Lines balance_warning(const table::FkKonta& account)
{
    const Amounts balance = opening_balance(account);
    if (is_synthetic(account.konto()) || balance == Amounts{})
        return {};
    const auto text = [](Sides sides) { return "Wn " + amount_text(sides.debit) + ", Ma " + amount_text(sides.credit); };
    Lines lines{"Z kontem " + rtrim(Zwroc_konto(account.konto())) + " zniknie jego bilans otwarcia:", text(balance.pln)};
    if (balance.currency != Sides{})
        lines.push_back("w walucie: " + text(balance.currency));
    return lines;
}

// remove() offers another try only for `locked`. A closed year, a use, a refused first lock or a
// failed commit all end as `impossible`.
enum class Removal { done, impossible, locked };

Removal remove_unused(table::FkKonta& account)
{
    table::FkPoz journal;
    Transaction change;
    if (!change.lock_all(account) || !change.lock(account) || !change.lock_all(journal)) // nobody posts to it meanwhile
        return Removal::impossible;
    const std::string year = account.rok(), number = account.konto();
    // Tested under the locks, because what was true when the user was asked may have changed
    // since.
    if (is_year_closed(year) || !uses_of(account).empty())
        return Removal::impossible;
    // The sums above take a difference: an opening debit of 500 is handed on as -500. A synthetic
    // account has no balance of its own to take out.
    if (!is_synthetic(number) && !Uaktualnij(account, Amounts{} - opening_balance(account)))
        return Removal::locked;
    if (!Kasuj_k(year, number) || !del_matkonta(year, number))
        return Removal::locked;
    change.erase(account);
    return change.commit() ? Removal::done : Removal::impossible;
}

// Each round is a new call with a new Transaction, so the locks and the tests for uses are
// repeated as well.
bool remove(table::FkKonta& account)
{
    Removal removal;
    do
        removal = remove_unused(account);
    while (removal == Removal::locked &&
           confirm(true, "Czy powto`rzyc` operacje` ?"_t, {"Nasta`pil`a rezygnacja z operacji z powodu blokady sieciowej !"_t}));
    return removal == Removal::done;
}

bool ask_for_pattern(std::string& pattern)
{
    Form form{{8, 23, 11, 57}, "Usuwanie kont wg wzorca", confirm_hints};
    pattern_field(form, 10, 33, {}, pattern, PatternOf::accounts);
    return run_pattern_form(form, PatternOf::accounts);
}

}

void delete_account(table::FkKonta& account)
{
    Lines about = balance_warning(account);
    about.insert(about.begin(), "Usuwanie konta jest operacja` dl`ugotrwal`a` !"_t);
    if (!confirm(false, "Czy usuna`c` konto ?"_t, about))
        return;
    // Taken after the answer, so the account is not held while the question waits.
    const Reservation reserved{account};
    if (!reserved)
        return;
    log_operation(4007, "Usuniecie 1 konta " + account.konto());
    // The notice lives inside the lambda and is gone before any result is reported.
    const auto removed = [&] {
        const Notice notice{"testowanie mox`liwos`ci usunie`cia konta ..."_t};
        return remove(account);
    };
    if (removed())
        return report_success("Konto zostal`o usunie`te !"_t);
    // Searched again to explain the failure. An empty list means that something other than a use
    // stopped it, such as a closed year or a lock, hence the general message.
    Lines uses = uses_of(account);
    if (uses.empty())
        return report_success("Konto nie zostal`o usunie`te !"_t);
    uses.insert(uses.begin(),
                {"Nie mox`na usuna`c` konta o nr "_t + Zwroc_konto(account.konto()), fit("Konto wyste`puje: "_t, 30)});
    message(uses);
}

// True tells that the walk took place, even if it was interrupted or removed nothing.
bool delete_matching_accounts(std::string_view year)
{
    std::string pattern;
    if (!ask_for_pattern(pattern))
        return false;
    log_operation(4008, "Zbiorcze usuwanie kont wz. " + pattern);
    table::FkKonta account;
    const Range examined = account.by_number.range(p_przds, books_keeper(), year, beginning(first_digit(pattern)));
    std::optional<bool> with_balances; // asked once, at the first account that would lose one
    // Without a balance the account passes, and remove() tests its uses. With a balance and a use
    // it is turned down before the question, since it has to stay whatever the answer.
    const auto may_go = [&] {
        const Lines warning = balance_warning(account);
        if (warning.empty() || !uses_of(account).empty())
            return warning.empty();
        if (!with_balances)
            with_balances = confirm(false, "Czy usuwac` takx`e konta z bilansem otwarcia ?"_t, warning);
        return *with_balances;
    };
    // The reservation lasts for one account only. The result of the step feeds the count of
    // removed accounts reported below.
    const Walked walked = walk_matching(examined, account.konto, pattern, "usuwanie kont wg wzorca ...", [&] {
        const Reservation reserved{account, Refused::silent};
        return reserved && may_go() && remove(account);
    });
    report_success({"Operacja zostal`a "_t + (walked.interrupted ? "przerwana !"_t : "zakon`czona !"_t),
                    "Usunie`to "_t + str(walked.changed) + " kont !"});
    return true;
}

bool del_matkonta(std::string_view year, std::string_view number)
{
    // Success, since other programs have nothing to remove here.
    if (qenconfig() != program::accounting)
        return true;
    Transaction change;
    const auto assignments = [&](table::AccountAssignment& table) {
        return table.by_account.range(p_przds, books_keeper(), year, number);
    };
    const auto erase = [&](table::AccountAssignment& table) { return erase_all(change, assignments(table)); };
    table::Grkonta groups;
    table::Matkonta goods;
    table::StKonta assets;
    // A missing program or an empty range only skips the erasing; a refused erase alone makes this
    // fail. Assets are handled on their own below.
    if (_brv_sp_mg() && !assignments(groups).empty() && !assignments(goods).empty() && !(erase(groups) && erase(goods)))
        return false;
    return (!_brv_sttr() || erase(assets)) && change.commit();
}

}
