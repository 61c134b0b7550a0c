#include "vehicles/settlement_posting.h"

#include "accounting/posting/book.h"
#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "contractors/contractors.h"
#include "enterprise/monthly_totals.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/vivuvu.h"
#include "tables/zaklad_s.h"
#include "vehicles/items.h"

namespace dorva {

namespace {

using table::ZakladS;

bool keeps_journal()
{
    return qenconfig() == program::accounting;
}

bool is_posted(const ZakladS& totals)
{
    return (keeps_journal() ? totals.auto_fk() : totals.auto_lp()) > 0;
}

Lines earlier_posting(const ZakladS& totals)
{
    Lines lines{"Koszty eksploatacji pojazdo`w za "_t + month_and_year({totals.rok(), totals.miesiac()}),
                "zostal`y jux` zaksie`gowane w kwocie "_t + amount_text(totals.auto_ksieg()) + (keeps_journal() ? " !" : " ")};
    if (!keeps_journal())
        lines.push_back("pod pozycja` ksie`gi "_t + str(totals.auto_lp()) + " !");
    return lines;
}

void warn_of(const LaterPosting& later, const std::string& what_is_left, Lines& about)
{
    about.insert(about.end(), {"Zaksie`gowano jux` po`z`niejszy miesia`c: "_t + month_and_year(later.month) + ".", what_is_left,
                               "Koszty zostal`yby uje`te w niewl`as`ciwej kwocie !"_t});
}

// Proposes to refuse when a later month has posted the amount, or its change since it was posted, or a part of that.
bool wants_to_post(const VehicleSettlement& settlement)
{
    const Money change = settlement.amount() - settlement.posted();
    const auto later = change != zero_zl ? later_posting(settlement) : std::nullopt;
    const bool doubles = later && (change > zero_zl ? change > later->unposted : change < later->unposted);
    Lines about{"Kwota: " + amount_text(settlement.amount())};
    if (const int trips = trips_at_other_rates(settlement))
        about.insert(about.end(), {"Jazdy zapisane po innej stawce nix` obowia`zuja`ca: "_t + std::to_string(trips) + ".",
                                   "Obowia`zuja`ca` stawke` otrzymaja` po ponownym zapisaniu."_t});
    if (doubles)
        warn_of(*later, "Do jego kon`ca do zaksie`gowania pozostaje: "_t + amount_text(later->unposted), about);
    return confirm(!doubles, "Czy zaksie`gowac` koszty eksploatacji pojazdo`w ?"_t, about);
}

// The position alone proves nothing: once an entry is deleted, the next one may take its position.
bool find_entry(table::Vivuvu& entry, const ZakladS& totals)
{
    const Date day = last_day({totals.rok(), totals.miesiac()});
    return entry.by_date.range(p_przds, p_zkld, day, totals.auto_lp)
        .where([&] { return entry.inne_u() == totals.auto_ksieg(); })
        .first();
}

// False when the posting has the costs of a vehicle that was deleted since, or the user was told to remove it from the journal.
bool is_of_these_vehicles(const VehicleSettlement& settlement, const ZakladS& totals)
{
    return settlement.posted() == totals.auto_ksieg();
}

// By how much the costs of the month have changed since it was posted. In the book a new entry takes the place of the old one; the
// journal keeps what it has and gets the difference.
Money change_since_posting(const VehicleSettlement& settlement, const ZakladS& totals)
{
    return is_posted(totals) && is_of_these_vehicles(settlement, totals) ? settlement.amount() - totals.auto_ksieg() : zero_zl;
}

// A changed amount is proposed: no later month makes up for what December lacks.
bool wants_to_post_again(const VehicleSettlement& settlement, const ZakladS& totals)
{
    table::Vivuvu entry;
    const Money left = change_since_posting(settlement, totals);
    const bool corrects = left != zero_zl && (keeps_journal() || find_entry(entry, totals));
    Lines about = earlier_posting(totals);
    if (corrects)
        about.push_back("Do zaksie`gowania pozostaje: "_t + amount_text(left));
    return confirm(corrects, "Czy zaksiegowac` ponownie ?"_t, about);
}

// Proposes to keep the entry when a later month has given its amount back, or a part of it.
bool wants_to_remove(const VehicleSettlement& settlement, const ZakladS& totals)
{
    Lines about = earlier_posting(totals);
    const auto later = later_posting(settlement);
    const Money missing = later ? later->unposted + settlement.posted() : zero_zl; // once the entry is removed
    const bool is_given_back = settlement.posted() > zero_zl ? missing > zero_zl : missing < zero_zl;
    if (is_given_back)
        warn_of(*later, "Bez tego wpisu do jego kon`ca zabraknie: "_t + amount_text(missing), about);
    return confirm(!is_given_back && is_of_these_vehicles(settlement, totals), "Czy usuna`c` wpis z ksie`gi ?"_t, about);
}

// `mark` is the field of the totals that tells where the amount has gone.
bool record_posting(Transaction& change, const VehicleSettlement& settlement, ZakladS& totals, WholeField& mark, int value)
{
    if (!change.lock(totals))
        return false;
    mark = value;
    totals.auto_ksieg = settlement.amount();
    return Sumy_ksieg(change, settlement);
}

void post_to_book(const VehicleSettlement& settlement, ZakladS& totals)
{
    const BookEntry entry{.data = last_day(settlement.month),
                          .kontrahent = std::string{no_contractor},
                          .opis = choose_event(okk, okk_auto),
                          .szczegol = "za " + calendar_month_name(settlement.month.month),
                          .kolumna = book_column::other_costs,
                          .wartosc = settlement.amount()};
    table::Vivuvu earlier;
    const bool replaces = is_posted(totals) && find_entry(earlier, totals);
    const int position = ksieguj(entry, [&](Transaction& change, int lp) {
        return (!replaces || remove_book_entry(change, earlier)) &&
               record_posting(change, settlement, totals, totals.auto_lp, lp);
    });
    if (position == 0)
        message("Ksie`gowania nie dokonano !"_t);
    else
        report_success({"Dokonano ksie`gowania pod pozycja` ksie`gi "_t + str(position) + " .",
                        "Wartos`c`: "_t + amount_text(entry.wartosc) + " ."});
}

// The user types the journal's lines, each a change of its own, so no lock can last from before them until the marks are written.
// The marks are therefore tried out first, and undone.
void post_to_journal(const VehicleSettlement& settlement, ZakladS& totals)
{
    const auto mark = [&](bool for_good) {
        Transaction change;
        return record_posting(change, settlement, totals, totals.auto_fk, 1) && (!for_good || change.commit());
    };
    const Money left = change_since_posting(settlement, totals);
    const PostingRequest request{.operacja = "e",
                                 .data_ksg = last_day(settlement.month),
                                 .amounts = SingleAmount{left != zero_zl ? left : settlement.amount()},
                                 .roads = {.by_schema = false, .by_hand = true}};
    if (!mark(false) || !do_efki(request).written)
        return message("Przesyl` nie wykonany !"_t);
    while (!mark(true))
        if (!confirm(true, "Czy ponowic` pro`be` ?"_t,
                     {"Przesyl` do FK wykonano, ale nie odnotowano go w rozliczeniu pojazdo`w."_t,
                      "Bez tego te same koszty zostana` zaksie`gowane ponownie !"_t}))
            return;
    report_success("Przesyl` do FK wykonal` sie` poprawnie."_t);
}

// Removes the month's entry from the book, together with its marks and the vehicles' shares; gives what the user must be told.
Lines usun_z_ksiegi(const VehicleSettlement& settlement, ZakladS& totals)
{
    constexpr Text advice = "Spro`buj uporza`dkowac` dane."_t;
    Transaction change;
    if (!change.lock(totals))
        return {"Brak mox`liwos`ci zablokowania rekordu w bazie zaklad_s"_t, advice};
    if (is_book_month_closed(settlement.month))
        return {"Miesia`c w kto`rym zostal`y zaksie`gowane koszty przejazdo`w"_t, "jest zamknie`ty."_t,
                "Brak mox`liwos`ci usunie`cia wpisu z ksie`gi !"_t};
    table::Vivuvu entry;
    const bool is_there = find_entry(entry, totals);
    if (is_there && !remove_book_entry(change, entry))
        return {"Brak mox`liwos`ci zablokowania rekordu w bazie vivuvu"_t, advice};
    totals.auto_lp = 0;
    totals.auto_ksieg = zero_zl;
    if (!Sumy_ksieg(change, settlement, true) || !change.commit() || is_there)
        return {};
    return {"Brak mox`liwos`ci usunie`cia danych z ksie`gi !"_t, "Prawdopodobnie przesl`ane poprzednio dane zostal`y"_t,
            "jux` usunie`te w ksie`dze przychodo`w-rozchodo`w"_t};
}

void post_nothing(const VehicleSettlement& settlement)
{
    message("Koszty wynosza` 0 - ksie`gowania nie dokonano !"_t);
    ZakladS totals;
    const bool was_posted =
        totals.by_month.seek(p_przds, p_zkld, settlement.month.year, settlement.month.month) && is_posted(totals);
    // The shares stay as long as the book has their entry, or the next month would post them again.
    if (table::Vivuvu entry; !was_posted || keeps_journal() || !find_entry(entry, totals))
        if (Transaction change; !Sumy_ksieg(change, settlement, true) || !change.commit())
            return;
    if (!was_posted)
        return;
    if (keeps_journal())
        message({"Za aktualnie rozliczany miesia`c "_t + month_and_year(settlement.month),
                 "zostal`a jux` zaksie`gowana kwota: "_t + amount_text(totals.auto_ksieg()),
                 "Wartos`c` ta` nalex`y usuna`c` w module FK !"_t});
    else if (wants_to_remove(settlement, totals))
        if (const Lines told = usun_z_ksiegi(settlement, totals); !told.empty())
            message(told);
}

}

void post_vehicle_costs(const VehicleSettlement& settlement)
{
    const Period month = settlement.month;
    if (settlement.amount() == zero_zl)
        return post_nothing(settlement);
    if (!Dod_sum_zakl(month.year, p_przds(), p_zkld()))
        return;
    if (!keeps_journal() && is_book_month_closed(month))
        return message({capitalised(month_and_year(month)) + " zostal` jux` zamknie`ty."_t, "Zaksie`gowanie niemox`liwe !"_t});
    if (!wants_to_post(settlement))
        return;
    ZakladS totals;
    if (!totals.by_month.seek(p_przds, p_zkld, month.year, month.month))
        return message({"Prawdopodobnie nasta`pil`o uszkodzenie pliko`w indeksowych !"_t,
                        "Konieczne jest ich odtworzenie - operacja` PORZA`DKOWANIE/PRZEDSIE`BIORSTWA."_t});
    if (is_posted(totals) && !wants_to_post_again(settlement, totals))
        return;
    if (keeps_journal())
        post_to_journal(settlement, totals);
    else
        post_to_book(settlement, totals);
}

}
