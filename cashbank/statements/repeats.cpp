#include "cashbank/statements/repeats.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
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
    bool is_typed, is_booked;
};

template <class Row> Stored stored_in(const Row& row, bool is_booked)
{
    return {trim(row.nazwa()), row.data_p(), row.data_k(), row.saldo_p(), row.saldo_k(), is_booked && row.typ() == 0, is_booked};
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

// Statements that were joined over New Year end in a later year than the first of them, which is therefore known by its opening.
bool has_number_of(const Stored& stored, const Statement& statement)
{
    if (!(stored.nazwa + "/").starts_with(statement.numer + "/"))
        return false;
    if (!is_of_same_year(stored, statement))
        return stored.data_p == statement.data_p && stored.saldo_p == statement.saldo_p;
    return std::ranges::any_of(namings_of(statement), [&](const Naming& naming) { return same(naming.nazwa, stored.nazwa); });
}

// ---- Days and balances

bool ends_alike(const Stored& stored, const Statement& statement)
{
    return stored.data_k == statement.data_k && stored.saldo_k == statement.saldo_k;
}

bool lies_within(const Stored& stored, const Statement& statement)
{
    return stored.data_p <= statement.data_p && statement.data_k <= stored.data_k;
}

// The opening balance often bears an earlier day than any operation.
Date first_own_day(const Statement& statement)
{
    const auto earliest = std::ranges::min_element(statement.operations, {}, &mt940::Operation::data_ksg);
    return earliest == statement.operations.end() ? statement.data_p
                                                  : std::max(statement.data_p, std::min(earliest->data_ksg, statement.data_k));
}

// ---- What the account has

// Day, amount with its sign, and title as far as a document keeps it. No title stands for any.
using Movement = std::tuple<Date, Money, std::optional<std::string>>;

Movement movement(Date day, Money amount, std::string_view szczegoly)
{
    static const auto title_width = static_cast<std::size_t>(table::KasaObr{}.tresc.width());
    return {day, amount, trim(first(document_title(szczegoly), title_width))};
}

// The movements are only those that matter for the file at hand.
struct History {
    std::vector<Stored> statements;
    std::set<Movement> documents;
    std::set<std::pair<Movement, Money>> waiting; // each with the balance before it, which tells equal ones of a day apart
    std::set<Movement> waiting_without_balance;   // of imports that do not add up, as when their file lacked a statement
};

void read_waiting(History& history, const table::Kasa& kasa, std::span<const Statement> file)
{
    table::WycBank imported;
    table::WycBPo operation;
    for (Range all = of_account(imported.by_number, kasa); all.next();) {
        const Stored& stored = history.statements.emplace_back(stored_in(imported, false));
        if (std::ranges::none_of(file, [&](const Statement& statement) { return shares_a_day(stored, statement); }))
            continue;
        Money balance = stored.saldo_p;
        std::vector<std::pair<Movement, Money>> movements;
        for (Range lines = of_statement(operation.by_statement_and_line, imported); lines.next(); balance += operation.kwota())
            movements.emplace_back(movement(operation.data_ksg(), operation.kwota(), operation.szczegoly()), balance);
        history.waiting.insert(movements.begin(), movements.end());
        if (balance != stored.saldo_k)
            for (const auto& entry : movements)
                history.waiting_without_balance.insert(entry.first);
    }
}

bool is_of_import(Date day, const std::vector<Stored>& statements)
{
    return std::ranges::any_of(statements, [&](const Stored& stored) {
        return stored.is_booked && !stored.is_typed && stored.data_p <= day && day <= stored.data_k;
    });
}

// Documents that the user has typed, before the account took statements, bear titles of his own.
void read_booked(History& history, const table::Kasa& kasa, std::span<const Statement> file)
{
    table::Wyciag recorded;
    for (Range all = of_account(recorded.by_last_day, kasa); all.next();)
        history.statements.push_back(stored_in(recorded, true));

    std::set<Date> days;
    for (const Statement& statement : file)
        for (const mt940::Operation& operation : statement.operations)
            days.insert(operation.data_ksg);
    table::KasaObr document;
    for (const Date day : days) {
        const bool has_titles_of_bank = is_of_import(day, history.statements);
        for (Range all = in_register(document.by_date, kasa, day); all.next();) {
            const Money amount = effect_of(direction_of(kasa, document.dokument()), document.kwota());
            history.documents.insert(has_titles_of_bank ? movement(day, amount, document.tresc()) : Movement{day, amount, {}});
        }
    }
}

// Which operations of a statement the account has.
struct Traces {
    const mt940::Operation* booked = nullptr; // the first one that has a document
    bool any_waits = false, are_complete = true;
};

Traces traces_of(const Statement& statement, const History& history)
{
    Traces traces;
    Money balance = statement.saldo_p;
    for (const mt940::Operation& operation : statement.operations) {
        const Movement sought = movement(operation.data_ksg, operation.kwota, operation.szczegoly);
        const bool is_booked =
            history.documents.contains(sought) || history.documents.contains({operation.data_ksg, operation.kwota, {}});
        const bool waits = history.waiting.contains({sought, balance});
        if (is_booked && !traces.booked)
            traces.booked = &operation;
        traces.any_waits = traces.any_waits || waits || history.waiting_without_balance.contains(sought);
        traces.are_complete = traces.are_complete && (is_booked || waits);
        balance += operation.kwota;
    }
    return traces;
}

// ---- The search

class Search {
public:
    Search(const History& history, std::span<const Statement> file) : history_{history}, file_{file} {}
    std::vector<Finding> run();

private:
    Finding judge(std::size_t place);
    bool comes_before(const Stored& stored, std::size_t place) const;
    bool comes_after(const Stored& stored, std::size_t place) const;
    bool shares_an_end_with_file(const Stored& stored) const;

    const History& history_;
    std::span<const Statement> file_;
    std::set<std::pair<Date, Money>> closings_; // of the stored statements, and of the file's so far that overlap none
};

// Of statements that open on the same day, the earlier ones lead up to the opening balance of the later one.
bool Search::comes_before(const Stored& stored, std::size_t place) const
{
    if (file_[place].data_p != stored.data_p)
        return file_[place].data_k <= stored.data_p;
    return std::ranges::any_of(file_.subspan(place), [&](const Statement& statement) {
        return statement.data_p == stored.data_p && lies_within(stored, statement) && statement.saldo_k == stored.saldo_p;
    });
}

// A further statement of the stored one's last day opens with a balance at which that day has closed before. The first statement
// to reach that day is not a further one, even when it leaves the balance as it was.
bool Search::comes_after(const Stored& stored, std::size_t place) const
{
    const Statement& statement = file_[place];
    if (statement.data_p >= stored.data_k && statement.data_k > stored.data_k)
        return true;
    const bool is_first_of_day = place > 0 && file_[place - 1].data_k < stored.data_k && ends_alike(stored, statement) &&
                                 file_[place - 1].saldo_k == statement.saldo_p;
    return !is_first_of_day && first_own_day(statement) >= stored.data_k &&
           closings_.contains({stored.data_k, statement.saldo_p});
}

bool Search::shares_an_end_with_file(const Stored& stored) const
{
    return std::ranges::any_of(
        file_, [&](const Statement& statement) { return ends_alike(stored, statement) || has_number_of(stored, statement); });
}

Finding Search::judge(std::size_t place)
{
    const Statement& statement = file_[place];
    if (std::ranges::count(file_.first(place), statement) > 0)
        return {Finding::known, {"Wycia`g o numerze "_t + statement.numer + " powtarza sie` w pliku!"_t}};
    for (const Stored& stored : history_.statements)
        if (has_number_of(stored, statement))
            return known_statement(statement, stored.is_booked);

    const Traces traces = traces_of(statement, history_);
    const Stored* overlapped = nullptr;
    for (const Stored& stored : history_.statements) {
        // The days of a typed statement are the user's choice, and say nothing of what was imported.
        if (comes_before(stored, place) || comes_after(stored, place) || (stored.is_typed && !ends_alike(stored, statement)))
            continue;
        if (!stored.is_typed && lies_within(stored, statement) && traces.are_complete && shares_an_end_with_file(stored))
            return known_statement(statement, stored.is_booked);
        overlapped = &stored;
    }
    if (overlapped)
        return {Finding::doubtful,
                {"obejmuje dni wczes`niejszego wycia`gu "_t + shortened(overlapped->nazwa, 30),
                 "(" + overlapped->data_p.text() + " - " + overlapped->data_k.text() + ") i mox`e byc` jego cze`s`cia`."_t}};
    closings_.emplace(statement.data_k, statement.saldo_k);
    if (traces.booked)
        return {Finding::doubtful,
                {"zawiera operacje`, dla kto`rej bank ma jux` dokument:"_t,
                 traces.booked->data_ksg.text() + "  " + amount_text(traces.booked->kwota),
                 shortened(document_title(traces.booked->szczegoly), 60)}};
    if (traces.any_waits)
        return {Finding::doubtful, {"zawiera operacje`, kto`ra zostal`a jux` zaimportowana."_t}};
    return {};
}

std::vector<Finding> Search::run()
{
    for (const Stored& stored : history_.statements)
        closings_.emplace(stored.data_k, stored.saldo_k);
    std::vector<Finding> findings;
    for (std::size_t place = 0; place < file_.size(); ++place)
        findings.push_back(judge(place));
    return findings;
}

}

std::vector<Finding> find_repeats(const table::Kasa& kasa, std::span<const Statement> file)
{
    History history;
    read_waiting(history, kasa, file);
    read_booked(history, kasa, file);
    return Search{history, file}.run();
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
