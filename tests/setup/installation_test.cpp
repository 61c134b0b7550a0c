#include "tests/support/installation.h"

#include "start/installation.h"
#include "tables/kontrahe.h"
#include "tables/opis.h"
#include "tables/przeds.h"
#include "tables/rozrach.h"
#include "tables/zaklad.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Setup, makes_an_enterprise_that_can_be_used_at_once)
{
    Installation installation;
    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    EXPECT_EQ(przeds.forma_ksg(), "0");
    EXPECT_TRUE(zaklad.by_symbol.seek(p_przds, p_zkld));
    EXPECT_TRUE(kontrahe.by_number.seek(p_przds, "     0"));

    Transaction change;
    ASSERT_TRUE(change.append(rozrach));
    rozrach.przeds = p_przds();
    EXPECT_TRUE(change.commit());
}

TEST(Setup, completes_what_is_missing_and_leaves_what_is_there)
{
    Installation installation;
    Transaction change;
    ASSERT_TRUE(przeds.by_number.seek(p_przds) && change.lock(przeds));
    przeds.nazwa = "Nasza firma";
    ASSERT_TRUE(change.commit());
    close_tables();
    ASSERT_TRUE(remove_files(enterprise_folder() + "rozrach.*") && remove_files("waluty.*"));

    ASSERT_TRUE(complete_installation());
    EXPECT_TRUE(file_exists(enterprise_folder() + "rozrach.dbt") && file_exists("waluty.dbf"));
    EXPECT_EQ(przeds.all().count(), 1u);
    ASSERT_TRUE(przeds.by_number.seek(p_przds));
    EXPECT_EQ(trim(przeds.nazwa()), "Nasza firma");
}

TEST(Descriptions, lie_with_the_enterprise_when_it_keeps_its_own)
{
    Installation installation;
    EXPECT_EQ(opis.path(), main_folder() + "OPIS.dbf");
    p_zgpodkat = true;
    EXPECT_EQ(opis.path(), enterprise_folder() + "OPIS.dbf");
    table::Opis common{main_folder()};
    EXPECT_EQ(common.path(), main_folder() + "OPIS.dbf");
}
