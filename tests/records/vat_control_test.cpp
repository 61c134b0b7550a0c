/*
 * Checks the references kept for VAT in an INI file, where an establishment has a section with the
 * current value, odn_nagl, and the one before it, odn_n_old. Storing and reading go to the section
 * named after p_zkld, so its assignment decides what the next call works on.
 */
#include "records/vat_control.h"

#include "platform/files/ini.h"
#include "platform/text/number.h"
#include "tables/naglowek.h"
#include "tests/support/installation.h"
#include "tests/support/stations.h"

#include <gmock/gmock.h>

namespace dorva {
namespace {

using testing::HasSubstr;

struct VatControl : testing::Test, Installation {
    const std::string path = "PRZEDS/P0000/xpf/odnvat1.spr";
    // Gives the two values as former>current. What is missing reads as empty, so a deleted section
    // gives a bare ">".
    std::string kept(std::string_view section = "Z_0") const
    {
        const IniFile file{path};
        return file.text(section, "odn_n_old") + '>' + file.text(section, "odn_nagl");
    }
};

TEST_F(VatControl, RefusesAReferenceThatGoesBack)
{
    EXPECT_TRUE(osp_odczyt("     1") && osp_odwroc() && osp_usun(true));
    EXPECT_FALSE(file_exists(path));

    ASSERT_TRUE(osp_zapisz("    99") && osp_zapisz("   104"));
    EXPECT_TRUE(osp_odczyt("   105"));
    console.press({key::enter, key::enter});
    EXPECT_FALSE(osp_odczyt("104") || osp_odczyt("99"));
    EXPECT_THAT(console.messages(), testing::ElementsAre(HasSubstr("taki sam"), HasSubstr("mniejszy")));

    // Going back copies the former value over the current one and there is no deeper history, so
    // the second call leaves 99>99.
    EXPECT_TRUE(osp_odwroc() && osp_odwroc());
    EXPECT_EQ(kept(), "99>99");
}

TEST_F(VatControl, IsRefreshedClearedAndDeleted)
{
    EXPECT_TRUE(osp_odsw("5")); // without a file, whatever is named
    EXPECT_EQ(kept(), ">0");
    table::Naglowek header;
    Transaction change;
    ASSERT_TRUE(change.append(header));
    header.przeds = "   0";
    header.zaklad = "0";
    header.odnosnik = "    12";
    // With a file, refreshing acts when the named reference is the current one: 39 leaves 40
    // alone, while 40 gives way to 12 from the header.
    ASSERT_TRUE(change.commit() && osp_zapisz("    40") && osp_odsw("39"));
    EXPECT_EQ(kept(), "0>40");
    EXPECT_TRUE(osp_odsw("40"));
    EXPECT_EQ(kept(), "0>12");

    p_zkld = "A";
    ASSERT_TRUE(osp_zapisz("7"));
    // A small letter is another establishment: against the 7 stored for A, a 1 would be refused.
    p_zkld = "a";
    EXPECT_TRUE(osp_odczyt("1"));
    p_zkld = "0";
    EXPECT_TRUE(osp_usun());
    EXPECT_EQ(kept() + kept("Z_A"), ">>7");

    console.answer("Nie").answer("Tak").press({key::enter});
    EXPECT_FALSE(osp_del_pl());
    EXPECT_TRUE(osp_del_pl());
    EXPECT_FALSE(file_exists(path));
}

TEST_F(VatControl, LosesNothingBetweenStations)
{
    // Both stations write to one file but to different sections, and read their value back after
    // each write. A file rewritten from old contents would lose the other's value.
    const auto writer = [](const char* symbol) {
        return [symbol] {
            p_zkld = symbol;
            for (int reference = 1; reference <= 100; ++reference)
                if (!osp_zapisz(str(reference, 6)) ||
                    IniFile{"PRZEDS/P0000/xpf/odnvat1.spr"}.number("Z_" + p_zkld(), "odn_nagl") != reference)
                    return false;
            return true;
        };
    };
    test::Station first{writer("0")}, second{writer("1")};
    EXPECT_TRUE(first.ends_well() && second.ends_well());
    EXPECT_EQ(kept() + ' ' + kept("Z_1"), "99>100 99>100");
}

}
}
