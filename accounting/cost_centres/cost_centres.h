// The cost centres of one year: the screen on which they are kept, and from which one is picked.
#pragma once

#include "accounting/accounts/books.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

struct CostCentre {
    std::string symbol, name;
    std::string reference;   // by which split lines and turnovers name it; valid in its year alone
    RecordNumber record = 0; // the reference of a deleted centre is given anew, its record is not
};

void Koszty(); // the centres of the working year

// A typed symbol is accepted at once when a centre of the year begins so, unless the user asked for the list; else the list
// opens near it. Nothing when the user gives up.
std::optional<CostCentre> Koszty(std::string_view year, std::string_view symbol, bool always_list = false);

}
