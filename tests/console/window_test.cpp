/*
 * Checks how windows, captions and hints share one screen, and how the scripted console delivers
 * its steps. Windows, hints and captions last as long as their C++ objects, so inner scopes and
 * resets stand for closing them, and what lay below must show again.
 */
#include "platform/console/canvas.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/console/window.h"
#include "platform/files/process.h"

#include <gtest/gtest.h>

using namespace dorva;

TEST(Window, GivesBackWhatItCoversInAnyOrder)
{
    ScriptedConsole console;
    Window below{full_screen, "Kontrahenci"_t, Window::Kind::screen};
    below.print(5, 10, "pod spodem");
    auto first = std::make_unique<Window>(Area{4, 5, 8, 40}, "Pierwsze");
    auto second = std::make_unique<Window>(Area{6, 8, 10, 50});
    EXPECT_FALSE(console.shows("pod spodem"));
    second->print(7, 10, "drugie");
    // Row 5 is covered by the first window only, as the second begins at row 6. Closing the first
    // from under the second must therefore uncover the text without harming the window on top.
    first.reset();
    EXPECT_TRUE(console.shows("pod spodem"));
    EXPECT_TRUE(console.shows("drugie"));
    second.reset();
    EXPECT_FALSE(console.shows("drugie"));
}

TEST(Window, KeepsItsFrameWhole)
{
    ScriptedConsole console;
    Window window{{2, 10, 5, 20}};
    // The text starts in column 15 and the frame stands in column 20, so five characters fit and
    // the column reached is returned.
    EXPECT_EQ(window.print(3, 15, "za dlugi tekst"), 20);
    EXPECT_EQ(console.row(3).substr(10, 12), "\xB3    za dl\xB3 ");
    window.print(9, 12, "poza oknem");
    EXPECT_FALSE(console.shows("poza"));
}

TEST(StatusLine, ShowsTheLastHintsAndWhereTheRestIs)
{
    ScriptedConsole console;
    Hints outer{"F4/Enter-Edycja,,Esc/Ctrl_W-Koniec"};
    {
        Hints inner{"Ins-Nowa"};
        EXPECT_TRUE(console.row(24).starts_with(" Ins-Nowa "));
        inner.show(std::string(70, 'x') + "-y,F5-Zapis,F6-Druk");
        EXPECT_TRUE(console.row(24).ends_with("...F12"));
        const Window list{full_screen};
        caption(std::string(79, 'c')); // on a terminal of 24 rows it shares the last one with the hints
        // With its leading blank the caption would fill all 80 columns, yet the last cell holds
        // the 2 of F12.
        EXPECT_EQ(console::compose(24)[23][79].letter, '2');
    }
    EXPECT_TRUE(console.row(24).starts_with(" F4/Enter-Edycja Esc/Ctrl_W-Koniec"));
}

TEST(Caption, BelongsToItsScreen)
{
    ScriptedConsole console;
    Window list{full_screen, "Lista"};
    caption("Wg nazwy", "KOW");
    EXPECT_TRUE(console.row(23).starts_with(" Wg nazwy: KOW"));
    {
        Window dialog{{5, 5, 10, 40}, "Pytanie"};
        // A dialog leaves the caption of the screen below it visible; only another full screen
        // hides it.
        EXPECT_TRUE(console.row(23).starts_with(" Wg nazwy: KOW"));
        Window other{full_screen, "Inna lista"};
        EXPECT_EQ(console.row(23), std::string(80, ' '));
    }
    EXPECT_TRUE(console.row(23).starts_with(" Wg nazwy: KOW"));
}

TEST(ScriptedConsole, FeedsKeysAndLooks)
{
    ScriptedConsole console;
    Window window{{0, 0, 5, 20}};
    int looks = 0;
    console.type("a")
        .look([&] {
            ++looks;
            EXPECT_TRUE(console.shows("a!"));
        })
        .idle()
        .press({key::f5})
        .interrupt()
        .close_terminal();
    const int key = read_key();
    window.print(1, 1, std::string(1, static_cast<char>(key)) + "!");
    // The look runs first and sees the a! just printed; then the idle step makes this read end
    // without a key.
    EXPECT_EQ(read_key(std::chrono::milliseconds{5}), key::none);
    EXPECT_EQ(looks, 1);
    // A pushed key comes before the rest of the script, so Home is read ahead of F5. The interrupt
    // then arrives as Esc, and the closed terminal as ProgramEnd.
    push_key(key::home);
    EXPECT_EQ(read_key(), key::home);
    EXPECT_EQ(read_key(), key::f5);
    EXPECT_EQ(read_key(), key::esc);
    EXPECT_THROW(read_key(), ProgramEnd);
    EXPECT_TRUE(console.finished());
}
