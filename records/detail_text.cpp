/*
 * Runs a form with a single field over a buffer of blanks, 70 wide for remarks and 50 otherwise.
 */
#include "records/detail_text.h"

#include "platform/console/form.h"
#include "platform/console/keyboard.h"

namespace dorva {

std::string Daj_szcz(bool czy_uwagi)
{
    // Centres the frame: remarks span columns 3 to 77, the detailed part 13 to 67.
    const int width = czy_uwagi ? 70 : 50, left = 38 - width / 2;
    const std::string blanks(static_cast<std::size_t>(width), ' ');
    std::string text = blanks;
    Form form{{8, left, 11, left + width + 4}, czy_uwagi ? "Uwagi"_t : "Szczego`l`owa cze`s`c` opisu"_t, confirm_hints};
    form.field(10, left + 2, {}, text);
    const int ended_by = form.run();
    console::drop_typed_ahead(); // they would answer the next question, often whether to post
    return ended_by != key::esc ? text : blanks;
}

}
