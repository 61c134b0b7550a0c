/*
 * Times the program's own tables against SQLite on equal data, then times browsing and the opening
 * of many tables without a rival. One pass fills both sides, the orders are built next, and only
 * then do reading and writing start, since both rely on those orders. Records are made from their
 * number alone, which keeps the two sides alike without copying one from the other. What is read
 * is summed into a shared counter.
 */
#include "bench/bench.h"

#include "bench/sqlite.h"
#include "platform/files/files.h"
#include "tables/kontrahe.h"
#include "tables/rozrach.h"

#include <random>

namespace dorva::bench {

namespace {

constexpr int records = 200'000, rounds = 11;

std::size_t seen = 0; // keeps the optimiser from dropping what was read

void fill(table::Rozrach& record, int number)
{
    // The seed depends on the number only, so a record comes out the same whenever it is made. The
    // multiplication wraps round, as unsigned arithmetic may, and sets the seeds of neighbouring
    // numbers far apart. The draws below are taken in a fixed order: one more between them would
    // change the values after it.
    std::minstd_rand random{static_cast<unsigned>(number) * 2'654'435'761u};
    // The offset is 0 to 1799 days, so dates run from 1 January 2020 to 4 December 2024.
    const Date day = Date{2020, 1, 1} + static_cast<int>(random() % 1800);
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.oper_kier = "s";
    record.kontrahent = str(static_cast<int>(random() % 5000), 6);
    record.dokument = random() % 5 == 0 ? "FK " : "FV ";
    record.nr_dowodu = str(number) + "/" + str(day.month()) + "/" + day.year_key();
    record.waluta = "PLN";
    record.data_wpl = record.data_dok = day;
    record.data_plat = day + 14;
    // From 100 to 10,000,099 hundredths, that is 1.00 to 100,000.99: no record starts with nothing
    // left to pay.
    record.do_zaplaty = record.wartosc = Money::from_grosze(100 + random() % 10'000'000);
    // The link is the record's number in six characters, in the form that any_link makes, so a
    // link drawn there belongs to one of the records first loaded.
    record.rozr_odn = str(number, 6);
}

std::string any_link()
{
    // Static, so each call goes on with the sequence. Both sides draw from it in turn: they seek
    // different records, but spread in the same way.
    static std::minstd_rand random;
    return str(1 + static_cast<int>(random() % records), 6);
}

// All orders of the table; the last six have the same computed part as ours. SQLite writes those anew at every change of an amount.
// With a stored flag in their place it would not, and that row would be a draw, as each side then waits for one flush of the disk.
constexpr const char* orders[] = {
    "przeds,zaklad,oper_kier,dokument,nr_dowodu,kontrahent,dokument_r,nr_dow_r",
    "przeds,zaklad,kontrahent,oper_kier,dokument,nr_dowodu,waluta",
    "przeds,zaklad,oper_kier,data_dok",
    "przeds,zaklad,oper_kier,data_plat",
    "przeds,zaklad,kontrahent,oper_kier,data_dok",
    "przeds,zaklad,oper_kier,dok_zewn,nr_zewn,data_zewn",
    "przeds,zaklad,dok_noty,nr_noty,kontrahent",
    "przeds,zaklad,oper_kier,data_wpl",
    "przeds,zaklad,rozr_odn",
    "przeds,zaklad,vat_odn",
    "przeds,zaklad,kontrahent,oper_kier,dokument_r,nr_dow_r",
    "przeds,zaklad,do_zaplaty<>0,oper_kier,dokument,nr_dowodu",
    "przeds,zaklad,do_zaplaty<>0,oper_kier,data_dok",
    "przeds,zaklad,do_zaplaty<>0,oper_kier,data_plat",
    "przeds,zaklad,do_zaplaty<>0,oper_kier,dok_zewn,nr_zewn,data_zewn",
    "przeds,zaklad,do_zaplaty<>0,oper_kier,data_wpl",
    "przeds,zaklad,do_zaplaty<>0,kontrahent,oper_kier,data_dok",
};

// Makes a table with the same columns, and gives the statement that adds to it.
Statement create_like(const Table& record, Database& rival)
{
    Lines columns;
    for (const Field* field : record.fields())
        columns.push_back(std::string{field->name()} + (field->type() == 'N' ? " INTEGER" : " TEXT"));
    rival.run("CREATE TABLE rozrach(" + join(columns, ",") + ")");
    // One question mark for each column, in the order of fields(). The values given to
    // Statement::with must come in that same order.
    return {rival, "INSERT INTO rozrach VALUES(" + join(Lines(columns.size(), "?"), ",") + ")"};
}

void compare(std::string_view what, int times, const Work& ours, const Work& theirs)
{
    // The goal is 1 times the rival's time, measured in the same call as ours.
    const auto [taken, by_rival] = times_of(ours, theirs, times);
    tell(what, {1, "SQLite", by_rival}, taken);
}

Work repeated(int times, Work work)
{
    // The work is captured by value, as the returned function outlives this call.
    return [=] {
        for (int i = 0; i < times; ++i)
            work();
    };
}

void compare_reading(table::Rozrach& ours, Database& rival)
{
    const auto read_ours = [&] {
        seen += ours.kontrahent().size() + ours.nr_dowodu().size() + ours.waluta().size();
        seen += ours.data_plat().empty() + static_cast<std::size_t>(ours.do_zaplaty().grosze());
    };
    // Takes the columns by their position in the SELECT below, and turns the date and the amount
    // into the program's own types, so that both sides end with the same five values.
    const auto read_theirs = [](Statement& found) {
        seen += found.text(0).size() + found.text(1).size() + found.text(2).size();
        seen += Date::from_key(found.text(3)).empty() + static_cast<std::size_t>(found.money(4).grosze());
    };
    const std::string przeds = p_przds(), zaklad = p_zkld();
    const std::string five = "SELECT kontrahent,nr_dowodu,waluta,data_plat,do_zaplaty FROM rozrach WHERE przeds=? AND zaklad=? ";
    // With przeds and zaklad fixed, this ORDER BY follows the fifth of the orders above, so SQLite
    // can walk an index instead of sorting the table.
    Statement seek{rival, five + "AND rozr_odn=?"}, walk{rival, five + "ORDER BY kontrahent,oper_kier,data_dok"};

    const auto seek_ours = [&] {
        demand(ours.by_link.seek(przeds, zaklad, any_link()));
        read_ours();
    };
    const auto seek_theirs = [&] {
        demand(seek.with_texts({przeds, zaklad, any_link()}).next());
        read_theirs(seek);
    };
    const auto walk_ours = [&] {
        for (Range all = ours.by_contractor_and_date.range(przeds, zaklad); all.next();)
            read_ours();
    };
    const auto walk_theirs = [&] {
        for (walk.with_texts({przeds, zaklad}); walk.next();)
            read_theirs(walk);
    };
    // One transaction round the reading spares SQLite from starting and ending one for each
    // SELECT.
    rival.run("BEGIN");
    compare("20,000 seeks, reading 5 fields", rounds, repeated(20'000, seek_ours), repeated(20'000, seek_theirs));
    compare("a walk over all in key order", 5, walk_ours, walk_theirs);
    rival.run("COMMIT");
}

void compare_writing(table::Rozrach& ours, Database& rival, Statement& insert)
{
    // Each side counts for itself, so both add the same records, from 200,001 on. any_link does
    // not reach these numbers.
    int our_number = records, their_number = records;
    // Only a buffer for the rival's values: filling it leaves the record of our table alone.
    auto theirs = detached(ours);
    Statement update{rival, "UPDATE rozrach SET do_zaplaty=do_zaplaty-1 WHERE przeds=? AND zaklad=? AND rozr_odn=?"};

    const auto add_ours = [&] {
        Transaction change;
        // append comes before fill, so that the values go into the new record and not over the
        // current one.
        demand(change.append(ours));
        fill(ours, ++our_number);
        demand(change.commit());
    };
    const auto add_theirs = [&] {
        fill(theirs, ++their_number);
        // with only binds the values; next is what runs the INSERT. No BEGIN is open here, so
        // SQLite commits each one by itself, to match the Transaction of our side.
        insert.with(theirs.fields()).next();
    };
    const auto change_ours = [&] {
        Transaction change;
        // The seek must come first, as the lock is taken on the record it finds, and the amount is
        // changed only under that lock.
        demand(ours.by_link.seek(p_przds, p_zkld, any_link()) && change.lock(ours));
        ours.do_zaplaty -= Money::from_grosze(1);
        demand(change.commit());
    };
    const auto change_theirs = [&] { update.with_texts({p_przds(), p_zkld(), any_link()}).next(); };
    compare("500 additions, each a change of its own", rounds, repeated(500, add_ours), repeated(500, add_theirs));
    compare("500 changes of an amount", rounds, repeated(500, change_ours), repeated(500, change_theirs));
}

Work screenful_of(Range records)
{
    // The range is kept inside the function and moves on, so a second call reads the next 20
    // records. Fewer than 20 left fails the demand.
    return [=]() mutable {
        for (int row = 0; row < 20; ++row)
            demand(records.next());
    };
}

void browse(table::Rozrach& ours)
{
    const Range all = ours.by_date.range(p_przds, p_zkld, "s");
    const Range year =
        ours.by_date.range_between({p_przds, p_zkld, "s", Date{2022, 1, 1}}, {p_przds, p_zkld, "s", Date{2022, 12, 31}});
    measure("all are counted", at_once, [&] { seen += all.count(); });
    // The sort is inside the measured work here, while the filtered range below is put together
    // before its measurement starts.
    measure("a screenful of a year, sorted by number", at_once, [&] { screenful_of(year.sorted_by(ours.by_number))(); });
    // Amounts are spread evenly over the hundredths, so some 2,000 records are read to find these
    // 20.
    measure("a screenful of 1 in 100, by a condition", at_once,
            screenful_of(all.where([&] { return ours.do_zaplaty().grosze() % 100 == 0; })));
}

void visit_enterprises()
{
    constexpr int enterprises = 200;
    const auto folder = [](int enterprise) { return "PRZEDS/P" + str(1000 + enterprise) + "/"; };
    for (int i = 0; i < enterprises; ++i) {
        table::Kontrahe contractor{folder(i)};
        // The new table is empty, so the seek has to find nothing.
        demand(make_folders(folder(i)) && create_table(contractor) && !contractor.by_name.seek());
    }
    // Without this the tables would still be open, and the measurement would leave out the cost of
    // opening them.
    close_tables();
    measure("a table of each of 200 enterprises is opened and sought", {}, [&] {
        for (int i = 0; i < enterprises; ++i)
            seen += table::Kontrahe{folder(i)}.by_name.seek();
    });
}

void run(ScriptedConsole&)
{
    table::Rozrach ours{"bench/"};
    demand(make_folders("bench") && create_table(ours));
    Database rival{"rival.sqlite"};
    rival.run("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL"); // a change survives a power cut
    // A negative cache_size counts in KiB, so the cache is about 16 MB; the mapped size is 1 GiB.
    rival.run("PRAGMA cache_size=-16000; PRAGMA wal_autocheckpoint=4000; PRAGMA mmap_size=1073741824");
    Statement insert = create_like(ours, rival);
    // The load is one transaction; otherwise SQLite would flush the disk for each of the 200,000
    // records.
    rival.run("BEGIN");
    add(ours, records, [&](int number) {
        fill(ours, number);
        insert.with(ours.fields()).next();
    });
    rival.run("COMMIT");
    // The tables are closed before their order files are removed, so that make_orders has to build
    // them from nothing.
    close_tables();
    remove_files("bench/*.cdx*");

    const auto index_theirs = [&] {
        for (std::size_t i = 0; i < std::size(orders); ++i)
            rival.run("CREATE INDEX o" + std::to_string(i) + " ON rozrach(" + orders[i] + ")");
    };
    // Done once only, since a second CREATE INDEX under the same name would fail.
    compare(
        "17 orders are made", 1, [&] { make_orders(ours); }, index_theirs);
    compare_reading(ours, rival);
    compare_writing(ours, rival, insert);
    browse(ours);
    visit_enterprises();
}

const Benchmark benchmark{"200,000 records, also in SQLite with the same columns, orders and durability", run};

}

}
