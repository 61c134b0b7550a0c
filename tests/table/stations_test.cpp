/*
 * Runs the tables from several processes at once and checks what each may lock, what it sees of
 * the others' work, and what remains when one is killed. Many tests fix the order of events: a
 * station pauses in hold() until the test releases it, and the test acts before and after. The
 * last two let stations run freely and judge the outcome by sums, counts and the agreement of the
 * orders. Stations are forked, so they start with the parent's table_surroundings() and may change
 * their own copy.
 */
#include "platform/table/errors.h"
#include "platform/table/upkeep.h"
#include "platform/text/number.h"
#include "tests/support/stations.h"
#include "tests/table/fixture.h"

#include <fstream>
#include <map>
#include <random>
#include <set>

#include <fcntl.h>
#include <gtest/gtest.h>

namespace dorva {
namespace {

using test::Document;
using test::HoldingStation;
using test::Station;
using test::TableTest;

// The table starts with record 1 of kind A and record 2 of kind B, both with an empty title. Tests
// count on these numbers: the next record added is 3.
class StationsTest : public TableTest {
protected:
    StationsTest()
    {
        Document document;
        EXPECT_TRUE(create_table(document));
        for (const char* kind : {"A", "B"})
            add(document, "   1", kind, "");
        table_surroundings().go_on_trying = {};
    }
    ~StationsTest() override { table_surroundings() = {}; }
};

// What one station holds, another is refused, and gets when it is given back.
TEST_F(StationsTest, LocksHoldBetweenStations)
{
    using Lock = std::function<bool(Transaction&, Document&)>;
    const Lock first = [](auto& change, auto& document) { return change.lock(document, 1, Refused::silent); };
    const Lock second = [](auto& change, auto& document) { return change.lock(document, 2, Refused::silent); };
    const Lock whole = [](auto& change, auto& document) { return change.lock_all(document, Refused::silent); };
    const Lock read = [](auto&, auto& document) { return document.go(1); };
    const Lock alone = [](auto& change, auto& document) { return change.lock_out(document, Refused::silent); };
    const Lock added = [](auto& change, auto& document) { return change.append(document); };
    // The reservations are static so that they outlast the lambda's return, while the station
    // still holds. Only stations run it, so each process makes its own pair. The second one shows
    // that a station does not refuse itself.
    const Lock reserved = [](auto&, auto& document) {
        static const Reservation first{document, Refused::silent}, again{document, Refused::silent};
        return first && again;
    };
    // Read each row as: while one station has `held`, may another have `tried`? Two stations
    // cannot append at once, but one may append while another has record 1 locked. A station that
    // has merely read a record stops lock_out() and not lock_all().
    const struct {
        Lock held, tried;
        bool granted;
    } cases[] = {
        {first, first, false},   {first, second, true},   {first, whole, false},       {first, added, true},
        {first, reserved, true}, {added, added, false},   {added, whole, false},       {whole, added, false},
        {whole, second, false},  {whole, reserved, true}, {reserved, reserved, false}, {reserved, whole, true},
        {read, whole, true},     {read, alone, false},
    };
    for (const auto& [held, tried, granted] : cases) {
        HoldingStation holder{[&](const auto& hold) {
            Document document;
            Transaction change;
            return held(change, document) && hold();
        }};
        Station other{[&] {
            Document document;
            Transaction change;
            return tried(change, document) == granted;
        }};
        EXPECT_TRUE(other.ends_well()) << &held - &cases[0].held;
        EXPECT_TRUE(holder.release());
    }
}

TEST_F(StationsTest, ReservationOfARecordLeavesTheOthersFree)
{
    HoldingStation holder{[](const auto& hold) {
        Document document;
        document.go(1);
        const auto record = Reservation::of_record(document), again = Reservation::of_record(document);
        // The test releases this station only after the other has ended, so by now nobody else's
        // reservation stands in the way of a wider one.
        return record && again && hold() && Reservation{document};
    }};
    Station other{[] {
        Document first, second;
        // The plain Reservation is refused even though `second` stands on the free record 2;
        // reserving that record alone is granted.
        return first.go(1) && second.go(2) && !Reservation::of_record(first, Refused::silent) &&
               !Reservation{second, Refused::silent} && Reservation::of_record(second, Refused::silent);
    }};
    EXPECT_TRUE(other.ends_well());
    EXPECT_TRUE(holder.release());
}

TEST_F(StationsTest, ReservationShowsTheRecordAsItIsNow)
{
    Lines told;
    table_surroundings().report = [&](const std::string& text) { told.push_back(text); };
    Document changed, deleted;
    ASSERT_TRUE(changed.go(1) && deleted.go(2));
    // Each record has two documents that read it before the station changes it. None of them moves
    // again, so the new title can reach `changed` and `elsewhere` only through the reservations.
    Document elsewhere{changed}, passing_by{deleted};
    Station other{[] {
        Document document;
        return document.go(1) && change_record(document, [&] { document.title = "new"; }) && document.go(2) &&
               erase_record(document);
    }};
    ASSERT_TRUE(other.ends_well());
    {
        const Reservation outer{changed}, inner{elsewhere};
        EXPECT_TRUE(outer && inner);
        EXPECT_EQ(trim(changed.title()), "new");
        EXPECT_EQ(trim(elsewhere.title()), "new");
    }
    EXPECT_TRUE(Reservation::of_table(passing_by));
    EXPECT_TRUE(told.empty());

    const Reservation refused{deleted};
    EXPECT_FALSE(refused);
    EXPECT_EQ(told, Lines{"Tabela DOCUMENT: rekord zostal` skasowany na innym stanowisku."_t});
    // `refused` still exists at this point, so a reservation that failed must not have kept
    // anything from other stations.
    Station next{[] {
        Document document;
        return static_cast<bool>(Reservation{document, Refused::silent});
    }};
    EXPECT_TRUE(next.ends_well());
}

TEST_F(StationsTest, NumberThatOutgrowsItsFieldSpoilsTheChange)
{
    Lines told;
    table_surroundings().report = [&](const std::string& text) { told.push_back(text); };
    const Money huge = Money::from_grosze(100'000'000'000'001);
    Document document;
    ASSERT_TRUE(document.go(1));
    auto edited = detached(document);
    edited.amount = huge;
    EXPECT_EQ(edited.amount(), huge);

    const std::function<void()> writes[]{
        // Three ways to the same field: adding to it, taking over a detached record, and a nested
        // change. The nested one reports success although the number does not fit, and the failure
        // shows at the commit of the outer change.
        [&] { document.amount += huge; }, [&] { document.take(edited); },
        [&] { EXPECT_TRUE(change_record(document, [&] { document.amount = edited.amount; })); }, // the outer change decides
    };
    for (const auto& write : writes) {
        Document added;
        Transaction change;
        ASSERT_TRUE(change.append(added) && change.lock(document));
        // A harmless edit and an appended record go along with the number that is too large. The
        // failed commit must undo them as well, so the title is empty again and the count is back
        // at 2.
        document.title = "lost";
        write();
        EXPECT_FALSE(change.commit());
        EXPECT_EQ(std::exchange(told, {}), Lines{"Liczba 1000000000000.01 nie mies`ci sie` w polu AMOUNT tabeli DOCUMENT."_t});
        EXPECT_TRUE(document.title.empty() && document.amount.empty());
        EXPECT_EQ(document.count(), 2u);
    }
    EXPECT_TRUE(change_record(document, [&] { document.pieces = 99999; }));
}

TEST_F(StationsTest, PacksAndRemovesOnlyWhatNobodyElseUses)
{
    Document document;
    for (int i = 0; i < 50; ++i)
        add(document, "   1", "C", std::to_string(100 + i));
    {
        Transaction change;
        // Records 3 to 52 have the titles 100 to 149, so a title is its record's number plus 97.
        // Erasing the even numbers leaves 25 of them, with title 124 in record 27 among those
        // kept.
        for (Range all = document.by_name.range("   1", "C"); all.next();) {
            ASSERT_TRUE(change.lock(document));
            document.notes = "note of " + trim(document.title());
            if (document.number() % 2 == 0)
                change.erase(document);
        }
        ASSERT_TRUE(change.commit());
    }
    // In the first pass the other station has read a record, so packing and removing must be
    // refused and leave the data as it was. In the second it only declares a document, which does
    // not count as use, and both go through.
    for (const bool in_use : {true, false}) {
        HoldingStation other{[&](const auto& hold) {
            Document used;
            return (!in_use || used.go(1)) && hold();
        }};
        EXPECT_EQ(pack(document), !in_use);
        // Record 50 is an erased one that go() still reaches until the table is packed; then 27
        // records remain, the first two and 25 others.
        EXPECT_EQ(document.go(50), in_use);
        EXPECT_EQ(document.by_name.range("   1", "C").count(), 25u);
        ASSERT_TRUE(document.by_name.seek("   1", "C", "124"));
        EXPECT_EQ(document.notes(), "note of 124");
        EXPECT_EQ(remove_table(document), !in_use);
        EXPECT_TRUE(other.release());
    }
    EXPECT_FALSE(std::filesystem::exists(folder / "DOCUMENT.dbf"));
}

// The record of a station that wrote while the table was closed here.
TEST_F(StationsTest, ReopenedTablesShowWhatOthersHaveWritten)
{
    std::filesystem::create_directories(folder / "other");
    Document document, elsewhere{"other"};
    ASSERT_TRUE(create_table(elsewhere) && document.go(1));
    HoldingStation other{[](const auto& hold) {
        Document written;
        if (!hold())
            return false;
        add(written, "   1", "C", "");
        return true;
    }};
    Transaction change;
    // The order matters: a change begins in the other folder's table, the station adds record 3 to
    // the main one, and only then does the change commit. Nothing here calls look_anew(), so
    // `document` has to find the record without it.
    ASSERT_TRUE(change.append(elsewhere) && other.release() && change.commit() && elsewhere.go(1));
    EXPECT_TRUE(document.go(3));
    EXPECT_TRUE(document.by_name.seek("   1", "C"));
}

TEST_F(StationsTest, WalksInRecordOrderSeeWhatOthersHaveAdded)
{
    HoldingStation other{[](const auto& hold) {
        Document written;
        if (!hold())
            return false;
        for (int i = 0; i < 3; ++i)
            add(written, "   1", "C", "");
        return true;
    }};
    Document document;
    // One walk goes by record number, the other sorts a range by due date. No due date is set, so
    // the records tie there and the newest, number 5, is expected last in both.
    Range all = document.all(), by_due = document.by_name.range("   1").sorted_by(document.by_due);
    ASSERT_TRUE(by_due.last() && all.last() && other.release());
    look_anew();
    EXPECT_TRUE(all.last());
    EXPECT_EQ(document.number(), 5u);
    EXPECT_TRUE(by_due.last());
    EXPECT_EQ(document.number(), 5u);
}

// A long walk reads blocks of records, so the record behind the cursor is in memory before anybody changes it.
TEST_F(StationsTest, ALongWalkSeesChangesOfRecordsThatItHasReadAhead)
{
    const auto count_pieces = [](RecordNumber number, int pieces) {
        Document written;
        return written.go(number) && change_record(written, [&] { written.pieces = pieces; });
    };
    const auto rename_outside = [&](const std::string& title, const std::string& renamed) {
        const std::string path = real_path("DOCUMENT.dbf");
        // Overwrites the title in the file itself, past the tables and their journal. The new text
        // must be as long as the old, or it would run into the bytes that follow.
        const auto offset = static_cast<std::streamoff>(read_file(path).value().find(title));
        std::fstream{path, std::ios::in | std::ios::out | std::ios::binary}.seekp(offset) << renamed;
    };
    Document document;
    Transaction filling;
    for (int number = 3; number <= 500; ++number)
        add(document, "   1", "C", "old " + str(number));
    ASSERT_TRUE(filling.commit());
    close_tables();
    HoldingStation other{[&](const auto& hold) { return hold() && count_pieces(201, 2); }};
    Range all = document.all();
    const auto walk_to = [&](RecordNumber number) {
        while (all.next() && document.number() < number) {
        }
    };

    walk_to(100);
    // A change made in this process, through another document, has to show without look_anew().
    ASSERT_TRUE(count_pieces(101, 1) && all.next());
    EXPECT_EQ(document.pieces(), 1);

    walk_to(200);
    ASSERT_TRUE(other.release());
    look_anew();
    ASSERT_TRUE(all.next());
    EXPECT_EQ(document.pieces(), 2);

    walk_to(300);
    // No station announces this change, so look_anew() must lead to a fresh read of the record
    // instead of the copy read ahead.
    rename_outside("old 301", "new 301");
    look_anew();
    ASSERT_TRUE(all.next());
    EXPECT_EQ(rtrim(document.title()), "new 301");

    walk_to(400);
    rename_outside("old 401", "new 401");
    Transaction change;
    // There is no look_anew() this time: taking the lock must itself bring the record up to date.
    ASSERT_TRUE(change.lock(document, 401));
    EXPECT_EQ(rtrim(document.title()), "new 401");
}

TEST_F(StationsTest, ALookOutlastsSlowWorkAndTheBuildingOfAnOrder)
{
    HoldingStation other{[](const auto& hold) {
        Document written;
        Transaction change;
        if (!hold() || !written.go(2) || !change.lock(written))
            return false;
        written.amount = Money::from_grosze(-100);
        written.kind = "C";
        Document{written}.by_name.seek(); // a key that the record has only in passing
        written.kind = "D";
        return change.commit();
    }};
    Document document;
    // go(1) settles what this process sees before the station commits its change of record 2.
    ASSERT_TRUE(document.go(1) && other.release());
    std::this_thread::sleep_for(std::chrono::milliseconds{2100});
    // Without its index file the order must be built again, and from the records as this process
    // sees them. Record 2 therefore still appears as kind B with a zero amount, and the order has
    // 2 entries, none for C or D, until look_anew().
    remove_files("DOCUMENT.cdx*");
    EXPECT_TRUE(document.by_name.seek("   1", "B"));
    EXPECT_EQ(document.amount(), zero_zl);
    EXPECT_EQ(document.by_name.range().count(), 2u);
    look_anew();
    EXPECT_TRUE(document.by_name.seek("   1", "D"));
}

TEST_F(StationsTest, AStationMayWaitWhileOthersFillTheJournalManyTimes)
{
    HoldingStation other{[](const auto& hold) {
        if (!hold())
            return false;
        Document written;
        for (int round = 0; round < 3; ++round) {
            Transaction change;
            if (!change.append(written))
                return false;
            // Each round writes 9 MiB of notes, 27 MiB in all, while the first process keeps the
            // view it took with its seek. Its own record then follows the station's three as
            // number 6.
            written.notes = std::string(9 << 20, 'x');
            if (!change.commit())
                return false;
        }
        return true;
    }};
    Document document;
    ASSERT_TRUE(document.by_name.seek("   1") && other.release());
    look_anew();
    add(document, "   1", "C", "");
    EXPECT_EQ(document.number(), 6u);
    EXPECT_EQ(document.count(), 6u);
}

// Every order holds every record, sorted.
void expect_orders_agree(Document& document)
{
    const std::size_t count = document.count();
    std::size_t there = 0;
    for (Range all = document.all(); all.next();)
        ++there;
    EXPECT_EQ(there, count);
    // Each function rebuilds the key of its order from the fields of the current record, so it
    // must be called while the walk stands on that record.
    const std::pair<Order*, std::function<std::string()>> orders[] = {
        {&document.by_name, [&] { return document.firm() + collation_key(document.kind() + document.title()); }},
        {&document.by_due, [&] { return document.firm() + document.due().key(); }},
        {&document.by_amount, [&] { return document.firm() + str(document.amount(), 15, 2); }},
        {&document.by_paid, [&] { return document.firm() + document.paid_first() + document.title(); }},
    };
    for (const auto& [order, key] : orders) {
        std::set<RecordNumber> met;
        std::string before;
        // The step expression runs before next() moves on, so `before` keeps the key of the record
        // just left. The first comparison is with an empty string, which precedes every key.
        for (Range records = order->range(); records.next(); before = key()) {
            EXPECT_LE(before, key()) << order->tag();
            met.insert(document.number());
        }
        EXPECT_EQ(met.size(), count) << order->tag();
    }
}

TEST_F(StationsTest, StationsAddAndChangeAtOnce)
{
    constexpr int stations = 8, rounds = 100;
    const auto work = [](int station) {
        std::mt19937 random{static_cast<unsigned>(station)};
        table_surroundings().lock_attempts = 100;
        Document document;
        for (int i = 0; i < rounds; ++i) {
            Transaction change;
            // The append comes first because no other station can append until this change ends.
            // Two stations would otherwise read the same last number and both use the one after
            // it.
            if (!change.append(document))
                return false;
            // The new record has no firm yet, so this search finds the last one of an earlier
            // change, or nothing in the very first round, which gives number 1.
            Document last{document};
            const int number = last.by_name.seek_last("   2") ? last.pieces() + 1 : 1;
            document.firm = "   2";
            document.title = str(number, 10);
            document.pieces = number;
            document.due = Date{2024, 1, 1} + static_cast<int>(random() % 1000);
            Document counter{document}; // all stations count in the same two records
            for (const RecordNumber record : {1, 2}) {
                if (!change.lock(counter, record))
                    return false;
                // Read again after the lock is granted, so that the grosz is added to the latest
                // amount and no other station's is lost.
                counter.go(record);
                counter.amount += Money::from_grosze(1);
            }
            if (!change.commit())
                return false;
        }
        return true;
    };
    std::vector<Station> running;
    for (int station = 0; station < stations; ++station)
        running.emplace_back([&] { return work(station); });
    for (Station& station : running)
        EXPECT_TRUE(station.ends_well());

    Document document;
    int number = 0;
    // With 8 stations of 100 rounds the walk must meet 1 to 800 without a gap or a repeat, and
    // both counters must stand at 800 grosze.
    for (Range added = document.by_name.range("   2"); added.next();)
        EXPECT_EQ(document.pieces(), ++number);
    EXPECT_EQ(number, stations * rounds);
    for (const RecordNumber record : {1, 2})
        EXPECT_TRUE(document.go(record) && document.amount() == Money::from_grosze(stations * rounds));
    expect_orders_agree(document);
}

// Stations move amounts between the records of two tables, note what they have moved, and are killed while they do.
TEST_F(StationsTest, KilledStationsLeaveWholeChanges)
{
    using namespace std::chrono;
    constexpr int stations = 5;
    constexpr RecordNumber records = 20;
    // The two tables start with 2 * 20 * 1000000 = 40000000 grosze. Each move takes from one what
    // it gives to the other, so every look must find this sum.
    constexpr Money filled = Money::from_grosze(1000000), all_filled = Money::from_grosze(2 * records * filled.grosze());
    for (const char* name : {"left", "right"}) {
        std::filesystem::create_directories(folder / name);
        Document document{name};
        ASSERT_TRUE(create_table(document));
        for (RecordNumber i = 0; i < records; ++i)
            add(document, "   1", "FV", "", filled);
        EXPECT_TRUE(document.by_due.seek("   1"));
    }
    int acknowledged[2];
    // This process keeps the writing end open itself, so a blocking read would wait forever once
    // the pipe is empty; O_NONBLOCK makes it fail and end the loop. A Move is small enough for the
    // pipe to take it whole or not at all, even from a station that is killed.
    ASSERT_EQ(::pipe2(acknowledged, O_NONBLOCK), 0);
    struct Move {
        int station, number;
    };

    const auto move_amounts = [&](int station) {
        table_surroundings().lock_attempts = 100;
        std::mt19937 random{static_cast<unsigned>(station)};
        Document left{"left"}, right{"right"}, note{"right"};
        for (Move move{station, 0};; ++move.number) {
            const Money amount = Money::from_grosze(static_cast<int>(random() % 1000));
            Transaction change;
            // All stations ask in the same order, left, right, then the append, so they cannot
            // wait for each other in a circle.
            if (!left.go(random() % records + 1) || !right.go(random() % records + 1) || !change.lock(left) ||
                !change.lock(right) || !change.append(note))
                return false;
            left.amount -= amount;
            right.amount += amount;
            right.due = Date{2024, 1, 1} + static_cast<int>(random() % 1000);
            note.firm = "   2";
            note.title = str(left.number(), 10) + str(right.number(), 10);
            note.pieces = move.station;
            note.rate = move.number;
            note.amount = amount;
            note.notes = std::string(random() % 1000, 'x');
            // The word goes out after the commit, so each move told of must be in the table, while
            // a committed one may remain untold.
            if (!change.commit() || ::write(acknowledged[1], &move, sizeof move) != sizeof move)
                return false;
        }
    };
    const auto end = steady_clock::now() + seconds{6};
    const auto look_at_sum = [&] {
        Document left{"left"}, right{"right"};
        int looks = 0;
        for (; steady_clock::now() < end; ++looks) {
            look_anew();
            Money total;
            // The range leaves out the notes, which are of firm "   2" and would spoil the sum. It
            // follows by_due because the moves keep changing the due dates on the right, which
            // shifts records within that order during the walk.
            for (Document* document : {&left, &right})
                for (Range some = document->by_due.range("   1"); some.next();)
                    total += document->amount();
            if (total != all_filled) {
                ::fprintf(stderr, "look %d: %s\n", looks, str(total - all_filled).c_str());
                return false;
            }
        }
        return looks > 100;
    };

    int started = 0;
    std::vector<Station> running;
    // The number is taken in this process before the fork, so no two stations share one, and a
    // pair of station and number names a single move.
    while (running.size() < stations)
        running.emplace_back([&, station = started++] { return move_amounts(station); });
    Station looker{look_at_sum};
    std::mt19937 random{1};
    while (steady_clock::now() < end) {
        std::this_thread::sleep_for(microseconds{random() % 30000});
        Station& victim = running[random() % stations];
        victim.kill();
        victim = Station{[&, station = started++] { return move_amounts(station); }};
    }
    EXPECT_TRUE(looker.ends_well());
    // Kills the stations still running, so that nothing is written during the checks below.
    running.clear();

    Document left{"left"}, right{"right"};
    std::map<std::pair<int, int>, int> noted; // by station and number
    std::map<std::pair<bool, RecordNumber>, Money> moved;
    for (Range notes = right.by_name.range("   2"); notes.next();) {
        ++noted[{right.pieces(), static_cast<int>(right.rate())}];
        const std::string title = right.title();
        // The title holds two numbers of 10 characters, the left record and the right one. A note
        // of 500 grosze from 3 to 17 takes 500 from {false, 3} and gives 500 to {true, 17}.
        moved[{false, static_cast<RecordNumber>(number_from(first(title, 10)))}] -= right.amount();
        moved[{true, static_cast<RecordNumber>(number_from(part(title, 10)))}] += right.amount();
    }
    std::size_t told = 0;
    // A move missing from the notes counts 0 here and one applied twice counts 2; both fail.
    for (Move move; ::read(acknowledged[0], &move, sizeof move) == sizeof move; ++told)
        EXPECT_EQ((noted[{move.station, move.number}]), 1);
    EXPECT_GT(told, 100u);
    EXPECT_LE(noted.size() - told, static_cast<std::size_t>(started)); // killed between the commit and the word of it
    for (RecordNumber record = 1; record <= records; ++record) {
        EXPECT_TRUE(left.go(record) && left.amount() == filled + (moved[{false, record}]));
        EXPECT_TRUE(right.go(record) && right.amount() == filled + (moved[{true, record}]));
    }
    expect_orders_agree(left);
    expect_orders_agree(right);
    ::close(acknowledged[0]);
    ::close(acknowledged[1]);
}

}
}
