/*
 * Carries rates between the register's records and RateEntry values. store writes one rate and
 * add_missing a batch; both lock through a transaction, ask is_taken about the bank's rates and
 * fill records through write. The remaining functions round, check and show rates for the form and
 * the lists.
 */
#include "currency/rate_entry.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/next_number.h"
#include "suite/ask.h"
#include "tables/waluty.h"

namespace dorva {

namespace {

// Also the key that is_taken searches by, so it must match the text that write puts into kurs_nbp.
constexpr char nbp_mark = 'T';

void write(table::Waluty& record, const RateEntry& rate)
{
    record.waluta = rate.currency;
    record.data_wal = rate.day;
    record.kurs_wal_z = rate.buy;
    record.kurs_wal_s = rate.sell;
    record.kurs_sred = rate.middle;
    record.data_akt = rate.entered;
    record.bank = rate.bank;
    record.kurs_nbp = rate.nbp ? "T" : "";
    record.status = rate.changed;
}

// A new record gets its number here, not in write, so an edited record keeps the one it has.
bool add(Transaction& change, table::Waluty& record, const RateEntry& rate)
{
    if (!change.append(record))
        return false;
    record.id_kurs = Szukaj_odn(record.by_number, record.id_kurs);
    write(record, rate);
    return true;
}

// Searches with a cursor of its own, so the caller's record doesn't move. Rates of other banks are
// never taken. An edit passes its own record number, or it would clash with itself.
bool is_taken(const RateEntry& rate, RecordNumber by_other_than = 0)
{
    table::Waluty base;
    return rate.nbp && base.by_nbp_and_date.range(nbp_mark, rate.day, rate.currency)
                           .where([&] { return base.number() != by_other_than; })
                           .first();
}

}

Rate rate_of(const table::Waluty& record)
{
    // Values go in by position, so this order must follow the fields of Rate.
    return {record.id_kurs(), record.waluta(), record.data_wal(), record.kurs_wal_z(), record.kurs_wal_s(), record.kurs_sred()};
}

RateEntry entry_of(const table::Waluty& record)
{
    return {rate_of(record), record.kurs_nbp()[0] == nbp_mark, record.bank(), record.data_akt(), record.status()};
}

// 4.00 and 4.20 give 4.10. When one of them is 0 the other is the result: 0 and 4.20 give 4.20.
double obl_sred(double buy, double sell)
{
    const double middle = buy != 0 && sell != 0 ? (buy + sell) / 2 : buy + sell;
    return round_to(middle, table::rate_decimals(middle));
}

bool needs_all_decimals(double rate)
{
    return rate != 0 && table::rate_decimals(rate) > 4;
}

std::string rate_text(double rate)
{
    return needs_all_decimals(rate) ? str(rate) : transform(rate, short_rate_picture);
}

// The columns keep a reference to the record and read it when drawn, so it must outlive the list.
void show_rates(Browse& list, const table::Waluty& record)
{
    list.column("Kurs zakupu", [&] { return rate_text(record.kurs_wal_z()); }).right();
    list.column("Kurs sprzedax`y"_t, [&] { return rate_text(record.kurs_wal_s()); }).right();
    list.column("Kurs s`redni"_t, [&] { return rate_text(record.kurs_sred()); }).right();
}

bool dat_ok(Date day)
{
    return day >= Date{1990, 1, 1} || refuse({"Data nie mox`e byc` wczes`niejsza nix` 01.01.1990 !"_t});
}

bool store(table::Waluty& record, const RateEntry& rate, bool is_new)
{
    {
        Transaction change;
        // Locks come before the check, so that check and write belong together.
        if (!change.lock_all(record))
            return false;
        if (!is_taken(rate, is_new ? 0 : record.number())) {
            if (is_new)
                return add(change, record, rate) && change.commit();
            if (!change.lock(record))
                return false;
            write(record, rate);
            return change.commit();
        }
    }
    return refuse({"W dniu " + rate.day.text() + " istnieje jux` kurs NBP dla waluty "_t + rate.currency + " !"});
}

bool add_missing(table::Waluty& record, std::span<const RateEntry> rates)
{
    const Notice notice{"kopiowanie kurso`w walut do bazy..."_t};
    bool added = false;
    Transaction change;
    if (!change.lock_all(record))
        return false;
    for (const RateEntry& rate : rates) {
        if (is_taken(rate))
            continue;
        if (!add(change, record, rate))
            return false;
        added = true;
    }
    // A failure above returns before the commit. When each rate was taken already, nothing is
    // added and the result is false.
    return change.commit() && added;
}

}
