/*
 * Registers enterprises and establishments in a real folder tree and checks the numbers, folders
 * and first records they get. Additions are also killed, starved of disk space and run from two
 * stations at once, after which the register must still be consistent. The later tests change an
 * enterprise through change_enterprise(), which carries the data over to a single establishment
 * and can move the common descriptions into the folder of the enterprise. That call needs the
 * state before the edit as well as the edited one, so the tests take detached copies first.
 */
#include "enterprise/monthly_totals.h"
#include "enterprise/pattern.h"
#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/text/number.h"
#include "tables/arch_zkl.h"
#include "tables/dokument.h"
#include "tables/kontrahe.h"
#include "tables/opis.h"
#include "tables/zaklad_s.h"
#include "tests/enterprise/office.h"
#include "tests/support/stations.h"

#include <csignal>

#include <sys/resource.h>

namespace dorva {
namespace {

using test::HoldingStation;
using test::Station;

// The folder of the first enterprise added, number 1; enterprise 0 is there from the start.
const std::string first_new = "PRZEDS\\P0001\\";

TEST_F(Office, GivesEveryEnterpriseItsNumberFolderAndFirstRecords)
{
    EXPECT_EQ(add("ALFA"_t), "   1");
    table::Zaklad establishment{first_new};
    ASSERT_TRUE(establishment.by_symbol.seek("   1", "0"));
    EXPECT_EQ(trim(establishment.skrot()), "ALFA"); // the same data as the enterprise
    EXPECT_TRUE(table::Kontrahe{first_new}.by_number.seek("   1", "     0"));
    EXPECT_TRUE(table::Dokument{first_new}.by_symbol.seek("   1", "0", "Fa "));
    // One row for each month of the year.
    EXPECT_EQ(table::ZakladS{first_new}.by_month.range("   1", "0", 2024).count(), 12u);
}

TEST_F(Office, NumbersEnterprisesBehindTheHighestUntilItIsUsedUp)
{
    // Writes bare rows without folders or first records, a quick way to use up numbers.
    const auto register_all = [](int from, int to) {
        table::Przeds enterprise;
        Transaction change;
        for (int number = from; number <= to; ++number) {
            ASSERT_TRUE(change.append(enterprise));
            enterprise.przeds = str(number, 4);
        }
        ASSERT_TRUE(change.commit());
    };
    register_all(1, 5);
    register_all(7, 7);
    // The highest number is 7, so 8 is given and the gap at 6 is left for later.
    EXPECT_EQ(add("ALFA"_t), "   8");
    // Now only 6 and 9999 are free. The gap is filled first, then the last number is given, and
    // after that add() returns an empty string with a message.
    register_all(9, 9998);
    EXPECT_EQ(add("BETA"_t), "   6");
    EXPECT_EQ(add("GAMMA"_t), "9999");
    console.press({key::enter});
    EXPECT_EQ(add("DELTA"_t), "");
    EXPECT_EQ(console.messages(), Lines{"Nie mox`na dodac` nowego przedsie`biorstwa !"_t});
}

// Whatever is cut short, the register shows complete enterprises only, and goes on from there.
TEST_F(Office, SurvivesAdditionsThatAreKilled)
{
    std::string before = numbers();
    // The delay grows by 4 ms a round, so that the kill meets the addition at different stages.
    for (int delay = 0; delay < 60; delay += 4) {
        Station station{[] { return !add("ALFA"_t).empty(); }};
        std::this_thread::sleep_for(std::chrono::milliseconds{delay});
        station.kill();
        table::Przeds each;
        for (Range all = each.by_number.range(); all.next();)
            EXPECT_TRUE(is_complete(each)) << each.przeds() << " after " << delay;
        before = numbers();
        // The numbers run from 0 without a gap, so their count is the next number: "0 1" has two
        // entries and 2 comes next.
        const std::size_t asked = console.messages().size(), next = split(before, " ").size();
        // An addition killed before it reached the register may leave files in its folder. The
        // next one gets the same number and asks once before it empties that folder; without the
        // folder there must be no question.
        const bool has_left_its_folder = folder_exists(enterprise_folder(std::to_string(next)));
        if (has_left_its_folder)
            console.answer("Tak");
        EXPECT_FALSE(add("BETA"_t).empty());
        EXPECT_NE(numbers(), before);
        EXPECT_EQ(console.messages().size() - asked, has_left_its_folder ? 1u : 0u);
    }
}

TEST_F(Office, TakesBackWhatTheDiskRefuses)
{
    constexpr rlim_t room = 1'000'000; // for each file
    const std::string letter = "PRZEDS\\WZOR\\letter.txt";
    // One byte over the limit and written before the limit is set, so the file itself is complete
    // but cannot be copied in full by the station.
    ASSERT_TRUE(write_file(letter, std::string(room + 1, 'x')));
    Station station{[&] {
        // By default this signal ends the process. Ignored, it lets the write fail with an error,
        // which the program can then handle.
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{room, room};
        ::setrlimit(RLIMIT_FSIZE, &limit);
        console.press({key::enter});
        return add("ALFA"_t).empty() && console.messages().size() == 1;
    }};
    EXPECT_TRUE(station.ends_well());
    // Nothing is left of the attempt, neither a row nor a folder, so the number 1 is free for the
    // addition below.
    EXPECT_EQ(numbers(), "0");
    EXPECT_EQ(folders_in("PRZEDS"), (Lines{"P0000", "WZOR"}));
    EXPECT_EQ(add("ALFA"_t), "   1");
}

TEST_F(Office, AsksBeforeItEmptiesAFolderWithTheBooksOfAnotherEnterprise)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    Transaction change; // the register has been damaged
    ASSERT_TRUE(przeds.by_number.seek("   1") && change.lock(przeds));
    // Only the row goes. The folder P0001 stays with its books, and the next addition arrives at
    // number 1 again.
    change.erase(przeds);
    ASSERT_TRUE(change.commit() && write_file(first_new + "books.txt", "x"));

    console.answer("Nie");
    EXPECT_EQ(add("BETA"_t), "");
    EXPECT_TRUE(file_exists(first_new + "books.txt"));
    console.answer("Tak");
    EXPECT_EQ(add("BETA"_t), "   1");
    EXPECT_FALSE(file_exists(first_new + "books.txt"));
}

TEST_F(Office, AsksAboutAFolderThatHoldsAnyFileButNotAboutSubfolders)
{
    ASSERT_TRUE(make_folders(first_new + "Umowy") && write_file(first_new + "Umowy\\a.txt", "x"));
    ASSERT_TRUE(write_file(first_new + "rozrach.dbf", "x"));
    // Enter alone answers the question with no, so nothing is added.
    console.press({key::enter});
    EXPECT_EQ(add("ALFA"_t), "");
    console.answer("Tak");
    EXPECT_EQ(add("ALFA"_t), "   1");
    // The table was made anew, while the file in the subfolder survived the emptying.
    EXPECT_NE(read_file(first_new + "rozrach.dbf"), "x");
    EXPECT_TRUE(file_exists(first_new + "Umowy\\a.txt"));

    ASSERT_TRUE(make_folders("PRZEDS\\P0002\\Umowy"));
    // A folder with nothing but subfolders raises no question, so the count stays at the two asked
    // for ALFA.
    EXPECT_EQ(add("BETA"_t), "   2");
    EXPECT_EQ(console.messages().size(), 2u);
}

TEST_F(Office, CompletesAnEnterpriseWithoutMergingItsEstablishments)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    for (const std::string number : {"   0", "   1"}) {
        const std::string folder = enterprise_folder(number);
        ASSERT_EQ(add_establishment(number, "FILIA"_t), "1");
        close_tables();
        // The establishments table is lost while the records of both establishments remain.
        // Completing must leave each symbol with exactly one "Fa " document, neither dropping nor
        // doubling it.
        ASSERT_TRUE(remove_files(folder + "ZAKLAD.dbf"));
        ASSERT_TRUE(przeds.by_number.seek(number) && complete_enterprise(przeds));
        EXPECT_TRUE(is_complete(przeds));
        for (const char* symbol : {"0", "1"})
            EXPECT_EQ(table::Dokument{folder}.by_symbol.range(number, symbol, "Fa ").count(), 1u) << number << symbol;
    }
}

TEST_F(Office, LetsTwoStationsAddAtOnce)
{
    // Answers for the user that a station should wait for a lock held by the other. It is set
    // before the stations start, so that it holds for both.
    table_surroundings().go_on_trying = [](const std::string&) { return true; };
    const auto add_some = [] {
        for (int i = 0; i < 5; ++i)
            if (add("ALFA"_t).empty() || add_establishment("   0", "FILIA"_t).empty())
                return false;
        return true;
    };
    Station first{add_some}, second{add_some};
    EXPECT_TRUE(first.ends_well() && second.ends_well());
    // Two stations with five additions each give ten numbers behind 0, none doubled or skipped.
    // The ten new establishments use up 1 to 9 and go on with A.
    EXPECT_EQ(numbers(), "0 1 2 3 4 5 6 7 8 9 10");
    EXPECT_EQ(symbols("   0"), "0123456789A");
}

TEST_F(Office, GivesEstablishmentsTheFirstFreeSymbol)
{
    EXPECT_EQ(add_establishment("   0", "FILIA 1"_t), "1");
    EXPECT_EQ(add_establishment("   0", "FILIA 2"_t), "2");
    Transaction change;
    ASSERT_TRUE(zaklad.by_symbol.seek("   0", "1") && change.lock(zaklad));
    change.erase(zaklad);
    ASSERT_TRUE(change.commit());
    // Unlike the numbers of enterprises, a freed symbol is used again at once, although 2 is
    // taken.
    EXPECT_EQ(add_establishment("   0", "FILIA 3"_t), "1");
    EXPECT_EQ(table::ZakladS{}.by_month.range("   0", "2", 2024).count(), 12u);
    EXPECT_TRUE(dokument.by_symbol.seek("   0", "2", "Fa "));
}

// A single establishment follows the data of its enterprise; its earlier state is kept with the enterprise it belongs to.
TEST_F(Office, KeepsTheOnlyEstablishmentEqualToItsEnterprise)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    // Both copies are taken before the edit, so that the change can be told from the earlier
    // state.
    const auto move_to = [](Text miasto) {
        ASSERT_TRUE(przeds.by_number.seek("   1"));
        const table::Przeds before = detached(przeds);
        table::Przeds edited = detached(przeds);
        edited.miasto = miasto;
        EXPECT_TRUE(change_enterprise(przeds, edited, before));
    };
    table::Zaklad establishment{first_new};
    move_to("Krako`w"_t);
    ASSERT_TRUE(establishment.by_symbol.seek("   1", "0"));
    EXPECT_EQ(trim(establishment.miasto()), "Krako`w"_t);
    EXPECT_EQ(table::ArchZkl{first_new}.count(), 1u);

    // With a second establishment the data no longer follow: the next move reaches the enterprise
    // only.
    EXPECT_EQ(add_establishment("   1", "FILIA"_t), "1");
    move_to("Opole"_t);
    // Reads the row again; otherwise the old town could merely be what this record still held.
    establishment.refresh();
    EXPECT_EQ(trim(establishment.miasto()), "Krako`w"_t);
}

// Three common descriptions in the main folder: one without a year, two of 2024, the last of them
// no longer used.
struct Descriptions : Office {
    Descriptions()
    {
        table::Opis common{main_folder()};
        Transaction change;
        for (const auto& [code, text, year] :
             {std::tuple{"   5", "Zakup", "    "}, {"   7", "Czynsz", "2024"}, {"  12", "Paliwo", "2024"}}) {
            EXPECT_TRUE(change.append(common));
            common.opis = code;
            common.opis_zdarz = text;
            common.rok = year;
            // code is a pointer to characters; without the string_view two addresses would be
            // compared.
            common.nieuzywane = code == std::string_view{"  12"};
        }
        EXPECT_TRUE(change.commit());
    }
    // Switches the enterprise to descriptions of its own or back; since is the year from which
    // they are kept by year, or empty.
    bool change(bool own, std::string_view since)
    {
        przeds.by_number.seek("   0");
        const table::Przeds before = detached(przeds);
        table::Przeds edited = detached(przeds);
        edited.zgpodkat = own;
        edited.zgroczne = since;
        return change_enterprise(przeds, edited, before);
    }
    // Lists code, text, year and a star for an unused one. The year follows the text without a
    // space, as in "14 Paliwo2024*".
    static std::string own()
    {
        Lines all;
        table::Opis description{enterprise_folder()};
        for (Range range = description.by_code.range(); range.next();)
            all.push_back(trim(description.opis()) + " " + trim(description.opis_zdarz()) + trim(" " + description.rok()) +
                          (description.nieuzywane() ? "*" : ""));
        return join(all, ", ");
    }
};

TEST_F(Descriptions, MoveWhenAnEnterpriseWantsItsOwn)
{
    console.press({key::enter});
    EXPECT_TRUE(change(true, ""));
    // The codes go on behind the highest common one, 12, in the order of the old codes: 5, 7 and
    // 12 become 13, 14 and 15. Without a starting year the years are dropped.
    EXPECT_EQ(own(), "13 Zakup, 14 Czynsz, 15 Paliwo*");
    EXPECT_TRUE(p_zgpodkat()); // it is the current one

    EXPECT_TRUE(change(false, "2024"));
    // The year is not kept when the enterprise has no descriptions of its own.
    EXPECT_EQ(przeds.zgroczne(), "    ");
    p_zgrocz0 = "2024";
    console.press({key::enter});
    EXPECT_TRUE(change(true, "2024"));
    // Only the rows of 2024 come along, so Zakup is missing. They replace the first set, and the
    // numbering starts at 13 again.
    EXPECT_EQ(own(), "13 Czynsz2024, 14 Paliwo2024*");
}

TEST_F(Descriptions, AreNotReplacedWhenAnotherStationHasMovedThemMeanwhile)
{
    // Runs while the question is waiting: another station moves the descriptions first. The Enter
    // that follows must not overwrite its Energia.
    console.look([] {
        table::Przeds enterprise;
        table::Opis added{enterprise_folder()};
        Transaction other;
        ASSERT_TRUE(enterprise.by_number.seek("   0") && other.lock(enterprise) && other.append(added));
        enterprise.zgpodkat = true;
        added.opis = "  13";
        added.opis_zdarz = "Energia";
        ASSERT_TRUE(other.commit());
    });
    console.press({key::enter});
    EXPECT_TRUE(change(true, ""));
    EXPECT_EQ(own(), "13 Energia");
}

TEST_F(Descriptions, StayWhereTheyAreWhenTheUserOrAStationWantsIt)
{
    // The refusal concerns only the move; the change of the enterprise itself is still saved.
    console.answer("Nie");
    EXPECT_TRUE(change(true, ""));
    EXPECT_EQ(own(), "");
    EXPECT_TRUE(change(false, ""));

    HoldingStation other{[](const auto& hold) {
        table::Opis description{enterprise_folder()};
        // The row is appended but not committed while the station holds, so the table stays locked
        // against the move.
        Transaction change;
        return change.append(description) && hold();
    }};
    console.press({key::enter, key::esc, key::enter}); // move them; do not wait for the other; read that nothing has happened
    EXPECT_FALSE(change(true, ""));
    // The change as a whole has failed: neither the stored record nor the value for the current
    // enterprise may show the switch.
    przeds.refresh();
    EXPECT_FALSE(przeds.zgpodkat());
    EXPECT_FALSE(p_zgpodkat());
    EXPECT_TRUE(other.release());
}

}
}
