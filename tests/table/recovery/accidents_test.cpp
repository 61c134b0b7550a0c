#include "platform/files/process.h"
#include "platform/table/internal/journal.h"
#include "platform/table/internal/table_change.h"
#include "tests/support/stations.h"
#include "tests/table/recovery/books.h"

namespace dorva::test {
namespace {

namespace fs = std::filesystem;
using namespace std::chrono_literals;

class Accidents : public Books {
protected:
    static void pay_and_die(int count)
    {
        EXPECT_FALSE(Station{[&] { return pay(count) && ::raise(SIGKILL) == 0; }}.ends_well());
    }

    // The station stops when its change stands in the journal and in the first of the two tables.
    bool pay_half(const std::function<bool()>& then) const
    {
        disk.admits = [&](const DiskCall& call) { return call.path().extension() != ".dbt" || then(); };
        const bool paid = pay();
        disk = {};
        return paid;
    }
    void pay_half_and_die(int whole_ones) const
    {
        EXPECT_FALSE(Station{[&] { return pay(whole_ones) && pay_half([] { return ::raise(SIGKILL) == 0; }); }}.ends_well());
    }

    void garble_head(std::size_t at = 8) const { overwrite(journal, at, "not ours"); }

    // Another program's change is told from ours by coming at least a tick of the clock later.
    static void as_another_program(const fs::path& path, std::size_t at, std::string_view bytes)
    {
        std::this_thread::sleep_for(20ms);
        overwrite(path, at, bytes);
    }
};

TEST_F(Accidents, RecoveryMayBeKilledAtAnyWriteWhateverTheTimesOfTheFiles)
{
    pay_half_and_die(4);
    for (int writes = 0; writes < 12; ++writes) {
        garble_head();
        for (const fs::path& table : {payment_file, balance_file})
            last_write_time(table, last_write_time(journal) + 10min);
        Station{[&] {
            disk.admits = [left = writes](const DiskCall&) mutable { return left-- > 0 || ::raise(SIGKILL) == 0; };
            return payments() > 0;
        }}.ends_well();
    }
    EXPECT_EQ(payments(), 5);
}

TEST_F(Accidents, ADamagedEntryTakesNoTableBackAndIsReported)
{
    pay_and_die(20);
    overwrite(journal, content(journal).find(notes_of(5)), "?");
    garble_head();
    EXPECT_EQ(payments(), 20);
    EXPECT_NE(reported.find("Dziennik zmian"), reported.npos);
    EXPECT_TRUE(pay());
    EXPECT_EQ(payments(), 21);
}

TEST_F(Accidents, ADamagedLastEntryThatLeavesHalfAChangeIsReported)
{
    pay_half_and_die(2);
    overwrite(journal, content(journal).find(notes_of(3)), "?");
    EXPECT_EQ(payments(), -1);
    EXPECT_NE(reported.find("Dziennik zmian"), reported.npos);
}

TEST_F(Accidents, RecoveryWritesOnlyToTablesBelowTheMainFolder)
{
    const MainFolder elsewhere;
    set_main_folder(folder.path().string());
    const fs::path outside = elsewhere.path() / "private.dbf", text = folder.path() / "private.txt";
    const std::pair<fs::path, std::string> cases[]{
        {outside, outside},
        {outside, fs::relative(outside, folder.path())},
        {text, "private.txt"},
        {text, std::string{"private.txt"} + '\0' + ".dbf"},
    };
    const std::string secret(100, '\0');
    for (const auto& [victim, told] : cases) {
        std::ofstream{victim} << secret;
        detail::Journal{journal}.write(detail::text_of({{told, 32, 6, {}, {1, 1, 0}, {{1, "", "forged"}}}}));
        EXPECT_EQ(payments(), 0);
        EXPECT_EQ(content(victim), secret) << told;
        EXPECT_NE(std::exchange(reported, "").find("Dziennik zmian"), reported.npos);
        close_tables();
    }
    detail::Journal{journal}.write("no change at all");
    EXPECT_EQ(payments(), 0);
}

TEST_F(Accidents, AnIndexThatCannotBeOpenedSaysWhy)
{
    for (const char* refused : {".cdx", ".cdx-shm"}) {
        fs::remove(folder.path() / "PAYMENT.cdx");
        disk.admits = [&](const DiskCall& call) { return call.path().extension() != refused; };
        Payment payment;
        EXPECT_FALSE(make_index(payment));
        EXPECT_NE(reported.find("brak miejsca"), reported.npos) << reported;
        reported.clear();
    }
    disk = {};
    EXPECT_EQ(payments(), 0);
}

TEST_F(Accidents, ADamagedHeadStopsNobody)
{
    int paid = 0;
    for (const bool in_use : {true, false})
        for (std::size_t at = 0; at < 88; at += 8) {
            pay_and_die(1);
            ASSERT_TRUE(!in_use || pay());
            garble_head(at);
            ASSERT_TRUE(pay()) << at;
            garble_head(at);
            ASSERT_NO_THROW(close_tables());
            ASSERT_EQ(payments(), paid += in_use ? 3 : 2) << at;
        }
}

TEST_F(Accidents, ACopyOfTheFolderHealsAsTheOriginalDoes)
{
    pay_half_and_die(2);
    const MainFolder copy;
    fs::copy(folder.path(), copy.path());
    EXPECT_EQ(payments(), 3);
    close_tables();
    set_main_folder(folder.path().string());
    EXPECT_EQ(payments(), 3);
}

TEST_F(Accidents, RecoveryKeepsWhatAnotherProgramHasDoneSince)
{
    pay_and_die(3);
    const std::string table = content(payment_file);
    const std::size_t third = table.rfind("     3"), length = table.size() - 1 - third;
    as_another_program(payment_file, third, "    77");
    as_another_program(payment_file, third + length, "    88" + std::string(length - 6, ' ') + '\x1A');
    as_another_program(payment_file, 4, "\x04");

    Payment payment;
    std::string links;
    for (Range all = payment.by_link.range(); all.next();)
        links += std::to_string(payment.link()) + ' ';
    EXPECT_EQ(links, "1 2 77 88 ");
}

// An enterprise is removed and made again from the same pattern, while the journal still holds its changes.
TEST_F(Accidents, RecoveryLeavesATableAloneThatHasTakenThePlaceOfAnother)
{
    const MainFolder pattern;
    set_main_folder(folder.path().string());
    const auto copy_tables = [](const fs::path& from, const fs::path& to) {
        std::this_thread::sleep_for(20ms);
        for (const char* name : {"BALANCE.dbf", "PAYMENT.dbf", "PAYMENT.dbt"})
            fs::copy(from / name, to / name, fs::copy_options::overwrite_existing);
    };
    copy_tables(folder.path(), pattern.path());
    copy_tables(pattern.path(), folder.path());
    pay_and_die(3);
    copy_tables(pattern.path(), folder.path());
    EXPECT_EQ(payments(), 0);
}

TEST_F(Accidents, ATableRestoredToAnEarlierChangeGetsItsOwnOrder)
{
    const auto add = [](int link) {
        Payment payment;
        Transaction change;
        ASSERT_TRUE(change.append(payment));
        payment.link = link;
        ASSERT_TRUE(change.commit());
        close_tables();
    };
    add(5);
    const std::string earlier = content(payment_file);
    const auto time = last_write_time(payment_file);
    add(9);
    std::ofstream{payment_file, std::ios::binary} << earlier;
    last_write_time(payment_file, time);
    add(1);

    Payment payment;
    EXPECT_TRUE(payment.by_link.seek(1));
    EXPECT_FALSE(payment.by_link.seek(9));
}

TEST_F(Accidents, AFailedWriteOfAnIndexIsNoticedByTheOtherStations)
{
    HoldingStation other{[](const auto& hold) {
        if (!hold())
            return false;
        bool failed = false;
        disk.admits = [&](const DiskCall& call) {
            return call.path().filename() != "PAYMENT.cdx-wal" || std::exchange(failed, true);
        };
        const bool paid = pay();
        disk = {};
        return paid && failed;
    }};
    ASSERT_TRUE(pay() && other.release() && pay());
    EXPECT_EQ(payments(), 3);
}

TEST_F(Accidents, AChangeIsReportedAsItHasEnded)
{
    ASSERT_TRUE(pay());
    disk.admits = [](const DiskCall& call) { return call.kind == DiskCall::Kind::write; };
    EXPECT_FALSE(pay()); // written to the journal, but not flushed
    EXPECT_NE(std::exchange(reported, "").find("brak miejsca"), reported.npos);
    close_tables();
    disk = {};
    EXPECT_EQ(payments(), 1);

    EXPECT_TRUE(pay_half([] { return false; }));
    close_tables();
    EXPECT_EQ(payments(), 2);
    EXPECT_EQ(reported, "");
}

TEST_F(Accidents, AStationThatStopsInsideACommitMakesTheOthersAsk)
{
    HoldingStation stopped{
        [&](const auto& hold) { return pay_half([&, held = false]() mutable { return held || (held = hold()); }); }};
    Station newcomer{[&] {
        int asked = 0;
        table_surroundings().lock_attempts = 1;
        table_surroundings().go_on_trying = [&](const std::string&) { return ++asked == 0; };
        Payment payment;
        return !open_tables({&payment}) && asked == 1;
    }};
    EXPECT_TRUE(newcomer.ends_well(20s));
    EXPECT_TRUE(stopped.release());
    EXPECT_EQ(payments(), 1);
}

TEST_F(Accidents, AProgramThatIsEndedWhileItWaitsToCommitChangesNothing)
{
    const auto add_balance = [] {
        Balance balance;
        Transaction change;
        return change.append(balance) && change.commit();
    };
    HoldingStation waiting{[&](const auto& hold) {
        table_surroundings().lock_attempts = 1;
        table_surroundings().go_on_trying = [](const std::string&) -> bool { throw ProgramEnd{}; };
        try {
            std::ignore = payments() == 0 && hold() && add_balance();
        } catch (const ProgramEnd&) {
            return !Transaction::open();
        }
        return false;
    }};
    HoldingStation stopped{[&](const auto& hold) {
        disk.admits = [&](const DiskCall& call) { return call.kind != DiskCall::Kind::write_through || hold(); };
        return pay();
    }};
    EXPECT_TRUE(waiting.release());
    EXPECT_TRUE(stopped.release());
    EXPECT_EQ(payments(), 1);
}

}
}
