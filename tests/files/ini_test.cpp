/*
 * Tests IniFile on files written into a main folder made for each test: lookups with defaults,
 * changes, and saving. Names of files, sections and keys are found in any case, and a save keeps
 * the lines that were not set.
 */
#include "platform/files/ini.h"

#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Ini : testing::Test {
    MainFolder main;
};

TEST_F(Ini, GivesValuesAndDefaults)
{
    ASSERT_TRUE(write_file("powtorz.ini", "\xEF\xBB\xBF[XBuseArea] ; retries\r\n JG_l_prob = 5 \r\nname=a=b;c\r\nempty=\r\n"
                                          ";jg_interwal=9\r\ngarbage\r\n[other]\r\njg_interwal=7\r\n"));
    const IniFile ini{"POWTORZ.INI"};
    EXPECT_EQ(ini.number("xbusearea", "jg_l_prob", 1), 5);
    // Neither the 9 in the remark nor the 7 under [other] counts, so the default 1 is given.
    EXPECT_EQ(ini.number("xbusearea", "jg_interwal", 1), 1);
    EXPECT_EQ(ini.number("xbusearea", "empty", 3), 3);
    EXPECT_EQ(ini.text("xbusearea", "empty", "preset"), "preset");
    // The value starts after the first "=", so a second one and the semicolon belong to it.
    EXPECT_EQ(ini.text("xbusearea", "NAME"), "a=b;c");
    EXPECT_EQ(ini.text("none", "name", "preset"), "preset");
    EXPECT_TRUE(ini.has("xbusearea", "empty"));
    EXPECT_FALSE(ini.has("xbusearea", "garbage"));
}

TEST_F(Ini, KeepsWhatWasNotWritten)
{
    ASSERT_TRUE(write_file("ksef.ini", "; mine\r\n[Dorva]\r\nPrzeds = 1\r\nKatalog=C:\\X\r\n\r\n[KSeF]\r\nKatalog=Y\r\n"));
    IniFile ini{"ksef.ini"};
    ini.set("dorva", "PRZEDS", "   2");
    // The line break must become a blank, or the value would open a second [KSeF] section when
    // read again.
    ini.set("Dorva", "Nazwa", "Jan\r\n[KSeF]");
    ini.set("KSeF", "IdUzytkownika", 12);
    ini.set("New", "rate", 0.25);
    EXPECT_TRUE(ini.save());
    EXPECT_EQ(read_file("ksef.ini"), "; mine\r\n[Dorva]\r\nPrzeds=   2\r\nKatalog=C:\\X\r\nNazwa=Jan [KSeF]\r\n\r\n"
                                     "[KSeF]\r\nKatalog=Y\r\nIdUzytkownika=12\r\n\r\n[New]\r\nrate=0.25\r\n");
    // A section goes up to the next heading, blank line included; the remark above it stays.
    EXPECT_TRUE(ini.remove_section("DORVA"));
    EXPECT_FALSE(ini.remove_section("dorva"));
    EXPECT_TRUE(ini.save());
    EXPECT_EQ(read_file("ksef.ini"), "; mine\r\n[KSeF]\r\nKatalog=Y\r\nIdUzytkownika=12\r\n\r\n[New]\r\nrate=0.25\r\n");
}

TEST_F(Ini, IsMadeWhenMissing)
{
    IniFile ini{"new.ini"};
    ini.set("Pola", "P_1", "12.50");
    EXPECT_TRUE(ini.save());
    EXPECT_EQ(read_file("new.ini"), "[Pola]\r\nP_1=12.50\r\n");
    EXPECT_FALSE(IniFile{"none\\new.ini"}.save());
}

}
