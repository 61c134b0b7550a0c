/*
 * Tests settings that live in global variables and are kept in files. Each Setting names its
 * SettingSet, its key and perhaps a default; load fills a set for one enterprise and
 * establishment, and save writes the changes back. Loaded and Temporarily change this state for a
 * scope and then restore it.
 */
#include "platform/files/settings.h"

#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

SettingSet rr{"rr", SettingSet::Scope::establishment};
Setting<int> rr_dni{rr, "rr_dni", 14};
Setting<bool> rr_dodfk{rr, "rr_dodfk"};
Setting<std::string> rr_przel_k{rr, "rr_przel_k", "PRZELEWY\\"};
Setting<Date> rr_od{rr, "rr_od"};
Setting<double> rr_stopa{rr, "rr_stopa", 0.1};

SettingSet nadz{"par_nadz", SettingSet::Scope::installation};
Setting<int> nn_kolory{nadz, "nn_kolory", 1};

constexpr auto file_of_first = "PRZEDS\\00001\\xpf\\rr___10.mem";

struct Settings : testing::Test {
    MainFolder main;

    Settings()
    {
        // Blanks become zeros: "   1" gives PRZEDS\00001\, the folder in file_of_first.
        set_enterprise_folder(
            [](std::string_view przeds) { return "PRZEDS\\0" + replaced(std::string{przeds}, " ", "0") + '\\'; });
        make_folders("PRZEDS\\00001\\xpf");
    }
    ~Settings() override
    {
        // The sets outlive the test, so the next one would otherwise start with these values.
        rr.release();
        nadz.release();
        set_enterprise_folder(nullptr);
    }
};

TEST_F(Settings, ComeBackWithTheirTypesPerEstablishment)
{
    rr.load("   1", "0");
    rr_dni = -7;
    rr_dodfk = true;
    rr_przel_k = "C:\\new\r\n\"x\\\"\t\xA5 ";
    rr_od = Date{2024, 2, 29};
    // A third has no finite decimal form, so it comes back equal only if enough digits are
    // written.
    rr_stopa = 1.0 / 3;
    EXPECT_TRUE(rr.save());
    EXPECT_TRUE(file_exists(file_of_first));

    rr.load("   2", "0");
    EXPECT_EQ(rr_dni(), 14);
    rr.load("   1", "0");
    EXPECT_EQ(rr_dni(), -7);
    EXPECT_TRUE(rr_dodfk());
    EXPECT_EQ(rr_przel_k(), "C:\\new\r\n\"x\\\"\t\xA5 ");
    EXPECT_EQ(rr_od(), (Date{2024, 2, 29}));
    EXPECT_EQ(rr_stopa(), 1.0 / 3);

    rr_od = Date{};
    EXPECT_TRUE(rr.save());
    rr.load("   1", "0");
    EXPECT_EQ(rr_od(), Date{});
}

TEST_F(Settings, KeepTheirDefaultsForWhatTheFileGetsWrong)
{
    // The 7 is quoted and so no number, one text lacks its closing quote, and February has no
    // 31st. RR_DodFK is still read, so a bad line spoils only itself.
    ASSERT_TRUE(write_file(file_of_first, "rr_dni=\"7\"\nRR_DodFK=true\n\xFF\x01garbage\nrr_przel_k=\"half\nrr_od=31.02.2024\n"
                                          "rr_stopa=5"));
    rr.load("   1", "0");
    EXPECT_EQ(rr_dni(), 14);
    EXPECT_TRUE(rr_dodfk());
    EXPECT_EQ(rr_przel_k(), "PRZELEWY\\");
    EXPECT_EQ(rr_od(), Date{});
    EXPECT_EQ(rr_stopa(), 0.1); // a line without its end may have been cut off

    // This is a number, but no int can hold it.
    ASSERT_TRUE(write_file(file_of_first, "rr_dni=1e300\n"));
    rr.load("   1", "0");
    EXPECT_EQ(rr_dni(), 14);
}

TEST_F(Settings, NeedAnEstablishmentForAFile)
{
    ASSERT_TRUE(write_values(file_of_first, {{"rr_dni", 5.0}}));
    // Without an establishment the set counts as loaded but has no file, so the 5 is not read and
    // nothing can be saved.
    rr.load("   1");
    EXPECT_TRUE(rr.loaded());
    EXPECT_EQ(rr_dni(), 14);
    EXPECT_FALSE(rr.save());
}

TEST_F(Settings, SaveKeepsNamesThatTheProgramDoesNotKnow)
{
    ASSERT_TRUE(write_values("par_nadz.mem", {{"nn_kolory", 2.0}, {"nn_nowe", std::string{"x"}}}));
    nadz.load();
    nn_kolory = 3;
    EXPECT_TRUE(nadz.save());
    EXPECT_EQ(read_values("PAR_NADZ.MEM"), (SettingValues{{"nn_kolory", 3.0}, {"nn_nowe", std::string{"x"}}}));
}

TEST_F(Settings, SaveOnlyWhatThisProgramHasChanged)
{
    ASSERT_TRUE(write_values(file_of_first, {{"rr_dni", 5.0}, {"rr_stopa", 0.5}}));
    rr.load("   1", "0");
    {
        // Going to another enterprise and back must not lose what was read from the first file, as
        // the save depends on it.
        const Loaded other{rr, "   2", "0"};
    }
    const SettingValues of_another_station{{"rr_dni", 7.0}, {"rr_stopa", 0.7}, {"rr_dodfk", true}};
    ASSERT_TRUE(write_values(file_of_first, of_another_station));
    // 14 is the default but differs from the 5 that was read, so it counts as a change and
    // replaces the other station's 7. rr_stopa was not touched here, so the other station's 0.7
    // stays.
    rr_dni = 14; // back to the default
    EXPECT_TRUE(rr.save());
    EXPECT_EQ(read_values(file_of_first), (SettingValues{{"rr_dni", 14.0}, {"rr_stopa", 0.7}, {"rr_dodfk", true}}));

    ASSERT_TRUE(write_values(file_of_first, of_another_station));
    // The first save has used up the change, so this one must leave the 7 alone.
    EXPECT_TRUE(rr.save());
    EXPECT_EQ(read_values(file_of_first), of_another_station);
}

TEST_F(Settings, LoadedPutsBackWhatWasThere)
{
    ASSERT_TRUE(write_values(file_of_first, {{"rr_dni", 5.0}}));
    {
        const Loaded first{rr, "   1", "0"};
        EXPECT_EQ(rr_dni(), 5);
        rr_dni = 6; // not saved
        {
            // The same enterprise and establishment are not read again, which would lose the
            // unsaved 6.
            const Loaded same{rr, "   1", "0"};
            EXPECT_EQ(rr_dni(), 6);
            const Loaded other{rr, "   2", "0"};
            EXPECT_EQ(rr_dni(), 14);
            // This ends before other does, so the 99 is undone while enterprise 2 is still loaded.
            const Temporarily days{rr_dni, 99};
            EXPECT_EQ(rr_dni(), 99);
        }
        EXPECT_EQ(rr_dni(), 6);
        EXPECT_TRUE(rr.save());
        EXPECT_EQ(read_values(file_of_first).at("rr_dni"), SettingValue{6.0});
    }
    // Nothing was loaded before the outermost Loaded, so its end leaves the set unloaded, with
    // defaults.
    EXPECT_FALSE(rr.loaded());
    EXPECT_EQ(rr_dni(), 14);
}

}
