// The day for which a list shows what is still to pay.
#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

namespace dorva {

// Asks for it, beginning with the day given; false on Esc. The `title` of a printed list gets a line that names the day.
bool Daj_date(Date& stan_data, Lines* title = nullptr);

}
