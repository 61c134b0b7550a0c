/*
 * Drives the print options form with scripted keys and checks that the chosen configuration file
 * is kept whether Esc or Ctrl+W ends the form, and that the form shows it when opened again.
 */
#include "tax/forms/print_options.h"

#include "platform/files/files.h"
#include "suite/settings/ledger_settings.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(PrintOptions, AreSavedWhateverKeyEndsTheFormAndFindTheirFileAgain)
{
    Installation installation;
    ScriptedConsole& console = installation.console;
    ASSERT_TRUE(make_folders("exe") && create_new_file("exe/ALFA.DPC") && create_new_file("exe/DEFAULT.DPC"));
    console.press({key::space}).go_to("Plik konfiguracyjny").press({key::space, key::esc});
    par_pit5();
    console.look([&] { EXPECT_TRUE(console.shows("ALFA.DPC")); }).press({key::esc});
    par_pit5();
    kkk.load();
    EXPECT_TRUE(kkk_korekt());
    EXPECT_EQ(kkk_cfggdi(), "ALFA.DPC");

    // Left takes the earlier choice back, so the name must end up empty.
    console.go_to("Plik konfiguracyjny").press({key::left, key::ctrl_w});
    par_pit5();
    EXPECT_EQ(kkk_cfggdi(), "");
    kkk.release();
}
