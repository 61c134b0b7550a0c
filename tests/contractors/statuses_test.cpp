/*
 * Checks the names that users give to kinds of contractors, and the status of a contractor with
 * its message and row colour. Names are edited on a screen, kept in the settings and read back by
 * the functions that lists and reports use. The status test is one chain, in which a step starts
 * from what the step before it left in the record.
 */
#include "contractors/statuses.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/settlement_settings.h"
#include "tables/kontrahe.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

TEST(ContractorKinds, HaveNamesOfTheUsersOwn)
{
    Installation installation;
    ScriptedConsole& console = installation.console;
    system_settings.load();
    // An empty code stands for the first kind, and a code without a name gives an empty text.
    EXPECT_EQ(ShStKontr(""), "Dostawca+Odbiorca");
    EXPECT_EQ(ShStKontr("3"), "Inny");
    EXPECT_EQ(ShStKontr("9"), "");
    // The number of a kind has to survive the way to its code and back for the ten kinds.
    for (int kind = 1; kind <= 10; ++kind)
        EXPECT_EQ(kind_number(NrStKontr(kind)), kind);

    p_query = 1;
    console.go_to("Status  5").type("  Bank").press({key::ctrl_w, key::enter});
    SlStKontr();
    // The screen counts kinds from 1 and the array from 0, so "Status  5" is element 4. One
    // leading blank remains in the setting, while the list below gets the name trimmed and padded
    // to 17.
    EXPECT_EQ(p_kntst[4](), " Bank");
    EXPECT_EQ(KntStGen()[4], (std::pair<std::string, std::string>{"4", fit("Bank", 17)}));

    console.type("Nikt").press({key::esc, key::enter});
    SlStKontr();
    EXPECT_TRUE(console.finished());
    // Loading again shows what was really stored: "Bank" is there, and "Nikt", given up with Esc,
    // is not.
    system_settings.load();
    EXPECT_EQ(KntStGen(true)[0], (std::pair<std::string, std::string>{"a ", "Dostawca+Odbiorca"}));
    EXPECT_EQ(ShStKontr("4"), "Bank");

    auto contractor = detached(kontrahe);
    for (const std::size_t kind : {0, 4}) { // a report finds the name by the contractor's value
        // NrStKontr counts from 1 and the list from 0, hence the 1 added.
        contractor.dostawca = NrStKontr(static_cast<int>(kind) + 1);
        EXPECT_EQ(kind_in_reports(contractor), KntStGen()[kind].first);
    }
}

TEST(ContractorStatus, IsSetWithItsMessage)
{
    Installation installation;
    ScriptedConsole& console = installation.console;
    ASSERT_TRUE(kontrahe.by_number.seek());
    // Empty texts steer the script: no answer means Esc, nothing typed means that the editor does
    // not open, and nothing told means that no message is expected.
    struct Step {
        std::string_view answer;
        std::string_view typed; // into the editor of the message, where it opens
        int status;
        std::string_view text, told;
    };
    // The order matters, as status 3 and its text last from the second step until "Podstawowy"
    // clears both. In the fifth step the editor opens with the old text and "! " goes in front of
    // it; the status does not change there, so the message speaks of the description.
    const Step steps[] = {
        {"Podstawowy", {}, 0, "", {}}, // basic already
        {"Blokada", "Nie pl`aci"_t, 3, "Nie pl`aci"_t, "Status zostal` zapisany!"_t},
        {{}, {}, 3, "Nie pl`aci"_t, {}}, // Esc
        {"Bez zmian", {}, 3, "Nie pl`aci"_t, {}},
        {"Blokada", "! ", 3, "! Nie pl`aci"_t, "Opis statusu zostal` zapisany!"_t},
        {"Podstawowy", {}, 0, "", "Status zostal` usunie`ty!"_t},
    };
    for (const Step& step : steps) {
        step.answer.empty() ? console.press({key::esc}) : console.answer(step.answer);
        if (!step.typed.empty())
            console.type(step.typed).press({key::ctrl_w});
        if (!step.told.empty())
            console.look([&] { EXPECT_TRUE(console.shows(step.told)); }).press({key::enter});
        kontr_blok(kontrahe);
        EXPECT_TRUE(console.finished());
        EXPECT_EQ(kontrahe.blokada(), step.status);
        EXPECT_EQ(kontrahe.blok_opis(), step.text);
    }
}

TEST(ContractorStatus, ColoursRowsWhereTheProgramSaysSo)
{
    auto contractor = detached(table::Kontrahe{});
    contractor.blokada = 3;
    const Temporarily program{qenconfig, std::string{program::settlements}};
    EXPECT_EQ(ustaw_kolor(contractor), Colour::alert);
    rr_kolory = 2;
    EXPECT_EQ(ustaw_kolor(contractor), Colour::plain);
    // Without this reset the plain colour below would prove nothing about the accounting program,
    // as the setting 2 already turns the colour off.
    rr_kolory.reset();
    qenconfig = std::string{program::accounting};
    EXPECT_EQ(ustaw_kolor(contractor), Colour::plain);
}

}
}
