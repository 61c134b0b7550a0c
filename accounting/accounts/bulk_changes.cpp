/*
 * Runs one change over the analytic accounts of a year that match a pattern. Daj_przeciwne and
 * Ustaw_znacz pick their texts by enumerator, ask for the value and the pattern in a form, and
 * pass both to write_matching. That walks the accounts and writes through a member pointer, with a
 * transaction for each account, so a run that stops midway keeps what it has already committed.
 * Leaving the form returns false before anything is written.
 */
#include "accounting/accounts/bulk_changes.h"

#include "accounting/accounts/account_fields.h"
#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/markers.h"
#include "accounting/accounts/patterns.h"
#include "accounting/accounts/year_status.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "tables/fk_cjpk.h"

namespace dorva {

namespace {

using Account = table::FkKonta;

// Writes a value into a field of the matching accounts for which the condition holds, also behind their lock.
Walked write_matching(std::string_view year, std::string_view pattern, const std::string& notice, TextField Account::*field,
                      std::string_view value, const std::function<bool(const Account&)>& applies)
{
    Account account;
    // The first digit of the pattern narrows the range to be read; the whole pattern is then
    // matched against konto during the walk.
    return walk_matching(analytic_accounts(account, year, first_digit(pattern)), account.konto, pattern, notice, [&] {
        Transaction change;
        // The condition is tested before the lock to spare accounts that need no change, and again
        // behind it, since another station may have changed the record in between. A return before
        // commit leaves the account as it was.
        if (!applies(account) || !change.lock(account) || !applies(account) || is_year_closed(year))
            return false;
        account.*field = value;
        return change.commit();
    });
}

struct OppositeTexts {
    Text title, notice, outcome;
};
// Indexed by OppositeChange, so the rows must keep the order of its enumerators.
constexpr OppositeTexts opposite_texts[]{
    {"Przyl`a`czenie konta przeciwstawnego"_t, "aktualizacja kont przeciwstawnych ..."_t,
     " wprowadzono jako przeciwstawne do: "_t},
    {"Odl`a`czenie konta przeciwstawnego"_t, "kasowanie kont przeciwstawnych ..."_t, " skasowano z: "_t},
    {"Odl`a`czenie kont przeciwstawnych"_t, "zerowanie kont przeciwstawnych dla zadanego wzorca ..."_t, "Wyzerowano:  "_t},
};

// A null opposite means that just a pattern is wanted: the account field and its F2 hint are left
// out and the pattern field moves to the left.
bool ask_for_opposite(std::string_view year, Text title, std::string* opposite, std::string& pattern)
{
    constexpr Text hints = "Enter/Ctrl_W-Potwierdzenie,Esc-Wyjs`cie"_t;
    Form form{{8, 20, 12, 60}, title, (opposite ? "F2-Konta," : "") + hints};
    if (opposite) {
        form.label(10, 22, "Konto przeciwstawne:");
        form.label(10, 44, "do wzorca kont:");
        opposite_account_field(form, 11, 22, year, *opposite);
    } else {
        form.label(10, 30, "Podaj wzorzec kont:");
    }
    pattern_field(form, 11, opposite ? 44 : 32, {}, pattern, PatternOf::accounts);
    return run_pattern_form(form, PatternOf::accounts);
}

struct MarkerField {
    Text title, label;
    std::string_view kind;
    TextField Account::*field;
    Text in_notice;
};
// Indexed by Marker, in the order of its enumerators. The first two rows draw on the same kind of
// markers and differ in the field they fill.
constexpr MarkerField marker_fields[]{
    {"Wprowadzanie gl`o`wnych znaczniko`w kont"_t, "Gl`o`wny znacznik konta: "_t, marker_kind::general, &Account::znacznik,
     "gl`o`wnych"_t},
    {"Wprowadzanie pomocniczych znaczniko`w kont"_t, "Dodatkowy znacznik konta: "_t, marker_kind::general, &Account::znacz_dod,
     "dodatkowych"_t},
    {"Wprowadzanie znaczniko`w PD kont"_t, "Znacznik PD konta: "_t, marker_kind::income_tax, &Account::znacz_pd, "PD"_t},
};

bool ask_for_marker(const MarkerField& mode, std::string& marker, std::string& pattern)
{
    Form form{{8, 8, 12, 72}, mode.title, "F4-Lista znaczniko`w,Enter/Ctrl+W-Potwierdzenie,Esc-Wyjs`cie"_t};
    pattern_field(form, 10, 11, "Podaj wzorzec kont: ", pattern, PatternOf::accounts);
    form.field(11, 11, mode.label, marker).leave([&] { return ok_znacznik(mode.kind, marker); }).on(key::f4, [&] {
        SlowZnCJPK(mode.kind, marker);
    });
    return run_pattern_form(form, PatternOf::accounts);
}

}

bool Daj_przeciwne(std::string_view year, OppositeChange change)
{
    const OppositeTexts& texts = opposite_texts[static_cast<int>(change)];
    const bool attaches = change == OppositeChange::attach, clears = change == OppositeChange::clear;
    std::string opposite(account_width, '0'), pattern;
    if (!ask_for_opposite(year, texts.title, clears ? nullptr : &opposite, pattern))
        return false;

    // Attaching passes over the opposite account itself, so that it does not become its own
    // opposite, and needs it to exist still. Detaching takes the accounts that hold exactly this
    // opposite, clearing those that hold one at all.
    const auto applies = [&](const Account& account) {
        if (Account attached; attaches) // another station may delete it meanwhile
            return account.konto() != opposite && find_account(attached, year, opposite);
        return clears ? !account.kontp.empty() : account.kontp() == opposite;
    };
    // Detaching and clearing both write an empty string; the condition alone tells them apart.
    const Walked walked = write_matching(year, pattern, texts.notice, &Account::kontp, attaches ? opposite : "", applies);
    const std::string outcome = texts.outcome + str(walked.changed);
    report_success(
        {"Ilos`c` sprawdzonych kont: "_t + str(walked.matched) + " .",
         clears ? outcome + "  kont przeciwstawnych !" : "Konto " + rtrim(Zwroc_konto(opposite)) + outcome + " kont anal. !"});
    return true;
}

bool Ustaw_znacz(std::string_view year, Marker which)
{
    const MarkerField& mode = marker_fields[static_cast<int>(which)];
    table::FkCjpk dictionary;
    std::string marker = dictionary.znacznik(), pattern;
    if (!open_tables({&dictionary}) || !ask_for_marker(mode, marker, pattern))
        return false;
    // The condition always holds, so the marker replaces whatever a matching account had, and
    // accounts that already had it are written and counted too.
    const Walked walked = write_matching(year, pattern, "aktualizacja znaczniko`w "_t + mode.in_notice + " ...", mode.field,
                                         marker, [](const Account&) { return true; });
    report_success("Ilos`c` wprowadzonych znaczniko`w: "_t + str(walked.changed) + " .");
    return true;
}

}
