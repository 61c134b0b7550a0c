/*
 * Follows one entry through Add_przel under different settings and then reads it back from the
 * table. An entry that is not registered gives an empty result, a registered one its number,
 * padded to six places.
 */
#include "cashbank/transfers/register_entry.h"

#include "suite/settings/settlement_settings.h"
#include "tables/przelwez.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(RegisterEntry, IsWrittenAsTheSettingSaysAndNumbered)
{
    Installation installation;
    RegisterEntry entry{.co = registered::interest_demand,
                        .oper_kier = "s",
                        .kontrahent = "     7",
                        .data = {2024, 5, 2},
                        .wartosc = round2(12.34),
                        .waluta = "PLN",
                        .tytulem = "",
                        .opis = "Fa 1"};
    EXPECT_FALSE(Add_przel(entry));

    rr_ewid_p = 2;
    installation.console.answer("Nie").answer("Tak");
    EXPECT_FALSE(Add_przel(entry));
    EXPECT_EQ(Add_przel(entry), "     1");
    EXPECT_EQ(installation.console.messages().back(), "Czy zaewidencjonowac` wezwanie do zapl`aty za odsetki ?"_t);

    // The flag in the entry itself makes the question unnecessary, so no answer is scripted.
    entry.ewidencjonowac = true;
    EXPECT_EQ(Add_przel(entry), "     2");

    table::Przelwez record;
    ASSERT_TRUE(record.by_contractor_and_date.seek(p_przds, p_zkld, "     7", "3", "s", entry.data));
    EXPECT_EQ(record.wartosc(), entry.wartosc);
    EXPECT_EQ(record.opis(), "Fa 1");
    // Four calls, two records: the one under the first setting and the one answered with Nie left
    // nothing behind.
    EXPECT_EQ(record.count(), 2u);
}
