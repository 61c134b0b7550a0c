// The twelve rows of a taxpayer's year in the table of monthly tax parameters, and the checks of what is typed into them.
#pragma once

#include "platform/console/window.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <functional>
#include <string_view>

namespace dorva {

namespace table {
struct PodatnS;
}

inline constexpr Text months_not_made = "Bl`a`d tworzenia podsumowan` miesie`cznych dla podatnika !"_t;

// Adds the rows that the year lacks, empty. False, with a message, when they could not be made.
bool Dod_sum_po(int year, std::string_view taxpayer);

// Makes the missing rows and writes into all twelve, as one change. Rows that `write` leaves as they are need no lock.
bool change_all_months(std::string_view taxpayer, int year, const std::function<void(table::PodatnS& row)>& write);

bool nieujemna(Money amount);                // false, with a message, for a negative amount
bool ok_zer_grosze(Money amount);            // always true; warns that the declaration will drop the amount's grosze
bool we_zal_d(const table::PodatnS& row);    // always true; warns that the month has no advance to pay under a quarterly form
Colour kolor_zal(const table::PodatnS& row); // marks the advance of such a month

}
