// The main screen that all module programs have.
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <string_view>
#include <vector>

namespace dorva {

// A line of a program's menu: an action, or a menu of its own.
struct MenuLine {
    Text text;
    std::function<void()> action{};
    std::vector<MenuLine> lines{};
};
using ProgramMenu = std::vector<MenuLine>;

// The main screen with the program's menu: enterprise, establishment and date stand above it. Esc does `leave`, which ends
// the program or returns.
[[noreturn]] void main_screen(std::string_view title, const ProgramMenu& menu, const std::function<void()>& leave);
void formatka(); // redraws the main screen after a change of enterprise, establishment or date

}
