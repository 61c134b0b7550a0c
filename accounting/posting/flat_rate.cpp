/*
 * Writes an entry into the register and adds its amounts to the totals of its period in one
 * Transaction. vizivoruj() leaves the work to write_entry(), which gives back either a position or
 * the text of a refusal, and shows that text afterwards. ust_mcpods() must put the cursor on the
 * totals first, since write_entry() locks that record and reads from it whether the period is
 * closed.
 */
#include "accounting/posting/flat_rate.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/ryczal_s.h"
#include "tables/vizivor.h"

#include <algorithm>
#include <numeric>

namespace dorva {

namespace {

constexpr int rates = 10, closed = 2;

bool is_in_range(const FlatRateEntry& entry)
{
    const auto fits = [](Money amount) { return amount < Money::from_grosze(999'999'999'99); };
    // The limit itself is refused: 999 999 999.98 fits, 999 999 999.99 does not. The sum leaves
    // out rate 0, and a stock-taking is not tested by its sum.
    return std::ranges::all_of(entry.przych, fits) &&
           (entry.czy_spis || fits(std::accumulate(entry.przych.begin() + 1, entry.przych.end(), zero_zl)));
}

int next_position(Date day)
{
    // Positions run by month, even when the totals are quarterly: after 12 comes 13, and a month
    // without entries begins at 1. The caller holds the lock on the totals, which keeps two
    // stations from taking the same number.
    table::Vizivor last;
    return last.by_month.seek_last(p_przds, p_zkld, day.month_key()) ? last.lp() + 1 : 1;
}

// Position 0 with an empty refusal means that nothing was written and vizivoruj() has nothing to
// add.
struct Outcome {
    int position = 0;
    Lines refusal{};
};

Outcome write_entry(const FlatRateEntry& entry)
{
    const Date day = entry.data_przch;
    if (day.empty())
        return {.refusal = {"Nie podano daty uzyskania przychodu."_t, "Dane nie zostal`y przesl`ane !"_t}};
    table::Vizivor record;
    table::RyczalS totals;
    if (!open_tables({&record, &totals}))
        return {};
    if (!is_in_range(entry))
        return {.refusal = {"Przekroczenie zakresu liczb !"_t}};
    // This may show a message or run a change of its own, so it comes before the change below is
    // opened.
    if (!ust_mcpods(totals, day.year(), day.month()))
        return {};

    Transaction change;
    if (!change.lock(totals))
        return {};
    // Read after the lock, as another station may have closed the period until then.
    if (totals.status() == closed)
        return {.refusal = {"W ewidencji ryczal`tu "_t + calendar_month_name(day.month()) + str(day.year(), 5) +
                                " zostal` zamknie`ty."_t,
                            "Wpis niemox`liwy !"_t}};
    if (!change.append(record))
        return {};
    const int position = next_position(day);
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.lp = position;
    record.data_przch = day;
    record.data_wpisu = entry.data_wpisu;
    record.uwagi = entry.uwagi;
    record.nr_ksef = entry.nr_ksef;
    if (entry.czy_spis) {
        record.nr_dow_spr = "REMANENT";
        record.status_poz = "r";
        // Values of 100, 200 and 300 are stored as 600 under rate 3. The totals stay as they are.
        record.przych[3] = entry.przych[1] + entry.przych[2] + entry.przych[3];
    } else {
        record.nr_dow_spr = entry.nr_dow_spr;
        record.id_kurs = entry.id_kurs;
        record.kurs_walut = entry.kurs_walut;
        for (int rate = 0; rate < rates; ++rate) {
            // Lower rates may already have been added to the totals by this loop. Returning before
            // commit() leaves them unwritten together with the entry.
            if (totals.przych[rate]() + entry.przych[rate] >= Money::from_grosze(999'999'999'999'99))
                return {.refusal = {"Przekroczenie zakresu liczb (baza VIZIVOR_S) !"_t}};
            record.przych[rate] = entry.przych[rate];
            totals.przych[rate] += entry.przych[rate];
        }
    }
    return {change.commit() ? position : 0};
}

}

int vizivoruj(const FlatRateEntry& entry)
{
    const Outcome outcome = write_entry(entry);
    // By now write_entry() has returned and its change is over, so no lock is held while the user
    // reads.
    if (!outcome.refusal.empty())
        refuse(outcome.refusal);
    return outcome.position;
}

bool czy_kwartal()
{
    return p_rycz_okr() == 1;
}

bool ust_mcpods(table::RyczalS& totals, int year, int month)
{
    if (czy_kwartal() && (month < 1 || month > 12))
        return refuse({"Bl`e`dny numer miesia`ca!"_t});
    // A quarter is kept under its last month: month 1 gives 3, month 5 gives 6 and month 12 gives
    // 12.
    const int period = czy_kwartal() ? (month + 2) / 3 * 3 : month;
    const auto find = [&] { return totals.by_month.seek(p_przds, p_zkld, year, period); };
    const auto add = [&] {
        Transaction change;
        if (!change.lock_all(totals))
            return false;
        if (!find()) { // unless another station was quicker
            if (!change.append(totals))
                return false;
            totals.przeds = p_przds();
            totals.zaklad = p_zkld();
            totals.rok = year;
            totals.miesiac = period;
        }
        return change.commit();
    };
    // After find() or add() the cursor is on the totals. The message comes when both have failed.
    return find() || add() || refuse({"Brak rekordu podsumowuja`cego okres rozliczeniowy"_t, "w bazie RYCZAL_S.dbf!"_t});
}

}
