// Descriptions of economic events: short texts with a code, which entries of the books keep. They are common to all enterprises,
// or an enterprise has its own (p_zgpodkat). Either kind may be kept for each year apart; see description_years.h.
#pragma once

#include "platform/console/window.h"

#include <string>
#include <string_view>

namespace dorva {

void edit_opis(); // the screen that lists and edits the descriptions

struct EventDescription {
    std::string code, text;
};
struct DescriptionWindow {
    Area area = full_screen;
    bool from_first = false; // where descriptions are yearly, the cursor starts at the first one of the working year
};
// Picks a description of the working year; the cursor starts at the given code, or at the given text or the next one.
// Whatever key closes it, the description under the cursor is taken; a blank one only when the list stays empty.
EventDescription jaki_opis(std::string_view code = {}, const DescriptionWindow& window = {});
EventDescription find_opis(std::string_view text, const DescriptionWindow& window = {});

}
