/*
 * Adds, edits and deletes the cost centres of a year, singly or by a pattern of symbols. The form
 * fills an Entered, and store() writes it; remove_unused() deletes a centre together with its
 * turnovers. Both take their locks first and only then check the closed year and the symbol or
 * use, so that an answer from before the lock is not relied on. They return no reason for a
 * failure, so their callers check again to tell the user.
 */
#include "accounting/cost_centres/centre_upkeep.h"

#include "accounting/accounts/books.h"
#include "accounting/accounts/patterns.h"
#include "accounting/accounts/year_status.h"
#include "accounting/cost_centres/centre_turnovers.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/next_number.h"
#include "suite/ask.h"
#include "tables/fk_poz_m.h"

namespace dorva {

namespace {

struct Entered {
    std::string year;
    RecordNumber record; // 0: a new centre
    std::string symbol, name;
};

bool symbol_is_free(const Entered& entered)
{
    table::FkM other;
    // Finding the edited centre itself is no clash, so it may keep its symbol.
    return !other.by_symbol.seek(p_przds, books_keeper(), entered.year, entered.symbol) || other.number() == entered.record;
}

bool ok_miejsce(const Entered& entered)
{
    return symbol_is_free(entered) || refuse({"W roku " + entered.year + " miejsce o podanym symbolu jux` istnieje !"_t});
}

// The record that was written; 0 for none.
RecordNumber store(const Entered& entered)
{
    table::FkM centre;
    Transaction change;
    // The table lock also covers the search for a free reference below, so two stations cannot be
    // given the same one.
    if (!change.lock_all(centre) || is_year_closed(entered.year) || !symbol_is_free(entered))
        return 0;
    if (!(entered.record ? centre.go(entered.record) && change.lock(centre) : change.append(centre)))
        return 0;
    // An edited centre keeps its reference, because split lines and turnovers are found by it.
    if (!entered.record) {
        centre.odnosnik = Szukaj_odn(centre.by_reference, centre.odnosnik, p_przds, books_keeper(), entered.year);
        centre.przeds = p_przds();
        centre.zaklad = books_keeper();
        centre.rok = entered.year;
    }
    centre.grupa = entered.symbol;
    centre.nazwa = entered.name;
    const RecordNumber record = centre.number();
    return change.commit() ? record : 0;
}

// Every year numbers its centres anew, so only the split lines of the centre's own year count.
bool is_used(const table::FkM& centre)
{
    table::FkPozM split;
    // The lines are looked up by calendar year, while an accounting year may run from July to
    // June. The filter then drops the spring lines that share the first calendar year but belong
    // to the accounting year before.
    const auto used_in = [&](Date calendar_year) {
        return in_books(split.by_cost_centre, split.common_by_cost_centre, centre.odnosnik, calendar_year.year_key())
            .where([&] { return accounting_year(split.data_ksg()) == centre.rok(); })
            .first();
    };
    // The first and the last day give both calendar years that the accounting year can touch.
    return used_in(first_day(centre.rok())) || used_in(last_day(centre.rok()));
}

bool remove_unused(table::FkM& centre, Refused refused)
{
    table::FkPozM splits;
    table::FkObrM turnover;
    Transaction change;
    // The split lines are locked before is_used(), so none can start to use the centre until the
    // commit. The turnovers go before the centre, whose fields are the keys of their range.
    if (!change.lock(centre, refused) || !change.lock_all(splits, refused) || is_year_closed(centre.rok()) || is_used(centre) ||
        !erase_all(change, turnovers_of(turnover, centre), refused))
        return false;
    change.erase(centre);
    return change.commit();
}

bool ask_for_pattern(std::string& pattern)
{
    Form form{{10, 23, 13, 57}, "Wzorzec usuwanych miejsc", confirm_hints};
    pattern_field(form, 12, 32, {}, pattern, PatternOf::cost_centres);
    return run_pattern_form(form, PatternOf::cost_centres);
}

}

bool Edytuj_miejsce(table::FkM& centre, std::string_view year, bool is_new)
{
    // A separate cursor supplies the old values; for a new centre it is not placed on any record.
    table::FkM shown;
    if (!is_new)
        shown.go(centre.number());
    Entered entered{std::string{year}, shown.number(), shown.grupa(), shown.nazwa()};

    Form form{{10, 5, 14, 75}, is_new ? "Nowe" : "Edycja", confirm_hints};
    form.field(12, 7, "Symbol: ", entered.symbol).leave([&] { return !blank(entered.symbol) && ok_miejsce(entered); });
    form.field(13, 7, "Nazwa:  ", entered.name);
    form.abandon(leave_form);
    // After a failed store the form opens again with what was entered, until a store succeeds or
    // the user presses Esc.
    while (form.run() != key::esc) {
        if (const RecordNumber record = store(entered))
            return centre.go(record);
        // The year is asked about first, so the symbol is checked only if the year still allows
        // changes.
        if (may_change_year(year))
            ok_miejsce(entered); // tells when another station has taken the symbol
    }
    return false;
}

bool Usun_miejsce(table::FkM& centre, bool tells)
{
    if (remove_unused(centre, tells ? Refused::asks : Refused::silent))
        return true;
    if (tells && is_used(centre))
        message({"W roku " + centre.rok() + " wybrane miejsce powstawania koszto`w"_t, "wyste`puje na dokumentach !"_t});
    return false;
}

bool All_Usun_miejsce(std::string_view year)
{
    std::string pattern;
    if (!ask_for_pattern(pattern))
        return false;
    table::FkM centre;
    const Range centres = centre.by_symbol.range(p_przds, books_keeper(), year);
    const Walked walked = walk_matching(centres, centre.grupa, pattern, "usuwanie miejsc wg wzorca ...", [&] {
        // A centre that cannot be reserved or is in use stays, without a message for each one.
        const Reservation reserved{centre, Refused::silent};
        return reserved && Usun_miejsce(centre, false);
    });
    report_success("Usunie`to "_t + str(walked.changed) + " miejsc !");
    // True even if some centres were left or none matched. After an interruption it is false, but
    // those already deleted stay deleted, as each has its own transaction.
    return !walked.interrupted;
}

}
