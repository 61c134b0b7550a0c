/*
 * Checks how an installation is made, completed and repaired, and how a new enterprise is copied
 * from the pattern folder przeds\wzor. Each test starts from an Installation, which already holds
 * a working enterprise. Tests that remove or spoil files in use call close_tables() first, then
 * run complete_installation() and look at the files and tables again.
 */
#include "tests/support/installation.h"

#include "enterprise/pattern.h"
#include "start/installation.h"
#include "tables/dokument.h"
#include "tables/kontrahe.h"
#include "tables/opis.h"
#include "tables/przeds.h"
#include "tables/rozrach.h"
#include "tables/zaklad.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Setup, MakesAnEnterpriseThatCanBeUsedAtOnce)
{
    Installation installation;
    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    EXPECT_EQ(przeds.forma_ksg(), "0");
    EXPECT_TRUE(zaklad.by_symbol.seek(p_przds, p_zkld));
    EXPECT_TRUE(kontrahe.by_number.seek(p_przds, "     0"));

    // Finding rows does not show that the tables can be written, so one row goes through a whole
    // transaction.
    Transaction change;
    ASSERT_TRUE(change.append(rozrach));
    rozrach.przeds = p_przds();
    EXPECT_TRUE(change.commit());
}

TEST(Setup, CompletesWhatIsMissingAndLeavesWhatIsThere)
{
    Installation installation;
    Transaction change;
    ASSERT_TRUE(przeds.by_number.seek(p_przds) && change.lock(przeds));
    przeds.nazwa = "Nasza firma";
    ASSERT_TRUE(change.commit());
    // Tables left open would go on using the removed files through their old handles, and the
    // check would prove nothing.
    close_tables();
    ASSERT_TRUE(remove_files(enterprise_folder() + "rozrach.*") && remove_files("waluty.*"));

    ASSERT_TRUE(complete_installation());
    EXPECT_TRUE(file_exists(enterprise_folder() + "rozrach.dbt") && file_exists("waluty.dbf"));
    // One row with the changed name shows that completion neither entered the enterprise a second
    // time nor wrote over it.
    EXPECT_EQ(przeds.all().count(), 1u);
    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    EXPECT_EQ(trim(przeds.nazwa()), "Nasza firma");
}

TEST(Setup, FinishesAnEnterpriseWhoseMakingStoppedAfterTheCopy)
{
    Installation installation;
    const std::string number = "   1", folder = enterprise_folder(number);
    Transaction change;
    // Builds the state halfway through the making of an enterprise: its row is in the register and
    // the pattern is copied, but nothing has been entered in the copied tables. Completion has to
    // supply the establishment, the kinds of documents and contractor 0.
    ASSERT_TRUE(change.append(przeds));
    przeds.przeds = number;
    ASSERT_TRUE(change.commit() && copy_pattern(number));

    ASSERT_TRUE(complete_installation());
    EXPECT_TRUE(table::Zaklad{folder}.by_symbol.seek(number, "0"));
    // Keys are given at their full width: "Fa " is padded on the right, numbers on the left.
    EXPECT_TRUE(table::Dokument{folder}.by_symbol.seek(number, "0", "Fa "));
    EXPECT_TRUE(table::Kontrahe{folder}.by_number.seek(number, "     0"));
}

TEST(Setup, MakesTheIndexesAnew)
{
    Installation installation;
    ASSERT_TRUE(kontrahe.by_short_name.seek(p_przds));
    close_tables();
    const std::string index = enterprise_folder() + "kontrahe.cdx", damage = "in bytes that nobody reads";
    // Text put behind the end of the index does not disturb a search, so only an index written
    // anew gets rid of it.
    ASSERT_TRUE(append_to_file(index, damage));

    ASSERT_TRUE(complete_installation());
    // When the file cannot be read, value_or() gives the damage itself, which is found at position
    // 0, so the check fails instead of passing by accident.
    EXPECT_EQ(read_file(index).value_or(damage).find(damage), damage.npos);
    EXPECT_TRUE(kontrahe.by_short_name.seek(p_przds));
}

TEST(Pattern, GivesAnEnterpriseItsTablesTextsAndFolders)
{
    Installation installation;
    // Written before the enterprise is added, so that it can only get there by the copying of the
    // pattern.
    ASSERT_TRUE(write_lines("przeds\\wzor\\nota_ods.txt", {"Nota odsetkowa"}));
    installation.add_enterprise("  12");
    // The blanks of "  12" become zeros in P0012. The folder is in capitals here and in small
    // letters below, so paths must be found regardless of case.
    table::Zaklad establishment{"PRZEDS\\P0012\\"};
    EXPECT_TRUE(establishment.by_symbol.seek("  12", "0"));
    for (const std::string_view file : {"nota_ods.txt", "rozrach.dbf", "rozrach.dbt", "ksef_xml\\doki_imp.dbf"})
        EXPECT_TRUE(file_exists("przeds\\p0012\\" + std::string{file})) << file;
    for (const std::string_view folder : {"xpf", "wydruki", "ksef_xml\\import", "ksef_xml\\eksport\\synchr"})
        EXPECT_TRUE(folder_exists("przeds\\p0012\\" + std::string{folder})) << folder;
}

TEST(Pattern, ThatLacksATableMakesNoEnterprise)
{
    Installation installation;
    ASSERT_TRUE(remove_files("przeds\\wzor\\kasa.dbf"));
    // The Enter for the message has to be queued before the call that shows it.
    installation.console.press({key::enter});
    EXPECT_FALSE(copy_pattern("  12"));
    EXPECT_EQ(installation.console.messages(),
              Lines{"Brak pliku \"PRZEDS\\WZOR\\KASA.DBF\" !\nKopiowanie baz wzorcowych przerwane."});
}

TEST(Descriptions, LieWithTheEnterpriseWhenItKeepsItsOwn)
{
    Installation installation;
    table::Opis opis;
    EXPECT_EQ(opis.path(), main_folder() + "OPIS.dbf");
    // The path is worked out at each call, so the same object moves to the enterprise's folder as
    // soon as the parameter changes. A table that was given a folder, like `common` below, ignores
    // the parameter.
    p_zgpodkat = true;
    EXPECT_EQ(opis.path(), enterprise_folder() + "OPIS.dbf");
    table::Opis common{main_folder()};
    EXPECT_EQ(common.path(), main_folder() + "OPIS.dbf");
}
