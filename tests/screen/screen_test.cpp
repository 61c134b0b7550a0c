#include "platform/console/screen.h"

#include "platform/console/terminal.h"

#include <gtest/gtest.h>
#include <iostream>

namespace dorva {
namespace {

TEST(Screen, ShowsAList)
{
    ScriptedConsole console;
    Lines towns{"Krako`w", "Gdan`sk", "Poznan`", "Wrocl`aw"};
    std::size_t position = 0;
    Browse list{[&] { return towns.size(); }, position};
    list.column("Miasto"_t, [&] { return display(towns[position]); });
    list.column("Nr"_t, [&] { return static_cast<int>(position); });
    Screen screen{list, "Miasta"_t, "Esc-Koniec"_t};
    console.look([&] { for (auto& row : console.rows()) std::cout << to_utf8(row) << '\n'; })
        .press({key::down, key::down})
        .look([&] { for (int i = 0; i < 10; ++i) std::cout << console.colours(i) << '\n'; })
        .press({key::esc});
    EXPECT_EQ(screen.run(), key::esc);
    EXPECT_EQ(position, 2U);
}

}
}
