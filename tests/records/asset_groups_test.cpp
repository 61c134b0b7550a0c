/*
 * Drives the group picker gr_krst with scripted keys. The fixture sets up an installation, add
 * commits each group in its own transaction, and the tests queue their keys before the call that
 * consumes them. The result is three characters wide: 4910 gives 491, 8-1 gives 8- and a blank,
 * and leaving the list gives three blanks.
 */
#include "records/asset_groups.h"

#include "tables/st_krst.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct AssetGroups : testing::Test, Installation {
    AssetGroups() { p_query = 1; }
    static void add(std::string_view symbol, std::string_view name, double from, double to)
    {
        table::StKrst group;
        Transaction change;
        ASSERT_TRUE(change.append(group));
        group.grupa = symbol;
        group.nazwa = name;
        group.stopa_od = from;
        group.stopa_do = to;
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(AssetGroups, MayBeNone)
{
    for (const int key : {key::enter, key::esc}) {
        console.press({key::right, key});
        EXPECT_EQ(gr_krst(), "   ");
    }
}

TEST_F(AssetGroups, GiveTheirSymbolAndProposeARate)
{
    add("1", "Budynki", 2.5, 2.5);
    add("4910", "Zespol`y", 30, 30);
    add("8-1", "Narze`dzia", 14, 20);
    double rate = 30;
    std::string name;
    const AssetGroupChoice choice{&rate, &name, "49"};

    console.press({key::enter}); // it has the rate already
    EXPECT_EQ(gr_krst(choice), "491");
    EXPECT_EQ(trim(name), "Zespol`y"_t);

    console.press({key::right}).type("narz").press({key::enter}).answer("20.0");
    EXPECT_EQ(gr_krst(choice), "8- ");
    EXPECT_EQ(rate, 20);

    // The group found by 2.5 proposes that rate, but the answer keeps 20, so symbol and name
    // change while the rate stays.
    console.press({key::right, key::right}).type("2.5").press({key::enter}).answer("Bez zmian 20");
    EXPECT_EQ(gr_krst(choice), "1  ");
    console.press({key::esc});
    EXPECT_EQ(gr_krst(choice), "   ");
    EXPECT_EQ(trim(name), "Budynki");
    EXPECT_EQ(rate, 20);
}

}
}
