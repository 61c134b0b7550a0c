/*
 * Tests the rights of operators and the log of operations, with anna logged in to the settlements
 * program. Rights are records in upr_oper: kind f grants or refuses a function by its code, kind u
 * sets the level. As long as an operator has no entry of a kind, nothing of that kind is refused.
 */
#include "platform/table/upkeep.h"
#include "suite/operator.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/table/transaction.h"
#include "suite/log.h"
#include "suite/program.h"
#include "tables/raport.h"
#include "tables/upr_oper.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Operators : testing::Test {
    // The members are set up before this body runs, so the tables are created in the test's own
    // main folder; the destructor closes them before that folder goes.
    Operators() { EXPECT_TRUE(create_table(upr_oper) && create_table(raport)); }
    ~Operators() { close_tables(); }

    static void enter(std::string_view operator_, std::string_view kind, std::string_view code, bool granted)
    {
        Transaction change;
        ASSERT_TRUE(change.append(upr_oper));
        upr_oper.operator_ = operator_;
        upr_oper.rodzaj = kind;
        upr_oper.modul = kind == "f" ? program::settlements : "";
        upr_oper.kod = code;
        upr_oper.dostep = granted;
        ASSERT_TRUE(change.commit());
    }

    MainFolder main;
    ScriptedConsole console;
    Temporarily<std::string> program{qenconfig, std::string{program::settlements}}, login{qenoperator, "anna"};
};

}

TEST_F(Operators, MayDoEverythingUntilRightsAreEnteredForThem)
{
    // An entry for another operator must not restrict anna.
    enter("jan", "f", "01", false);
    EXPECT_TRUE(has_right("01"));
    EXPECT_GE(operator_level(), 5);

    enter("anna", "f", "01", true);
    enter("anna", "f", "02", false);
    EXPECT_TRUE(has_right("01"));
    EXPECT_FALSE(has_right("02"));
    // Once there are entries, a code without one is refused; 011 does not pass as 01.
    EXPECT_FALSE(has_right("011"));
    EXPECT_TRUE(has_right_to_enterprise("   7")); // of the other kind none are entered
    EXPECT_GE(operator_level(), 5);
    enter("anna", "u", "2", true);
    EXPECT_EQ(operator_level(), 2);

    // The one Enter is for the message of the refusal; the granted right shows none.
    console.press({key::enter});
    EXPECT_FALSE(allowed("02", "Raporty"));
    EXPECT_TRUE(allowed("01", "Raporty"));
    ASSERT_EQ(console.messages().size(), 1u);
    EXPECT_TRUE(console.messages()[0].find("Raporty") != std::string::npos);
}

TEST_F(Operators, AreNamedInTheLogWithTheirProgram)
{
    log_operation(7500, std::string(50, 'x'));
    ASSERT_TRUE(raport.go(1));
    EXPECT_EQ(raport.operation(), 7500);
    EXPECT_EQ(trim(raport.operator_()), "anna");
    EXPECT_EQ(trim(raport.modul()), "ROZRACH");
    EXPECT_EQ(raport.data(), Date::today());
    // The log keeps the first 40 of the 50 characters.
    EXPECT_EQ(raport.remarks(), std::string(40, 'x'));
}
