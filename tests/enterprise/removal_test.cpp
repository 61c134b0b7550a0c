/*
 * Removes enterprises and establishments and checks both what disappears and what must stay: rows
 * of others in the common tables, files of the user, settings and folders of other establishments.
 * A removal waits for stations that work in the enterprise. One that has been cut short leaves a
 * .del file in PRZEDS; finish_removals() or the next addition brings it to its end before a number
 * is used again. Stations and scripted keys play the other users and the answers to messages.
 */
#include "enterprise/removal.h"

#include "enterprise/enterprise_parameters.h"
#include "enterprise/enterprises.h"
#include "enterprise/folders.h"
#include "platform/files/files.h"
#include "suite/enterprise_folder.h"
#include "tables/catalogue.h"
#include "tables/dod_dane.h"
#include "tables/keduzakl.h"
#include "tables/poz_fakt.h"
#include "tables/raport.h"
#include "tables/rozrach.h"
#include "tables/wlasnosc.h"
#include "tests/enterprise/office.h"
#include "tests/support/stations.h"

namespace dorva {
namespace {

using test::HoldingStation;
using test::Station;

const std::string alfa = "PRZEDS\\P0001\\";

// Enterprise 1 starts with the establishments 0, 1 and 2, so that one can be removed while others
// remain; enterprise 2 shows that neighbours are spared.
struct Removal : Office {
    Removal()
    {
        EXPECT_EQ(add("ALFA"_t), "   1");
        EXPECT_EQ(add("BETA"_t), "   2");
        EXPECT_EQ(add_establishment("   1", "FILIA 1"_t), "1");
        EXPECT_EQ(add_establishment("   1", "FILIA 2"_t), "2");
    }
    // False also means that the enterprise was not found, so the tests check the register besides
    // the result.
    static bool remove(std::string_view number)
    {
        table::Przeds enterprise;
        return enterprise.by_number.seek(number) && Usun_prz(enterprise);
    }
    static bool remove(std::string_view number, std::string_view symbol)
    {
        table::Zaklad establishment{folder_of_enterprise(number)};
        return establishment.by_symbol.seek(number, symbol) && Usun_zak(establishment);
    }
    // Row cannot be deduced from a lambda and has to be named by the caller. An empty folder means
    // the common tables; fill runs before the commit, so the row is never stored half filled.
    template <class Row> static void write(std::string_view folder, const std::function<void(Row&)>& fill)
    {
        Row record{folder};
        Transaction change;
        ASSERT_TRUE(change.append(record));
        fill(record);
        ASSERT_TRUE(change.commit());
    }
    static std::size_t documents(std::string_view symbol) { return table::Rozrach{alfa}.by_link.range("   1", symbol).count(); }
    static void add_documents(std::string_view symbol, int count)
    {
        table::Rozrach document{alfa};
        Transaction change;
        while (count-- > 0) {
            ASSERT_TRUE(change.append(document));
            document.przeds = "   1";
            document.zaklad = symbol;
        }
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(Removal, TakesAnEnterpriseWithItsRecordsAndFolder)
{
    write<table::Wlasnosc>("", [](auto& share) { share.przeds = "   1"; });
    write<table::Wlasnosc>("", [](auto& share) { share.przeds = "   2"; });
    write<table::Keduzakl>("", [](auto& payer) { payer.prz_pod = "P", payer.przeds = "   1"; });
    // It has the same number but another kind, so it must be the one row left in the table.
    write<table::Keduzakl>("", [](auto& payer) { payer.prz_pod = "F", payer.przeds = "   1"; }); // of a taxpayer
    // Subfolders the programs themselves use go with the enterprise, files and all, unlike one
    // made by the user.
    for (const std::string_view folder : {"KSEF_XML\\2024\\05", "EKSPORT\\0", "xpf\\STAWKI", "SET0__1", "STAN2DZ"})
        ASSERT_TRUE(make_folders(alfa + std::string{folder}) && write_file(alfa + std::string{folder} + "\\a.xml", "x"));

    console.press({key::enter});
    EXPECT_TRUE(remove("   1"));
    EXPECT_EQ(console.messages(), Lines{"Przedsie`biorstwo nr \"1\" zostal`o usunie`te."_t});
    EXPECT_EQ(numbers(), "0 2");
    EXPECT_EQ(folders_in("PRZEDS"), (Lines{"P0000", "P0002", "WZOR"}));
    EXPECT_EQ(files_like("PRZEDS\\*.del"), Lines{});
    EXPECT_EQ(table::Wlasnosc{}.count(), 1u);
    EXPECT_EQ(table::Keduzakl{}.count(), 1u);
    ASSERT_EQ(raport.count(), 1u);
    ASSERT_TRUE(raport.go(1));
    // The removal is logged in one row, with the number still padded to four characters.
    EXPECT_EQ(rtrim(raport.remarks()), "p:    1 Skro`t: ALFA"_t);
    EXPECT_EQ(raport.operation(), 1005);
}

TEST_F(Removal, LeavesWhatTheUserHasPutIntoTheFolder)
{
    ASSERT_TRUE(make_folders(alfa + "Umowy") && write_file(alfa + "Umowy\\a.txt", "x"));
    console.press({key::enter});
    // The removal counts as done although the folder stays: the enterprise leaves the register,
    // its own files are deleted and the message names the folder.
    EXPECT_TRUE(remove("   1"));
    EXPECT_NE(console.messages().front().find("podkatalog PRZEDS\\P0001\\ katalogu DORVA"), std::string::npos);
    EXPECT_TRUE(file_exists(alfa + "Umowy\\a.txt"));
    EXPECT_EQ(files_like(alfa + "*.*"), Lines{});
    EXPECT_EQ(numbers(), "0 2");
}

TEST_F(Removal, WaitsUntilNobodyElseWorksInTheEnterprise)
{
    HoldingStation other{[](const auto& hold) {
        // Choosing an enterprise is what counts as working in it. The station then closes its
        // tables and opens those of others, and still it hinders the removal.
        bool works = zmien_p_z("   1", "0");
        close_tables();                                                                   // as the making of an audit file does
        for (const std::string_view looked_into : {"PRZEDS\\P0002\\", "PRZEDS\\P0000\\"}) // since then
            works = works && open_tables(enterprise_tables(looked_into));
        return works && hold();
    }};
    // Two keys for each of the two attempts, first for the enterprise and then for its
    // establishment.
    console.press({key::esc, key::enter, key::esc, key::enter}); // no further attempt; how it ended
    EXPECT_FALSE(remove("   1"));
    EXPECT_FALSE(remove("   1", "1"));
    EXPECT_EQ(console.messages()[1], "Przedsie`biorstwo nr \"1\" nie zostal`o usunie`te !"_t);
    EXPECT_EQ(numbers(), "0 1 2");
    EXPECT_EQ(symbols("   1"), "012");
    // A refused removal must not have begun: no .del file and no row in the log.
    EXPECT_EQ(files_like("PRZEDS\\*.del"), Lines{});
    EXPECT_EQ(raport.count(), 0u);

    EXPECT_TRUE(other.release());
    console.press({key::enter});
    EXPECT_TRUE(remove("   1"));
}

TEST_F(Removal, IsNotHinderedByAStationThatHasLeftNorEnteredByOneThatComesLate)
{
    HoldingStation other{[this](const auto& hold) {
        table::Przeds listed;
        console.press({key::enter});
        // The station has gone on from 1 to 2, so it hinders nobody. What stands behind hold()
        // runs only after the release: the row read earlier is then out of date, opening it must
        // fail, and 2 must remain current.
        return zmien_p_z("   1", "0") && zmien_p_z("   2", "0") && listed.by_number.seek("   1") && hold() &&
               !open_enterprise(listed) && p_przds() == "   2";
    }};
    // This station is itself in the enterprise it removes, which is no hindrance either.
    ASSERT_TRUE(zmien_p_z("   1", "0"));
    console.press({key::enter});
    EXPECT_TRUE(remove("   1"));
    EXPECT_EQ(add("GAMMA"_t), "   3");
    EXPECT_TRUE(other.release());
}

TEST_F(Removal, SparesTheEstablishmentThatKeepsTheCommonBooks)
{
    // Names establishment 1 as the one that keeps the common books. It cannot be removed while
    // this holds; establishment 2 can.
    ASSERT_TRUE(przeds.by_number.seek("   1") && change_record(przeds, [] { przeds.fk_wsp_zak = "1"; }));
    console.press({key::enter, key::enter});
    EXPECT_FALSE(remove("   1", "1"));
    EXPECT_NE(console.messages().back().find("prowadzi zakl`ad"_t), std::string::npos);
    EXPECT_TRUE(remove("   1", "2"));
    EXPECT_EQ(symbols("   1"), "01");
}

TEST_F(Removal, TakesAllDataOfAnEstablishmentAndNothingElse)
{
    add_documents("0", 2);
    add_documents("1", 3);
    write<table::DodDane>(alfa, [](auto& value) { value.zaklad = "1"; });
    // "own" stands for own.txt, which goes. "komp*" would also match kompens1.txt, and "..\\far"
    // would reach out of the folder to PRZEDS\\far.txt; both files must stay.
    for (const char* layout : {"own", "komp*", "..\\far"}) // only a plain name is deleted
        write<table::PozFakt>(alfa, [&](auto& format) { format.przeds = "   1", format.zaklad = "1", format.plik = layout; });
    ASSERT_TRUE(write_file("PRZEDS\\far.txt", "x"));
    const std::string settings = alfa + "xpf\\";
    // The settings end in the number and then the symbol: rr___11 belongs to establishment 1 of
    // enterprise 1, rr___12 to establishment 2.
    for (const std::string& name : {alfa + "own.txt", alfa + "kompens1.txt", settings + "rr___11.mem", settings + "rr___12.mem"})
        ASSERT_TRUE(write_file(name, "x"));
    // Here the symbol comes directly behind SET, so SET1__3 goes with establishment 1 and SET2__3
    // stays.
    ASSERT_TRUE(make_folders(alfa + "SET1__3") && make_folders(alfa + "SET2__3"));

    console.press({key::enter});
    EXPECT_TRUE(remove("   1", "1"));
    EXPECT_EQ(symbols("   1"), "02");
    EXPECT_EQ(documents("0"), 2u);
    EXPECT_EQ(documents("1"), 0u);
    EXPECT_EQ(table::DodDane{alfa}.count(), 0u);
    EXPECT_EQ(files_like(settings + "*"), Lines{"rr___12.mem"});
    EXPECT_FALSE(file_exists(alfa + "own.txt"));
    EXPECT_TRUE(file_exists("PRZEDS\\far.txt"));
    EXPECT_TRUE(file_exists(alfa + "kompens1.txt")); // other establishments print by it
    EXPECT_FALSE(folder_exists(alfa + "SET1__3"));
    EXPECT_TRUE(folder_exists(alfa + "SET2__3"));

    jaki_system = false; // no earlier states are kept
    console.press({key::enter});
    EXPECT_TRUE(remove("   1", "2"));
}

// Killed at any moment, it has not begun or is finished by the next look at the register.
TEST_F(Removal, IsFinishedLaterWhenItIsKilled)
{
    // So many rows make the removal last long enough to be killed in the middle.
    add_documents("1", 6000);
    // Each round waits longer before the kill, until a removal has got far enough to show in the
    // register.
    for (int delay = 0; symbols("   1") == "012"; delay += 20) {
        Station station{[this] {
            console.press({key::enter});
            return remove("   1", "1");
        }};
        std::this_thread::sleep_for(std::chrono::milliseconds{delay});
        station.kill();
        // Either all 6000 documents are still there or the establishment is gone from the list; a
        // listed one with part of its documents would be wrong.
        EXPECT_TRUE(documents("1") == 6000u || symbols("   1") == "02") << delay;
    }
    // While a .del file is left the symbol 1 is not given again, since its old documents are still
    // to be deleted; the new establishment then gets 3.
    EXPECT_EQ(add_establishment("   1", "FILIA 3"_t), files_like("PRZEDS\\*.del").empty() ? "1" : "3");
    finish_removals();
    EXPECT_EQ(documents("1"), 0u);

    for (int delay = 0; numbers() == "0 1 2"; delay += 2) {
        Station station{[this] {
            console.press({key::enter});
            return remove("   1");
        }};
        std::this_thread::sleep_for(std::chrono::milliseconds{delay});
        station.kill();
        // After the addition above enterprise 1 has three establishments again, so three symbols
        // mean that its removal has not begun.
        EXPECT_TRUE(numbers() == "0 2" || symbols("   1").size() == 3) << delay;
    }
    finish_removals();
    EXPECT_EQ(numbers(), "0 2");
    EXPECT_EQ(folders_in("PRZEDS"), (Lines{"P0000", "P0002", "WZOR"}));
    EXPECT_EQ(files_like("PRZEDS\\*.del"), Lines{});
}

TEST_F(Removal, IsFinishedBeforeANumberIsUsedAgain)
{
    const std::string left_behind = "PRZEDS\\P0003\\rozrach.dbf";
    // Imitates a removal of enterprise 3 that was cut short. No answer is queued: the addition
    // must finish it and then take the number without a question.
    ASSERT_TRUE(make_folders("PRZEDS\\P0003") && write_file(left_behind, "x") && write_file("PRZEDS\\P0003.del", "x"));
    EXPECT_EQ(add("GAMMA"_t), "   3");
    EXPECT_EQ(table::Rozrach{"PRZEDS\\P0003\\"}.count(), 0u);
}

TEST_F(Removal, OfTheFoldersOfDevicesNamesTheWarehouseThatStays)
{
    // The folder is SET, the symbol of the establishment and the number filled up with underscores
    // to three places: A and 12 give SETA_12, while 0 and 100 give SET0100.
    EXPECT_EQ(set_katalog(12, "   1", "A"), alfa + "SETA_12\\");
    EXPECT_TRUE(set_del_kat(1, "   1", "0")); // never made
    // The subfolder keeps SET0__2 from being removed, so the message names number 2 and the result
    // is false.
    ASSERT_TRUE(make_folders(alfa + "SET0__1") && make_folders(alfa + "SET0__2\\more") && make_folders(alfa + "SET0100"));
    console.press({key::enter});
    EXPECT_FALSE(set_del_za("   1", "0"));
    EXPECT_EQ(console.messages(), Lines{"Nie usunie`ty katalog SET dla magazynu: \"2\" !"_t});

    ASSERT_TRUE(remove_folder(alfa + "SET0__2\\more") && make_folders(alfa + "SETA_12"));
    // Takes the folders of all establishments at once, here those of 0 and A.
    EXPECT_TRUE(set_del_przeds("   1"));
    EXPECT_FALSE(folder_exists(alfa + "SET0100") || folder_exists(alfa + "SETA_12"));
}

TEST_F(Office, ListsTheFoldersOfItsEnterprises)
{
    ASSERT_EQ(add("ALFA-HANDEL"_t), "   1"); // one letter too many
    ASSERT_TRUE(plik_przeds(przeds.by_number.range()));
    const Lines lines = read_lines(list_of_folders).value();
    EXPECT_EQ(lines[0], "");
    // The short name is cut to ten letters. With the frame the cells come to 32 characters, the
    // name to 43 and the end to 2, which makes the 77 checked below.
    EXPECT_EQ(lines[7], "\xB3 ALFA-HANDE \xB3  P0001  \xB3    1 \xB3 " + fit("ALFA-HANDEL Sp. z o.o.", 43) + " \xB3");
    for (std::size_t i = 3; i < lines.size() - 1; ++i)
        EXPECT_EQ(lines[i].size(), 77u) << i;
}

}
}
