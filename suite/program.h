// A module program of the suite: its code, its menu and its main screen.
#pragma once

#include "platform/text/text.h"
#include "suite/parameters.h"

#include <functional>
#include <span>
#include <string_view>
#include <vector>

namespace dorva {

// Values of qenconfig.
namespace program {
inline constexpr std::string_view supervisor = "ZIZIVAZE", ledger = "VIVUVU", sales = "SP_MG", settlements = "ROZRACH",
                                  assets = "SRODKI", vat = "VAT", flat_rate = "VIZIVOR", accounting = "FK", crm = "CRM";
}

struct Module {
    std::string_view code;
    Text title;    // in the menu of programs
    int exit_code; // with which a program ends to start this one
    Setting<bool>& installed;
};
std::span<const Module> modules(); // in the order of that menu

// A line of a program's menu: an action, or a menu of its own.
struct MenuLine {
    Text text;
    std::function<void()> action;
    std::vector<MenuLine> lines;
};
using ProgramMenu = std::vector<MenuLine>;

// The main screen, until the user leaves the program.
void main_screen(const ProgramMenu& menu); // FEKRAN
void formatka();                           // draws it again: another enterprise, establishment or date is current

}
