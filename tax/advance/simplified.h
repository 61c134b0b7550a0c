// The simplified advance: each month a twelfth of the tax on a fixed base, which is that of two or three years before.
#pragma once

#include "platform/text/money.h"

#include <functional>
#include <string_view>

namespace dorva {

namespace table {
struct PodatnS;
}

// The screen of the working year, opened for the month whose advance is to be paid. False: it does not apply to the taxpayer.
bool podat_upr(std::string_view taxpayer, int month);

// Offers the current taxpayer's base of an earlier year as that of `year`.
void podst2lata(int year, Money& base);

// Edits a month's row and copies its base to the later months, as one change.
void zm_podst(table::PodatnS& row, const std::function<void(table::PodatnS&)>& edit);

bool spr_podst(Money base);   // false, with a message, when it is negative in whole zloty
bool spr_kwote(Money amount); // false, with a message, when it is negative

Money upr_za_rok(std::string_view taxpayer, int year); // the base that was entered for January

struct SimplifiedSums {
    Money tax, health, advances;
};
SimplifiedSums podsumy(std::string_view taxpayer, int year, bool with_tax = true); // the year's sums, as the screen shows them

bool wydr_pupr(std::string_view taxpayer, int year); // prints the year; false, with a message, without its rows or its scale

}
