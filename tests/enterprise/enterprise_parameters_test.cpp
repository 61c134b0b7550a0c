/*
 * Checks what follows from the record of an enterprise: the `p_` parameters, the programs that may
 * serve it and the name under which it is shown. The records are detached, so no installation is
 * needed. `p_parametry` works the parameters out from the record, which is why it is called again
 * after a change of fields. The working date, the running program and the kind of system are
 * global values, replaced through `Temporarily` for the length of a scope.
 */
#include "enterprise/enterprise_parameters.h"

#include "enterprise/firm_names.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "tables/przeds.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(EnterpriseParameters, FollowFromItsRecord)
{
    // The start of the accounting year is worked out from the working date, so the day is fixed to
    // make the expected years hold.
    const Temporarily<Date> day{qen_data, Date{2024, 6, 30}};
    auto enterprise = detached(table::Przeds{});

    p_parametry(enterprise);
    EXPECT_EQ(std::pair(p_porzadek(), p_obowiaz()), std::pair(2, 1)); // where nothing is told
    EXPECT_EQ(p_dpoczrok(), Date(2024, 1, 1));
    EXPECT_FALSE(p_fk());

    enterprise.fk_porz = "1";
    enterprise.d_obowiaz = 3;
    enterprise.fk = "1";
    enterprise.zakl_30_31 = true;
    p_parametry(enterprise);
    EXPECT_EQ(std::pair(p_porzadek(), p_obowiaz()), std::pair(1, 3));
    EXPECT_TRUE(p_fk());
    EXPECT_FALSE(p_zakl_30_()); // counts only under articles 84 and 85
    enterprise.czy_30_31 = true;
    p_parametry(enterprise);
    EXPECT_TRUE(p_zakl_30_());

    struct {
        std::string_view books;
        // "3" means both kinds of books and "2" neither, so the two answers have to be derived
        // separately and not as opposites.
        bool ledger, flat_rate;
    } const kinds[]{{"0", true, false}, {"1", false, true}, {"2", false, false}, {"3", true, true}};
    for (const auto& [books, ledger, flat_rate] : kinds) {
        enterprise.forma_ksg = books;
        p_parametry(enterprise);
        EXPECT_EQ(std::pair(p_vivuvu(), p_vizivor()), std::pair(ledger, flat_rate)) << books;
    }

    // The month comes from the record and the year from the working date: 2019-04-01 gives
    // 2024-04-01. The day falls back to the first, and a blank date means January.
    std::pair<Date, Date> const begins[]{{{2019, 4, 1}, {2024, 4, 1}}, {{2019, 1, 15}, {2024, 1, 1}}, {{}, {2024, 1, 1}}};
    for (const auto& [told, begin] : begins) {
        enterprise.dpoczrok = told;
        p_parametry(enterprise);
        EXPECT_EQ(p_dpoczrok(), begin) << told.text();
    }
}

TEST(Enterprise, IsServedByTheProgramsForItsBooks)
{
    auto enterprise = detached(table::Przeds{});
    const auto serving = [&] {
        Lines programs;
        for (const auto code : {program::settlements, program::ledger, program::flat_rate, program::vat, program::accounting}) {
            // `servable` judges for the program that is running, so each code takes that place for
            // one turn of the loop.
            const Temporarily<std::string> running{qenconfig, std::string{code}};
            if (servable(enterprise))
                programs.emplace_back(code);
        }
        return programs;
    };
    // Settlements serve even a blank record; the other programs need a field that speaks for them.
    EXPECT_EQ(serving(), Lines{"ROZRACH"});
    enterprise.forma_ksg = "0";
    enterprise.fk = "1";
    EXPECT_EQ(serving(), (Lines{"ROZRACH", "VIVUVU", "FK"}));
    enterprise.forma_ksg = "1";
    enterprise.fk = "0";
    // Enough for the VAT program, although `czy_vat` is not set.
    enterprise.vat_nievat = 1;
    EXPECT_EQ(serving(), (Lines{"ROZRACH", "VIZIVOR", "VAT"}));
}

TEST(Enterprise, IsShownByItsNamesAndTown)
{
    auto enterprise = detached(table::Przeds{});
    enterprise.skrot = "A";
    enterprise.nazwa = "B";
    enterprise.miasto = "C";
    EXPECT_EQ(display_name(enterprise), "A, B, C...");
    enterprise.nazwa = std::string(70, 'x');
    // The name is cut to 68 of its 70 characters and the town drops out: 3 + 68 + 3 gives 74
    // characters.
    EXPECT_EQ(display_name(enterprise), "A, " + std::string(68, 'x') + "...");

    // With this switch off, the short name and town are left out and the two parts of the name
    // share 100 characters.
    const Temporarily host{jaki_system, false};
    enterprise.nazwa = std::string(70, 'x');
    enterprise.nazwa2 = "y";
    EXPECT_EQ(display_name(enterprise), fit(std::string(70, 'x') + "y", 100));
    enterprise.nazwa2 = std::string(31, 'y');
    // 70 + 31 is one character too many, so 97 are kept and three dots fill up the 100.
    EXPECT_EQ(display_name(enterprise), std::string(70, 'x') + std::string(27, 'y') + "...");
}
