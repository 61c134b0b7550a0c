/*
 * Converts between an amount and its two boxes on a form, reading boxes that hold numbers or texts
 * alike.
 */
#include "tax/forms/amount_boxes.h"

#include "platform/text/number.h"
#include "platform/text/text.h"

#include <cmath>

namespace dorva {

namespace {

// A minus keeps its sign also before 0.
double number_in(const PrintValue& box)
{
    if (const auto* text = std::get_if<std::string>(&box)) {
        const std::string digits = trim(*text);
        // The text "-0" becomes the negative zero of floating point, which still carries the sign.
        return digits.starts_with('-') ? -number_from(digits.substr(1)) : number_from(digits);
    }
    return value_number(box).value_or(0);
}

}

void ustal_grosze(FormValues& values, std::initializer_list<int> positions)
{
    for (const int position : positions)
        values.set_amount(position, round2(number_in(values[position])));
}

Money zloz_kwote(const PrintValue& zloty, const PrintValue& grosze)
{
    const double signed_zloty = number_in(zloty);
    // The grosze are added to the absolute value and the sign set last: "-0" and 5 give -0.05,
    // "-12" and 5 give -12.05.
    return round2(std::copysign(round_to(std::abs(signed_zloty), 0) + number_in(grosze) / 100, signed_zloty));
}

std::string zloz_kwote_text(const PrintValue& zloty, const PrintValue& grosze, bool without_grosze)
{
    return trim(without_grosze ? str(zloz_kwote(zloty), 16) : str(zloz_kwote(zloty, grosze), 19, 2));
}

}
