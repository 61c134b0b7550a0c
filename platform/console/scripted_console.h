// The terminal's stand-in for tests. Both run the same console code; only the device differs.
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

namespace dorva {

namespace console {
class Connected;
}

// Feeds keys from a script and gives the screen back. When the script is at its end and a key is awaited, the program
// ends as if the terminal had been closed, and the test fails with the last screen.
//
//     ScriptedConsole console;
//     console.press({key::ins}).go_to("Kwota:").type("120").press({key::ctrl_w}).answer("Tak")
//            .look([&] { EXPECT_TRUE(console.shows("Zapisano")); })
//            .press({key::esc});
//     rozr_ind();
class ScriptedConsole {
public:
    ScriptedConsole();
    ~ScriptedConsole();
    ScriptedConsole(const ScriptedConsole&) = delete;
    ScriptedConsole& operator=(const ScriptedConsole&) = delete;

    ScriptedConsole& type(std::string_view text);
    ScriptedConsole& press(std::initializer_list<int> keys);
    // Both look for the whole text, else for one that begins with it, else for one that holds it. When there is none, or the
    // cursor cannot get there, the test fails with the screen.
    ScriptedConsole& answer(std::string_view text); // chooses a button of a question or a line of a menu
    ScriptedConsole& go_to(std::string_view label); // moves to an item of a form by Up or Down; checks on the way are asked
    ScriptedConsole& look(std::function<void()> at_the_screen); // when all keys before it have had their effect
    ScriptedConsole& idle();                                    // time passes: a wait with a limit ends without a key
    ScriptedConsole& interrupt();                               // Esc, pressed while the program works
    ScriptedConsole& close_terminal();                          // the program is expected to end here

    Lines rows() const; // 25 lines
    std::string row(int row) const;
    bool shows(std::string_view text) const;
    std::string colours(int row) const; // a letter per column, the same for the same colour
    bool finished() const;              // every key was read
    Lines messages() const;             // texts of all messages and questions so far

private:
    class Script;
    std::unique_ptr<Script> script_;
    std::unique_ptr<console::Connected> connected_;
};

}
