/*
 * Assigns contractors to the operations of an imported statement, by account number or by the
 * user's choice, and removes such assignments. koj_kontr, koj_kont1 and del_kojkon settle which
 * operations are meant, and each ends in write_contractors, which does the writing in one change
 * and counts the successes. What differs between them is the function that names the contractor
 * for an operation and whether a failure stops the work. keep_account decides whether a contractor
 * has room for an account; the booking of a statement relies on it too.
 */
#include "cashbank/statements/matching.h"

#include "contractors/contractors.h"
#include "contractors/picks.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"

#include <map>

namespace dorva {

namespace {

enum class Scope { none, current, all, marked };

// Marked operations take precedence: when there are some, the user can only accept or decline
// them. Otherwise the choice is between the current operation and all of them, and any other
// answer means none.
Scope ask_scope(const Selection& selection, Text about_marked, Text about_others)
{
    if (!selection.marked.empty())
        return confirm(true, about_marked) ? Scope::marked : Scope::none;
    const int answer =
        choose(about_others, {"Aktualna", "Wszystkie", "Rezygnacja"}, 1, {"Nie zaznaczono x`adnych operacji bankowych"_t});
    return answer == 1 ? Scope::current : answer == 2 ? Scope::all : Scope::none;
}

std::vector<RecordNumber> records_of(const Selection& selection, Scope scope)
{
    if (scope != Scope::all)
        return scope == Scope::marked ? selection.marked : std::vector{selection.current.number()};
    // The numbers are gathered before the writing begins, so the total is known for the progress
    // and the count.
    std::vector<RecordNumber> records;
    table::WycBPo operation;
    for (Range all = of_statement(operation.by_statement_and_line, selection.imported); all.next();)
        records.push_back(operation.number());
    return records;
}

// How many operations were meant and how many were written. The difference is what failed or was
// not reached.
struct Count {
    std::size_t asked, done;

    Lines told(Lines heading, Text asked_label, Text done_label, int width) const
    {
        heading.push_back(asked_label + str(static_cast<double>(asked), width));
        heading.push_back(done_label + str(static_cast<double>(done), width));
        return heading;
    }
};

// An operation fails when it is locked, or when no contractor is given for it.
enum class AtFailure { go_on, stop };
using ContractorOf = std::function<std::optional<std::string>(const table::WycBPo&)>;

// Writes a contractor into each operation and ends the change, in which the caller has locked those contractors.
Count write_contractors(Transaction& change, const std::vector<RecordNumber>& records, Text notice, AtFailure at_failure,
                        const ContractorOf& contractor_of)
{
    // The count of those asked is fixed at the start, so a work that stops early still reports the
    // full number.
    Count count{records.size(), 0};
    Progress progress{notice};
    table::WycBPo operation;
    std::size_t handled = 0;
    for (const RecordNumber record : records) {
        progress.show(++handled, records.size());
        operation.go(record);
        // An empty optional is a failure, but an empty text is a valid contractor that clears the
        // field. The contractor is determined first, and only then is the operation locked.
        if (const auto contractor = contractor_of(operation); contractor && change.lock(operation)) {
            operation.kontrahent = *contractor;
            ++count.done;
        } else if (at_failure == AtFailure::stop) {
            // Stopping keeps what was done before. If the third of five operations fails, the
            // first two are still committed and the count is 5 and 2; with go_on the last two
            // would be tried as well.
            break;
        }
    }
    // If the commit is refused nothing was written, so the successes counted so far become 0.
    return change.commit() ? count : Count{records.size(), 0};
}

// Who has which account. A contractor's field may go on behind the number, as with a currency. Of several contractors the one
// with the account in an earlier field wins, then the one who has it with "PL", then the one entered first.
class AccountOwners {
public:
    // Goes once through the contractors of przeds and keeps the best owner for each account, so
    // that later searches need no table.
    explicit AccountOwners(std::string_view przeds)
    {
        const Notice notice{"zakl`adanie indeksu na konto..."_t};
        table::Kontrahe contractor;
        for (Range all = contractor.by_number.range(przeds); all.next();)
            for (int field = 0; field < contractor.konto.count; ++field) {
                if (contractor.konto[field].empty())
                    continue;
                const std::string account = trim(contractor.konto[field]());
                const Owner owner{field, !account.starts_with("PL"), contractor.number(), contractor.kontrahent()};
                // Inserts the owner or finds the one already there; either way the smaller of the
                // two remains.
                Owner& best = owners_.try_emplace(without_country(account), owner).first->second;
                best = std::min(best, owner);
            }
    }

    std::optional<std::string> operator()(const table::WycBPo& operation) const
    {
        const std::string account = without_country(operation.nr_rach());
        // An empty text would be the beginning of every key, and the operation would go to an
        // arbitrary contractor.
        if (account.empty())
            return {};
        const Owner* best = nullptr;
        // Keys with the same beginning stand together, so the walk starts at the first possible
        // one and ends at the first that differs. The account 123 finds both "123" and "123EUR".
        for (auto next = owners_.lower_bound(account); next != owners_.end() && next->first.starts_with(account); ++next)
            if (!best || next->second < *best)
                best = &next->second;
        return best ? std::optional{best->kontrahent} : std::nullopt;
    }

private:
    static std::string without_country(std::string_view account)
    {
        // The country is cut off in the index and in the search alike, so "PL123" and "123" meet
        // under one key.
        const std::string plain = plain_account(account);
        return part(plain, plain.starts_with("PL") ? 2 : 0);
    }

    // The order of the members is the order of precedence, because the comparison is generated
    // from it. An account in field 0 without "PL" beats one in field 1 with it; in the same field
    // false sorts before true, so "PL" wins.
    struct Owner {
        int field;
        bool lacks_country;
        RecordNumber record;
        std::string kontrahent;
        auto operator<=>(const Owner&) const = default;
    };
    std::map<std::string, Owner> owners_;
};

// Has the contractor room for the account of this operation, besides those of the operations matched so far? Gives the reason
// when not.
Lines spr_ilekont(const table::WycBank& imported, const table::WycBPo& operation, const table::Kontrahe& chosen)
{
    // A trial on a detached copy: keep_account fills its fields, but the contractor's record stays
    // untouched.
    auto contractor = detached(chosen);
    bool has_room = keep_account(contractor, operation.nr_rach());
    table::WycBPo other;
    // The accounts have to fit together, as booking will add them all. With one free field, a new
    // account fits alone, but not beside another new one from an operation matched earlier.
    for (Range matched = of_statement(other.by_statement_and_contractor, imported, chosen.kontrahent);
         has_room && matched.next();)
        has_room = keep_account(contractor, other.nr_rach());
    if (has_room)
        return {};
    return {"Przypisanie kontrahenta " + trim(contractor.skrot()) + " do operacji bankowej",
            "jest niemox`liwe, poniewax` numer rachunku z operacji"_t,
            "nie wyste`puje na lis`cie kont kontrahenta!"_t,
            "Wpisanie numeru rachunku z operacji jest ro`wniex`"_t,
            "niemox`liwe z powodu wykorzystania wszystkich"_t,
            "kont kontrahenta."};
}

Count match_by_account(const Selection& selection, Scope scope)
{
    const std::vector<RecordNumber> records = records_of(selection, scope);
    table::Kontrahe contractor;
    Transaction change;
    // Locked before the index is built and held until the commit, so that the owners found cannot
    // change in between.
    if (!change.lock_all(contractor))
        return {records.size(), 0};
    return write_contractors(change, records, "kojarzenie operacji bankowych z kontrahentami..."_t, AtFailure::go_on,
                             AccountOwners{selection.imported.przeds()});
}

// Stops at the first operation that does not fit; its reason remains in refusal. An empty refusal
// with nothing done means that something could not be locked or committed.
Count match_with(const table::Kontrahe& chosen, const Selection& selection, Scope scope, Lines& refusal)
{
    const std::vector<RecordNumber> records = records_of(selection, scope);
    Transaction change;
    if (!lock_contractor(change, chosen.kontrahent()))
        return {records.size(), 0};
    return write_contractors(change, records, "kojarzenie operacji bankowych z kontrahentem..."_t, AtFailure::stop,
                             [&](const table::WycBPo& operation) {
                                 refusal = spr_ilekont(selection.imported, operation, chosen);
                                 return refusal.empty() ? std::optional{chosen.kontrahent()} : std::nullopt;
                             });
}

Count remove_matches(const Selection& selection, Scope scope)
{
    Transaction change;
    // The empty text clears the field, which makes the operation unmatched again.
    return write_contractors(change, records_of(selection, scope), "usuwanie skojarzen` z kontrahentami..."_t, AtFailure::stop,
                             [](const table::WycBPo&) { return ""; });
}

bool ask_contractor(std::string& skrot, std::string& number)
{
    Form form{{10, 21, 13, 57},
              "Wprowadx` kontrahenta"_t,
              "F2/F3/F4-Sl`ownik kontrahento`w,Enter/Ctrl+W/Ctrl+Enter-Skojarzenie kontrahenta,Esc-Wyjs`cie"_t};
    // Leaving the field with a valid contractor ends the form as Enter would, so its only field
    // needs no further confirmation. An invalid one keeps the user there.
    auto& item = form.field(12, 24, "Kontrahent: ", skrot).leave([&] {
        const bool is_chosen = spr_kontrah(false, skrot, number);
        if (is_chosen)
            form.end(key::enter);
        return is_chosen;
    });
    // The three keys open the same list with different kinds of contractors. The kind is captured
    // by value because the loop variable is gone when the key is pressed.
    for (const auto& [key, kind] : {std::pair{key::f2, contractor_kind::all}, std::pair{key::f3, contractor_kind::regular},
                                    std::pair{key::f4, contractor_kind::one_off}})
        item.on(key, [&, kind] { f_kontrah(skrot, number, {.kind = kind, .always_list = true, .may_be_empty = false}); });
    return form.run() != key::esc;
}

constexpr Text matching_of_one = "Kojarzenie wybranej operacji bankowej z kontrahentem,"_t;
constexpr Text marked_label = "Liczba zaznaczonych operacji: "_t, matched_label = "Liczba przypisanych operacji: "_t;

std::string outcome(bool succeeded)
{
    return (succeeded ? "" : "nie ") + "powiodl`o sie`!"_t;
}

}

// True when the contractor has the account already, has just received it in the first free field,
// or when there is no account to keep. False leaves the contractor unchanged. Since it may write,
// the caller needs a lock or a detached copy.
bool keep_account(table::Kontrahe& contractor, std::string_view account)
{
    const std::string plain = plain_account(account);
    if (plain.empty())
        return true;
    // Letters sort behind the digits, so a first character above '9' is taken as the start of a
    // two-letter country code. The account "PL123" is thus recognised in a field that holds "123".
    const std::string without_country = plain.front() > '9' ? part(plain, 2) : plain;
    TextField* free = nullptr;
    // The free field is only remembered here, because a later field may already hold the account.
    for (int place = 0; place < contractor.konto.count; ++place) {
        TextField& field = contractor.konto[place];
        if (field.empty())
            free = free ? free : &field;
        else if (const std::string held = plain_account(field()); held == plain || held == without_country)
            return true;
    }
    // Stored as the operation gives it, merely trimmed, and not in the plain form used for
    // comparing.
    if (free)
        *free = trim(account);
    return free != nullptr;
}

bool spr_kontrah(bool may_be_empty, std::string& skrot, std::string& number)
{
    return f_kontrah(skrot, number, {.may_be_empty = may_be_empty});
}

bool koj_kontr(const Selection& selection)
{
    const Scope scope = ask_scope(selection, "Skojarzyc` zaznaczone operacje bankowe z kontrahentami?"_t,
                                  "Przeprowadzenie kojarzenia jest mox`liwe dla operacji:"_t);
    if (scope == Scope::none)
        return false;
    // Failures do not stop this kind of matching, so one unknown account does not keep the others
    // from being matched.
    const Count count = match_by_account(selection, scope);
    const bool matched = count.done > 0;
    if (scope != Scope::current && matched)
        message(count.told({"Zakon`czono kojarzenie kontrahento`w"_t}, "Liczba wszystkich operacji  : "_t, matched_label, 6));
    else if (scope != Scope::current)
        message("Nie skojarzono x`adnego kontrahenta!"_t);
    else if (selection.current.nr_rach.empty())
        message({"Brak numeru rachunku dla operacji.", "Operacja nie mox`e byc` przypisana do"_t, "kontrahenta automatycznie!"});
    else if (!matched)
        message("Nie znaleziono kontrahenta dla wybranej operacji bankowej!");
    else
        report_success({matching_of_one, outcome(true)});
    return matched;
}

bool koj_kont1(const Selection& selection)
{
    const ContractorPicks picks;
    // Blank texts of fixed length for the form to fill. Six characters is also the length of the
    // blank key by which booking finds unmatched operations.
    std::string skrot(10, ' '), number(6, ' ');
    // No question about the scope: marked operations if there are some, otherwise the current one.
    const Scope scope = selection.marked.empty() ? Scope::current : Scope::marked;
    if (!ask_contractor(skrot, number))
        return false;
    table::Kontrahe chosen;
    if (!chosen.by_number.seek(selection.imported.przeds, number))
        return refuse({"Brak kontrahenta o numerze wewne`trznym "_t + trim(number) + " w bazie"});
    if (!confirm(true,
                 scope == Scope::marked ? "Skojarzyc` zaznaczone operacje bankowe z kontrahentem?"_t
                                        : "Skojarzyc` operacje` bankowa` z kontrahentem?"_t,
                 {"Kontrahent: " + trim(skrot)}))
        return false;

    Lines refusal;
    const Count count = match_with(chosen, selection, scope, refusal);
    // Shown only now that the change has ended. A count may follow it: if the third of five marked
    // operations is refused, the first two stay matched.
    if (!refusal.empty())
        message(refusal);
    const Text of_marked = "Kojarzenie zaznaczonych operacji bankowych z kontrahentem,"_t;
    if (scope == Scope::current)
        message({matching_of_one, outcome(count.done > 0)});
    else if (count.done > 0)
        message(count.told({of_marked, "zostal`o zakon`czone."_t}, marked_label, matched_label, 3));
    else
        message({of_marked, "nie powiodl`o sie`cal`kowicie!"_t});
    return count.done > 0;
}

bool del_kojkon(const Selection& selection)
{
    const Scope scope =
        ask_scope(selection, "Usuna`c` skojarzenia dla zaznaczonych operacji?"_t, "Usuna`c` skojarzenia dla operacji:"_t);
    // Nothing to remove from an operation without a contractor, so this ends without a message.
    // The result is false only when the user has withdrawn.
    if (scope == Scope::none || (scope == Scope::current && selection.current.kontrahent.empty()))
        return scope != Scope::none;
    const Count count = remove_matches(selection, scope);
    const bool of_marked = scope == Scope::marked;
    const Text heading =
        of_marked ? "Usuwanie zaznaczonych skojarzen` operacji bankowych"_t : "Usuwanie skojarzen` operacji bankowych"_t;
    if (scope == Scope::current)
        message({"Usuwanie skojarzenia operacji bankowej", "z kontrahentem " + outcome(count.done > 0)});
    else if (count.done > 0)
        message(count.told({heading, "z kontrahentami zostal`o zakon`czone."_t},
                           of_marked ? marked_label : "Liczba operacji:              "_t, "Liczba usunie`tych skojarzen`: "_t,
                           of_marked ? 3 : 6));
    else
        message({heading, "z kontrahentami " + outcome(false)});
    // True even if no assignment could be removed; the result tells that the user went ahead, not
    // that it succeeded.
    return true;
}

}
