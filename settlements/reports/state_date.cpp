/*
 * Lets the user edit the caller's date in a form with one field, and reports whether it was
 * confirmed.
 */
#include "settlements/reports/state_date.h"

#include "platform/console/form.h"
#include "suite/ask.h"

namespace dorva {

bool Daj_date(Date& stan_data, Lines* title)
{
    Form form{{10, 25, 13, 55}, "Podaj date`"_t, confirm_hints};
    form.field(12, 27, "Stan na dzien` : "_t, stan_data).required();
    form.abandon(leave_form);
    const bool confirmed = form.run() != key::esc;
    // Null when the caller wants the date alone.
    if (title)
        title->push_back("Stan na dzien`: "_t + stan_data.text());
    return confirmed;
}

}
