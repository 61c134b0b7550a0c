// An owner's part of the stock-taking differences, as the health contribution counts them. A positive amount is a cost.
#pragma once

#include "tax/advance/stock_differences.h"

#include <optional>

namespace dorva {

struct OwnedStock {
    std::string taxpayer;
    int year;
    Ownership ownership;
    EnterpriseStock establishments;
};

// All three sum from January to the end of the month; `ostro` leaves the stock-takings of that month out. They give nothing,
// after a message, when a share that they need has no denominator.

// Up to 2022 only a fall below the lowest value so far counts. The sum is weighed by the share of the last month.
std::optional<Money> zdr_rozlicz_remanent(const OwnedStock& stock, int month, bool ostro = false);

// From 2023 a rise counts too, and each difference is weighed by the share of its own time.
std::optional<Money> roznice_2023(const OwnedStock& stock, int month, bool ostro = false);

std::optional<Money> health_stock_difference(const OwnedStock& stock, int month); // by the rules of its year

}
