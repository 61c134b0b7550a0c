#include "platform/table/errors.h"
#include "platform/table/upkeep.h"
#include "tests/support/stations.h"
#include "tests/table/fixture.h"

#include <fstream>
#include <numeric>
#include <sstream>

#include <gtest/gtest.h>
#include <sys/resource.h>

namespace dorva {
namespace {

using test::Document;
using test::HoldingStation;
using test::Station;
using test::TableTest;

class DamageTest : public TableTest {
protected:
    static constexpr int records = 300;

    DamageTest()
    {
        table_surroundings().report = [this](const std::string& text) { reported += text; };
        Document document;
        EXPECT_TRUE(create_table(document));
        Transaction change;
        for (int i = 0; i < records; ++i) {
            EXPECT_TRUE(change.append(document));
            document.firm = "   1";
            document.title = std::to_string(1000 + i);
            document.amount = Money::from_grosze(100 * i);
            document.notes = "note " + std::to_string(i);
        }
        EXPECT_TRUE(change.commit());
        EXPECT_TRUE(document.by_name.seek("   1"));
        close_tables();
    }
    ~DamageTest() override { table_surroundings() = {}; }

    std::string file(std::string_view extension) const { return (folder / "DOCUMENT.").string() + std::string{extension}; }
    static std::string content(const std::string& path)
    {
        std::ostringstream text;
        text << std::ifstream{path, std::ios::binary}.rdbuf();
        return text.str();
    }
    // The same file with other bytes.
    static void overwrite(const std::string& path, std::string_view bytes) { std::ofstream{path, std::ios::binary} << bytes; }
    static void overwrite(const std::string& path, std::size_t at, std::string_view bytes)
    {
        overwrite(path, content(path).replace(at, bytes.size(), bytes));
    }

    static constexpr std::size_t header = 32 + 9 * 32 + 1, length = 1 + 4 + 3 + 20 + 15 + 8 + 10 + 5 + 1 + 10;
    static constexpr std::size_t title = 1 + 4 + 3;

    std::string reported;
};

TEST_F(DamageTest, TellsWhatCannotBeRead)
{
    const std::string sound = content(file("dbf"));
    ASSERT_EQ(sound.size(), header + records * length + 1);
    const std::pair<std::string, const char*> cases[] = {
        {sound.substr(0, header + 57 * length + 20), "powinna miec` 300 rekordo`w, a zostal`o 57"_t.data()},
        {std::string{sound}.replace(8, 2, "\xFF\x7F"), "budowe`"_t.data()},
        {sound.substr(0, 100), "budowe`"_t.data()},
        {"", "budowe`"_t.data()},
    };
    for (const auto& [damaged, told] : cases) {
        overwrite(file("dbf"), damaged);
        reported.clear();
        Document document;
        EXPECT_FALSE(open_tables({&document}));
        EXPECT_NE(reported.find(told), reported.npos) << reported;
        EXPECT_EQ(content(file("dbf")), damaged);
        close_tables();
    }
}

TEST_F(DamageTest, SurvivesAFileThatIsCutWhileInUse)
{
    Document document;
    int met = 0;
    for (Range all = document.by_name.range(); all.next();)
        ++met;
    EXPECT_EQ(met, records);
    std::filesystem::resize_file(file("dbf"), header);
    EXPECT_FALSE(document.go(records));
    EXPECT_FALSE(document.by_name.seek("   1"));
}

TEST_F(DamageTest, KeepsRecordsThatTheHeaderDoesNotTell)
{
    overwrite(file("dbf"), 4, std::string_view{"\x0A\0\0\0", 4});
    Document document;
    EXPECT_EQ(document.by_name.range("   1").count(), std::size_t{records});
    add(document, "   1", "", "new");
    EXPECT_EQ(document.number(), records + 1u);
}

TEST_F(DamageTest, MakesOrdersAnewInSilence)
{
    const std::string sound = content(file("cdx"));
    std::string garbled = sound;
    for (std::size_t page = 4096 * 2; page < garbled.size(); page += 4096)
        garbled.replace(page, 100, 100, '\x55');
    const std::string cases[] = {"", "an index of another program", sound.substr(0, sound.size() / 2), garbled};
    for (const std::string& damaged : cases) {
        if (damaged.empty())
            std::filesystem::remove(file("cdx"));
        else
            overwrite(file("cdx"), damaged);
        Document document;
        EXPECT_TRUE(document.by_name.seek("   1", "", "1123"));
        for (Order* order : {&document.by_name, &document.by_due, &document.by_amount, &document.by_paid}) {
            int met = 0;
            for (Range all = order->range(); all.next();)
                ++met;
            EXPECT_EQ(met, records);
        }
        EXPECT_EQ(reported, "");
        close_tables();
    }
    EXPECT_EQ(content(file("cdx.old")), cases[1]);
}

TEST_F(DamageTest, MakesOrdersAnewWhosePlacesHaveBecomeZeros)
{
    const std::string sound = content(file("cdx"));
    for (std::size_t end = 3 * 4096; end <= sound.size(); end += 4096) {
        overwrite(file("cdx"), std::string{sound}.replace(end - 512, 512, 512, '\0'));
        Document document;
        for (Order* order : {&document.by_name, &document.by_due, &document.by_amount, &document.by_paid}) {
            int met = 0;
            for (Range all = order->range("   1"); all.next(); look_anew()) // as between keys
                ++met;
            EXPECT_EQ(met, records) << order->tag() << " before byte " << end;
        }
        close_tables();
    }
    EXPECT_EQ(reported, "");
}

TEST_F(DamageTest, MakesOrdersAnewWhosePlacesAreOutOfOrder)
{
    overwrite(file("cdx"), replaced(content(file("cdx")), "1150", "0150"));
    Document document;
    RecordNumber met = 0;
    for (Range all = document.by_paid.range("   1", "2").beginning_with("1"); all.next();)
        ASSERT_EQ(document.number(), ++met);
    EXPECT_EQ(met, RecordNumber{records});
}

TEST_F(DamageTest, ADeletedIndexComesBackWhenItsLastStationHasLeft)
{
    HoldingStation other{[](const auto& hold) { return Document{}.by_name.seek("   1") && hold(); }};
    std::filesystem::remove(file("cdx"));
    Document document;
    EXPECT_FALSE(make_index(document));
    EXPECT_NE(reported.find("inne stanowiska"), reported.npos) << reported;
    EXPECT_TRUE(other.release());
    EXPECT_TRUE(document.by_name.seek("   1"));
}

TEST_F(DamageTest, AnIndexThatOutgrowsALimitSaysSo)
{
    std::filesystem::remove(file("cdx"));
    Station limited{[&] {
        const rlimit one_page{4096, 4096};
        Document document;
        return ::signal(SIGXFSZ, SIG_IGN) != SIG_ERR && ::setrlimit(RLIMIT_FSIZE, &one_page) == 0 && !make_index(document) &&
               reported.find("rozmiar pliku") != reported.npos;
    }};
    EXPECT_TRUE(limited.ends_well());
}

TEST_F(DamageTest, AForgedRollbackJournalOfAnIndexDeletesNoFile)
{
    const std::string victim = folder / "victim", mark = "\xD9\xD5\x05\xF9\x20\xA1\x63\xD7";
    const auto words = [](std::initializer_list<std::size_t> numbers) {
        std::string bytes;
        for (const std::size_t number : numbers)
            for (const int shift : {24, 16, 8, 0})
                bytes += static_cast<char>(number >> shift);
        return bytes;
    };
    overwrite(victim, "private");
    overwrite(file("cdx-journal"), fit(mark + words({0, 1, 1, 512, 4096}), 512) + words({262'145}) + victim +
                                       words({victim.size(), std::accumulate(victim.begin(), victim.end(), 0u)}) + mark);
    EXPECT_TRUE(Document{}.by_name.seek("   1"));
    EXPECT_EQ(content(victim), "private");
}

template <unsigned revision> struct Coded : Table {
    Coded() : Table{revision == 0 ? "OLD" : "NEW", Home::main} {}
    Coded(const Coded& other) : Table{other} {}
    TextField code{this, "code", 2};
    std::string key() const { return code().substr(revision, 1); }
    Order by_key{this, 1, "key", {computed<&Coded::key>(1, revision)}};
};

TEST_F(DamageTest, MakesOrdersAnewWhoseComputedKeyIsRevised)
{
    Coded<0> old;
    Transaction change;
    ASSERT_TRUE(create_table(old) && change.append(old));
    old.code = "ab";
    ASSERT_TRUE(change.commit() && old.by_key.seek("a"));
    close_tables();
    for (const std::string extension : {".dbf", ".cdx"})
        std::filesystem::rename(folder / ("OLD" + extension), folder / ("NEW" + extension));
    EXPECT_TRUE(Coded<1>{}.by_key.seek("b"));
}

TEST_F(DamageTest, DiscardsOnlyIndexesThatNoStationHasOpen)
{
    HoldingStation other{[](const auto& hold) { return Document{}.by_name.seek("   1") && hold(); }};
    EXPECT_EQ(discard_indexes(""), Lines{});
    EXPECT_TRUE(other.release());
    EXPECT_EQ(discard_indexes(""), Lines{file("dbf")});
    EXPECT_FALSE(std::filesystem::exists(file("cdx")));
}

TEST_F(DamageTest, ALostMemoEndsAtTheHoleThatItHasLeft)
{
    std::filesystem::resize_file(file("dbt"), 5 * 512 + 3);
    overwrite(file("dbt"), 0, std::string_view{"\0\0\1\0", 4});
    Document document;
    ASSERT_TRUE(document.go(1) && change_record(document, [&] { document.notes = "new"; }));
    EXPECT_EQ(document.notes(), "new");
    std::size_t letters = 0;
    for (RecordNumber number = 2; number < 10 && document.go(number); ++number)
        letters += document.notes().size();
    EXPECT_LT(letters, 100u);
}

TEST_F(DamageTest, RefusesToSaveIntoFilesThatAreNoLongerTheInstallations)
{
    namespace fs = std::filesystem;
    const std::string journal = folder / "dziennik.jrn", aside = folder / "aside";
    const auto replace = [&](const std::string& path) {
        fs::copy(path, aside);
        fs::rename(aside, path);
    };
    const std::function<void()> accidents[]{
        [&] { replace(file("dbf")); },
        [&] { replace(file("dbt")); },
        [&] { replace(journal); },
        [&] { fs::remove(journal); },
        [&] { fs::resize_file(journal, 0); },
        [&] {
            fs::rename(file("dbf"), aside);
            fs::copy(aside, file("dbf"));
        },
    };
    Document document;
    int saved = 0;
    const auto save = [&] { return document.go(1) && change_record(document, [&] { document.pieces = saved + 1; }) && ++saved; };
    for (const auto& accident : accidents) {
        ASSERT_TRUE(save());
        accident();
        EXPECT_TRUE(document.by_name.seek("   1"));
        EXPECT_FALSE(save()) << &accident - accidents;
        EXPECT_NE(std::exchange(reported, "").find("podmieniony"), reported.npos);
        close_tables();
        EXPECT_TRUE(document.go(1) && document.pieces() == saved);
    }
}

TEST_F(DamageTest, OpensNoFileThroughALinkButFoldersMayBeLinks)
{
    namespace fs = std::filesystem;
    const fs::path victim = folder / "victim", copy = folder / "copy";
    for (const std::string name : {"dziennik.jrn", "DOCUMENT.dbf", "DOCUMENT.dbt", "DOCUMENT.cdx"}) {
        fs::rename(folder / name, victim);
        fs::create_symlink(victim, folder / name);
        const std::string before = content(victim);
        Document document;
        const bool opens = open_tables({&document});
        EXPECT_EQ(opens, name.ends_with(".cdx")) << name; // an index is made anew
        if (opens)
            add(document, "   2", "", "");
        else
            EXPECT_NE(std::exchange(reported, "").find("symbolicznym"), reported.npos);
        close_tables();
        EXPECT_EQ(content(victim), before) << name;
        if (!opens)
            fs::rename(victim, folder / name);
    }
    fs::create_directory(copy);
    fs::create_directory_symlink(copy, folder / "linked");
    Document linked{"linked"};
    ASSERT_TRUE(create_table(linked));
    add(linked, "   3", "", "");
    EXPECT_TRUE(linked.by_name.seek("   3"));
}

// A program that knows nothing of ours changes a key and adds a record, once while another station works.
TEST_F(DamageTest, NoticesOtherProgramsAtTheNextOpening)
{
    for (const bool in_use : {false, true}) {
        HoldingStation other{[&](const auto& hold) {
            Document document;
            return (!in_use || document.by_name.seek("   1")) && hold();
        }};

        std::string changed = content(file("dbf"));
        const std::string name = in_use ? "9002" : "9001";
        const std::size_t count = (changed.size() - header) / length;
        changed.replace(header + 7 * length + title, 4, name);
        changed.insert(header + count * length, changed.substr(header + 8 * length, length));
        changed.replace(header + count * length + title, 4, "added");
        changed.replace(4, 2, {static_cast<char>(count + 1), static_cast<char>((count + 1) >> 8)});
        std::this_thread::sleep_for(std::chrono::milliseconds{20}); // the time of a file moves in ticks
        overwrite(file("dbf"), changed);

        Document document;
        EXPECT_TRUE(document.by_name.seek("   1", "", name));
        EXPECT_EQ(document.number(), 8u);
        EXPECT_FALSE(document.by_name.seek("   1", "", "1007"));
        EXPECT_TRUE(document.by_name.seek_last("   1", "", "added"));
        EXPECT_EQ(document.number(), count + 1);
        EXPECT_EQ(document.by_paid.range().count(), count + 1);
        EXPECT_TRUE(other.release());
        close_tables();
    }
}

// The power fails: the disk has the journal, but of the tables only what they were before.
TEST_F(DamageTest, LosesNothingWhenThePowerFails)
{
    const std::string before[] = {content(file("dbf")), content(file("dbt")), content(file("cdx"))};
    Station killed{[&] {
        Document document;
        for (int i = 0; i < 5; ++i) {
            add(document, "   2", "", std::to_string(i));
            Transaction change;
            document.go(static_cast<RecordNumber>(i + 1));
            if (!change.lock(document))
                return false;
            document.title = "changed";
            document.notes = std::string(700, 'n');
            if (!change.commit())
                return false;
        }
        return ::raise(SIGKILL) == 0;
    }};
    EXPECT_FALSE(killed.ends_well());
    overwrite(file("dbf"), before[0]);
    overwrite(file("dbt"), before[1]);
    std::filesystem::remove(file("cdx-wal"));
    std::filesystem::remove(file("cdx-shm"));
    overwrite(file("cdx"), before[2]);

    Document document;
    EXPECT_EQ(document.by_name.range("   2").count(), 5u);
    EXPECT_EQ(document.by_name.range("   1", "", "changed").count(), 5u);
    ASSERT_TRUE(document.by_name.seek_last("   1", "", "changed"));
    EXPECT_EQ(document.notes(), std::string(700, 'n'));
    EXPECT_EQ(document.by_amount.range().count(), records + 5u);
}

}
}
