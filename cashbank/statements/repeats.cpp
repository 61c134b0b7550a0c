#include "cashbank/statements/repeats.h"

#include "cashbank/statements/imported.h"
#include "cashbank/statements/recorded.h"
#include "platform/text/number.h"

#include <set>

namespace dorva {

namespace {

using mt940::Statement;

// ---- Numbers

std::vector<Naming> namings_of(const Statement& statement)
{
    const table::WycBank imported;
    const std::string year = "/" + statement.data_k.year_key();
    std::vector<Naming> namings;
    for (const std::string& suffix : {std::string{}, year, "/" + str_zero(statement.data_k.month(), 2) + year}) {
        const auto fitted = [&](const Field& field) {
            return first(statement.numer, static_cast<std::size_t>(field.width()) - suffix.size()) + suffix;
        };
        namings.push_back({fitted(imported.numer), fitted(imported.nazwa)});
    }
    return namings;
}

// A statement that the account has, booked or waiting. It may stand for several of the bank's.
struct Stored {
    std::string nazwa;
    Date data_p, data_k;
    Money saldo_p, saldo_k;
    bool is_imported, is_booked;
};

template <class Row> Stored stored_in(const Row& row, bool is_booked)
{
    return {trim(row.nazwa()), row.data_p(), row.data_k(), row.saldo_p(), row.saldo_k(), row.typ() > 0, is_booked};
}

bool shares_a_day(const Stored& stored, const Statement& statement)
{
    return stored.data_p <= statement.data_k && statement.data_p <= stored.data_k;
}

// A statement belongs to the year in which it ends. The one over New Year may still carry a number of the old year, which the
// bank gives again next December.
bool is_of_same_year(const Stored& stored, const Statement& statement)
{
    return stored.data_k.year() == statement.data_k.year() &&
           (stored.data_p.year() == statement.data_p.year() || shares_a_day(stored, statement));
}

// A stored statement that was joined over New Year ends in a later year than its first part. That part is recognised by its
// opening day and balance.
bool has_number_of(const Stored& stored, const Statement& statement)
{
    if (!(stored.nazwa + "/").starts_with(statement.numer + "/"))
        return false;
    if (!is_of_same_year(stored, statement))
        return stored.data_p == statement.data_p && stored.saldo_p == statement.saldo_p;
    return std::ranges::any_of(namings_of(statement), [&](const Naming& naming) { return same(naming.nazwa, stored.nazwa); });
}

// ---- Days and balances
//
// Statements that follow one another may share a day: the opening balance bears the day of its statement or the day before, and a
// day may have several statements. So one that shares a day with a stored one is new when its balances lead up to the stored one
// or go on from it, or when it begins on the last day of that one and has only later operations. Otherwise it is known when it lies
// within the stored one, and else the user is asked.
//
// `rest` is a statement together with those behind it in the file, which is sorted by days.

bool ends_alike(const Stored& stored, const Statement& statement)
{
    return stored.data_k == statement.data_k && stored.saldo_k == statement.saldo_k;
}

bool leads_up_to(const Stored& stored, std::span<const Statement> rest)
{
    return std::ranges::any_of(rest, [&](const Statement& statement) {
        return statement.data_p <= stored.data_p && statement.data_k <= stored.data_k && statement.saldo_k == stored.saldo_p &&
               !ends_alike(stored, statement);
    });
}

// The last days of the account's statements, with their closing balances.
using Closings = std::set<std::pair<Date, Money>>;

bool goes_on_from(const Stored& stored, const Statement& statement, const Closings& closings)
{
    const auto is_older = [&](const mt940::Operation& operation) { return operation.data_ksg < stored.data_k; };
    return closings.contains({stored.data_k, statement.saldo_p}) &&
           (statement.data_p >= stored.data_k || std::ranges::none_of(statement.operations, is_older));
}

// A statement of the stored one's last day may have come after it. It belongs to the stored one only when it, or one behind it in
// the file, ends with the same closing balance.
bool lies_within(const Stored& stored, std::span<const Statement> rest)
{
    return stored.data_p <= rest.front().data_p &&
           (rest.front().data_k < stored.data_k ||
            std::ranges::any_of(rest, [&](const Statement& statement) { return ends_alike(stored, statement); }));
}

// A statement that begins on the stored one's last day repeats nothing of it, unless it has operations of that day.
bool only_touches(const Stored& stored, const Statement& statement)
{
    const auto is_later = [&](const mt940::Operation& operation) { return operation.data_ksg > stored.data_k; };
    return statement.data_p == stored.data_k && statement.data_k > stored.data_k &&
           std::ranges::all_of(statement.operations, is_later);
}

Finding judge(std::span<const Statement> file, std::size_t place, const std::vector<Stored>& history, const Closings& closings)
{
    const Statement& statement = file[place];
    const auto rest = file.subspan(place);
    if (std::ranges::count(file.first(place), statement) > 0)
        return {Finding::known, {"Wycia`g o numerze "_t + statement.numer + " powtarza sie` w pliku!"_t}};
    const Stored* overlapped = nullptr;
    for (const Stored& stored : history) {
        if (has_number_of(stored, statement))
            return known_statement(statement, stored.is_booked);
        if (!stored.is_imported || !shares_a_day(stored, statement) || only_touches(stored, statement) ||
            leads_up_to(stored, rest))
            continue;
        const bool goes_on = goes_on_from(stored, statement, closings);
        if (lies_within(stored, rest) && (!goes_on || statement.operations.empty()))
            return known_statement(statement, stored.is_booked);
        // A last part that did not change the balance looks the same as a further statement of that day.
        const bool may_be_last_part =
            ends_alike(stored, statement) && statement.saldo_p == statement.saldo_k && stored.saldo_p != stored.saldo_k;
        if (!goes_on || may_be_last_part)
            overlapped = &stored;
    }
    if (!overlapped)
        return {};
    return {Finding::doubtful,
            {"obejmuje dni wczes`niejszego wycia`gu "_t + shortened(overlapped->nazwa, 30),
             "(" + overlapped->data_p.text() + " - " + overlapped->data_k.text() + ") i mox`e byc` jego cze`s`cia`."_t}};
}

}

std::vector<Finding> find_repeats(const table::Kasa& kasa, std::span<const Statement> file)
{
    std::vector<Stored> history;
    table::WycBank imported;
    for (Range all = of_account(imported.by_number, kasa); all.next();)
        history.push_back(stored_in(imported, false));
    table::Wyciag recorded;
    for (Range all = of_account(recorded.by_last_day, kasa); all.next();)
        history.push_back(stored_in(recorded, true));

    Closings closings;
    for (const Stored& stored : history)
        closings.emplace(stored.data_k, stored.saldo_k);
    std::vector<Finding> findings;
    for (std::size_t place = 0; place < file.size(); ++place) {
        findings.push_back(judge(file, place, history, closings));
        if (findings.back().verdict == Finding::fresh)
            closings.emplace(file[place].data_k, file[place].saldo_k);
    }
    return findings;
}

std::optional<Naming> free_naming(const table::Kasa& kasa, const Statement& statement)
{
    table::WycBank imported;
    table::Wyciag recorded;
    for (const Naming& naming : namings_of(statement))
        if (of_account(imported.by_number, kasa, naming.numer).empty() &&
            of_account(recorded.by_name, kasa, naming.nazwa).empty())
            return naming;
    return {};
}

Finding known_statement(const Statement& statement, bool is_booked)
{
    return {Finding::known,
            {"Wycia`g o numerze "_t + statement.numer + " zostal` jux` "_t + (is_booked ? "utworzony!" : "zaimportowany!")}};
}

}
