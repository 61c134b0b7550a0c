/*
 * Checks the steps of a script that name what they want instead of the keys to press. answer()
 * picks a button or a menu line by its text, and go_to() moves through a form to a label. When a
 * step cannot be done, the program ends with the reason and the screen on stderr.
 */
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/console/scripted_console.h"
#include "platform/files/process.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace dorva;

namespace {

struct Script : testing::Test {
    int run_form()
    {
        Form form{{2, 2, 10, 60}, "Wplata"};
        form.field(3, 4, "Kwota netto: ", net).leave([&] { return net >= 0; });
        form.field(4, 4, "Podatek: ", tax).editable([] { return false; });
        form.field(5, 4, "Kwota: ", gross);
        form.field(6, 4, "Kasa: ", desk).enter([&] { desk = menu({"Pierwsza", "Druga"}); });
        return form.run();
    }

    ScriptedConsole console;
    int net = 0, tax = 0, gross = 0, desk = 0;
};

}

TEST_F(Script, AnswersWithButtonsAndLinesOfMenus)
{
    console.answer("Tak").answer("Nie").answer("Kasa").answer("zl`ot"_t);
    EXPECT_TRUE(confirm(false, "Czy ?"));
    EXPECT_FALSE(confirm(true, "Czy ?"));
    // A line equal to the answer apart from blanks wins over an earlier one that only begins with
    // it, so the result is 3.
    EXPECT_EQ(menu({"Kasa walutowa", "Bank", " Kasa "}), 3);
    EXPECT_EQ(menu({"W zl`otych"_t, "W walucie"}, "", 2), 1);
}

TEST_F(Script, GoesToTheItemsOfAForm)
{
    // Kwota: must not stop at Kwota netto:. Entering Kasa opens a menu, which the next answer
    // serves, and the last move goes backwards.
    console.go_to("Kwota:").type("123").go_to("Kasa").answer("Druga").go_to("netto").type("100").press({key::ctrl_w});
    EXPECT_EQ(run_form(), key::ctrl_w);
    EXPECT_EQ(std::tuple(net, gross, desk), std::tuple(100, 123, 2));
}

TEST_F(Script, FailsWithTheScreenWhenItDoesNotGetThere)
{
    // In turn: a label that is not on the form, a field that cannot be entered, a check that
    // refuses -1, and a button asked of a form.
    const std::pair<std::function<void(ScriptedConsole&)>, std::string> cases[]{
        {[](auto& keys) { keys.go_to("Data:"); }, "finds no such text"},
        {[](auto& keys) { keys.go_to("Podatek:"); }, "cannot get there"},
        {[](auto& keys) { keys.type("-1").go_to("Kwota:"); }, "is stopped on its way"},
        {[](auto& keys) { keys.answer("Tak"); }, "another kind of window"},
    };
    for (const auto& [script, why] : cases) {
        ScriptedConsole keys;
        script(keys);
        testing::internal::CaptureStderr();
        EXPECT_THROW(run_form(), ProgramEnd);
        EXPECT_THAT(testing::internal::GetCapturedStderr(),
                    testing::AllOf(testing::HasSubstr(why), testing::HasSubstr("Wplata")));
        EXPECT_FALSE(keys.finished());
        // The fixture's variables are shared by all four cases, so the -1 must not stay for the
        // next.
        net = 0;
    }
}
