// The templates of payment demands: text files in the main folder, which the user may edit.
#pragma once

#include "platform/text/text.h"

#include <string>
#include <string_view>

namespace dorva {

// A supplied file, and nine variants that begin as copies of it.
struct DemandTemplates {
    std::string_view base;

    // Template 1 is the supplied file, 2 to 10 are the variants; one that is missing is made now.
    std::string file(int number) const;
    int choose(int preselected = 1) const; // a menu in which the files can also be shown, edited and deleted; 0 on Esc
    Lines existing() const;                // the supplied file, even when it is missing, and the variants there are
};
inline constexpr DemandTemplates document_templates{"rozrwezw.txt"}, interest_templates{"wezwanie.txt"};

void Wzor_Druk(std::string_view file); // prints any template as an empty form, with blanks for its codes

}
