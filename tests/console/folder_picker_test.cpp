/*
 * Walks the folder picker by scripted answers: each names a line to choose, so the first script
 * goes from stare up to biuro, down to nowe and takes it.
 */
#include "platform/console/folder_picker.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(FolderPicker, WalksUpAndDown)
{
    const MainFolder folder;
    ScriptedConsole console;
    ASSERT_TRUE(make_folders("biuro\\stare") && make_folders("biuro\\nowe"));
    console.answer("..").answer("nowe").answer("Wybierz ten katalog");
    EXPECT_EQ(pick_folder("biuro\\stare"), real_path("biuro\\nowe") + '/');

    console.answer("biuro").press({key::esc}); // it begins in the main folder
    EXPECT_FALSE(pick_folder("nie ma"));
}
