/*
 * Posts the month's vehicle costs to the book or to the journal, depending on the running program,
 * and keeps marks that tell later runs what was posted. post_vehicle_costs makes the checks and
 * asks the questions, then hands over to post_to_book, post_to_journal or, for an amount of 0,
 * post_nothing. The marks are a number and an amount in the monthly totals and a share in each
 * vehicle's summary; record_posting writes them in one change so that they agree. One cursor on
 * the totals is passed along, and its old marks must be read before they are overwritten.
 */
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

// The two programs use separate marks, so a month posted to the book doesn't count as posted to
// the journal, nor the other way round.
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

// A later month that was posted contains the costs of this one, so posting them here as well would double them.
bool wants_to_post(const VehicleSettlement& settlement)
{
    Lines about{"Kwota: " + amount_text(settlement.amount())};
    const auto later = later_posting(settlement);
    if (later)
        about.push_back("Zaksie`gowano jux` po`z`niejszy miesia`c: "_t + month_and_year(*later) + ".");
    return confirm(!later, "Czy zaksie`gowac` koszty eksploatacji pojazdo`w ?"_t, about);
}

// The position alone proves nothing: once an entry is deleted, the next one may take its position.
bool find_entry(table::Vivuvu& entry, const ZakladS& totals)
{
    // Day, position and amount must all match. If March was posted at position 12 with 500.00, an
    // entry of 31 March at position 12 worth 480.00 is not taken for it.
    const Date day = last_day({totals.rok(), totals.miesiac()});
    return entry.by_date.range(p_przds, p_zkld, day, totals.auto_lp)
        .where([&] { return entry.inne_u() == totals.auto_ksieg(); })
        .first();
}

// `mark` is the position in the book, or 1 for the journal.
bool record_posting(Transaction& change, const VehicleSettlement& settlement, ZakladS& totals, int mark, Money amount)
{
    // All the writing belongs to the caller's change. After a false the caller must not commit, as
    // the totals could then be marked without all the shares.
    if (!change.lock(totals))
        return false;
    (keeps_journal() ? totals.auto_fk : totals.auto_lp) = mark;
    totals.auto_ksieg = amount;
    return Sumy_ksieg(change, settlement);
}

void post_to_book(const VehicleSettlement& settlement, ZakladS& totals)
{
    BookEntry entry{.data = last_day(settlement.month),
                    .kontrahent = std::string{no_contractor},
                    .opis = choose_event(okk, okk_auto),
                    .szczegol = "za " + calendar_month_name(settlement.month.month),
                    .kolumna = book_column::other_costs,
                    .wartosc = settlement.amount()};
    table::Vivuvu earlier;
    // A posted month whose entry is no longer in the book is treated as new: nothing is removed
    // and the amount isn't corrected. Otherwise `earlier` has to stay on the found entry until the
    // callback removes it.
    const bool replaces = is_posted(totals) && find_entry(earlier, totals);
    // Say the old entry is 500, of which 120 came from a vehicle deleted since. The remaining
    // shares know only 380 as posted, so with a new amount of 400 the entry becomes 400 + 500 -
    // 380 = 520, and the 120 outlive the replacement.
    if (replaces)
        entry.wartosc += earlier.inne_u() - settlement.posted(); // the costs of vehicles that were deleted since
    // The removal, the marks and the shares go into the change that ksieguj hands over, and a
    // refusal in one of them is passed back as false. The entry's value must be final before this
    // call, since the callback records it as the posted amount, by which find_entry will look for
    // the entry later.
    const int position = ksieguj(entry, [&](Transaction& change, int lp) {
        return (!replaces || remove_book_entry(change, earlier)) && record_posting(change, settlement, totals, lp, entry.wartosc);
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
    // Without `for_good` the change ends uncommitted, so the locks are tested and nothing lasting
    // is written.
    const auto mark = [&](bool for_good) {
        Transaction change;
        return record_posting(change, settlement, totals, 1, settlement.amount()) && (!for_good || change.commit());
    };
    // A posted month whose amount has changed sends only the difference: with 380 posted and 400
    // due now it sends 20, and with 350 due it sends -30. The marks still record the full amount
    // of the month.
    const bool corrects = is_posted(totals) && settlement.change() != zero_zl;
    const PostingRequest request{.operacja = "e",
                                 .data_ksg = last_day(settlement.month),
                                 .amounts = SingleAmount{corrects ? settlement.change() : settlement.amount()},
                                 .roads = {.by_schema = false, .by_hand = true}};
    // The order matters: if the trial fails, do_efki doesn't run and the journal stays as it was.
    if (!mark(false) || !do_efki(request).written)
        return message("Przesyl` nie wykonany !"_t);
    // The journal has its lines by now, so giving up here leaves them without a mark that tells of
    // them.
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
    // The status is in the row locked just above, so no other station can close the month between
    // this test and the commit.
    if (is_book_month_closed(settlement.month))
        return {"Miesia`c w kto`rym zostal`y zaksie`gowane koszty przejazdo`w"_t, "jest zamknie`ty."_t,
                "Brak mox`liwos`ci usunie`cia wpisu z ksie`gi !"_t};
    table::Vivuvu entry;
    // The search relies on the position and the amount in the totals, so it has to come before
    // they are cleared below.
    const bool is_there = find_entry(entry, totals);
    if (is_there && !remove_book_entry(change, entry))
        return {"Brak mox`liwos`ci zablokowania rekordu w bazie vivuvu"_t, advice};
    // A position of 0 makes is_posted false. The marks are cleared even when the entry was not
    // found, so that they don't go on pointing at something that is gone.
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
    // Without a row of totals the month counts as not posted. The code below tests this flag
    // before it reads `totals`, which stands on the month's row only when the flag is true.
    const bool was_posted =
        totals.by_month.seek(p_przds, p_zkld, settlement.month.year, settlement.month.month) && is_posted(totals);
    // The shares stay as long as the book has their entry, or the next month would post them again.
    if (table::Vivuvu entry; !was_posted || keeps_journal() || !find_entry(entry, totals))
        if (Transaction change; !Sumy_ksieg(change, settlement, true) || !change.commit())
            return;
    if (!was_posted)
        return;
    // An entry of the book can be removed from here, while for the journal the user is only told
    // the amount.
    if (keeps_journal())
        message({"Za aktualnie rozliczany miesia`c "_t + month_and_year(settlement.month),
                 "zostal`a jux` zaksie`gowana kwota: "_t + amount_text(totals.auto_ksieg()),
                 "Wartos`c` ta` nalex`y usuna`c` w module FK !"_t});
    else if (confirm(false, "Czy usuna`c` wpis z ksie`gi ?"_t, earlier_posting(totals)))
        if (const Lines told = usun_z_ksiegi(settlement, totals); !told.empty())
            message(told);
}

}

void post_vehicle_costs(const VehicleSettlement& settlement)
{
    const Period month = settlement.month;
    // Only an amount of exactly 0 turns off here; a negative one goes on and is posted. This comes
    // before the test for a closed month, which usun_z_ksiegi makes for itself.
    if (settlement.amount() == zero_zl)
        return post_nothing(settlement);
    if (!Dod_sum_zakl(month.year, p_przds(), p_zkld()))
        return;
    if (!keeps_journal() && is_book_month_closed(month))
        return message({capitalised(month_and_year(month)) + " zostal` jux` zamknie`ty."_t, "Zaksie`gowanie niemox`liwe !"_t});
    if (!wants_to_post(settlement))
        return;
    ZakladS totals;
    // The marks are kept in this row, so without it nothing is posted.
    if (!totals.by_month.seek(p_przds, p_zkld, month.year, month.month))
        return message({"Prawdopodobnie nasta`pil`o uszkodzenie pliko`w indeksowych !"_t,
                        "Konieczne jest ich odtworzenie - operacja` PORZA`DKOWANIE/PRZEDSIE`BIORSTWA."_t});
    if (is_posted(totals) && !confirm(false, "Czy zaksiegowac` ponownie ?"_t, earlier_posting(totals)))
        return;
    if (keeps_journal())
        post_to_journal(settlement, totals);
    else
        post_to_book(settlement, totals);
}

}
