// The module programs of the suite.
#pragma once

#include "platform/text/text.h"
#include "suite/parameters.h"

#include <span>
#include <string_view>

namespace dorva {

// Values of qenconfig.
namespace program {
inline constexpr std::string_view supervisor = "ZIZIVAZE", ledger = "VIVUVU", sales = "SP_MG", settlements = "ROZRACH",
                                  assets = "SRODKI", vat = "VAT", flat_rate = "VIZIVOR", accounting = "FK", crm = "CRM";
}

// The short name of the enterprise of a new installation, until the user has entered his own.
inline constexpr std::string_view unnamed_enterprise = "??????????";

struct Module {
    std::string_view code;
    Text title;    // in the menu of programs
    int exit_code; // with which a program ends to start this one
    Setting<bool>& installed;

    std::string file() const { return "dorva-" + lower(code); } // of the program, beside the running one
    std::string mark() const { return lower(code) + ".mem"; }   // in the data folder: this installation uses the program
};
std::span<const Module> modules(); // in the order of that menu
void sa_moduly();                  // finds out which programs are installed, and sets their flags

}
