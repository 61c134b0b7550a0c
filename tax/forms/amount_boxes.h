// An amount on a form has two boxes: whole zloty and grosze.
#pragma once

#include "platform/print/graphic_form.h"

#include <initializer_list>

namespace dorva {

// Splits the amount in each of the positions: its grosze go to the next one.
void ustal_grosze(FormValues& values, std::initializer_list<int> positions);

// Joins the two boxes, each a number or a text. Without grosze the zloty are rounded to whole ones.
Money zloz_kwote(const PrintValue& zloty, const PrintValue& grosze = {});
std::string zloz_kwote_text(const PrintValue& zloty, const PrintValue& grosze, bool without_grosze = false); // "-1234.05"

}
