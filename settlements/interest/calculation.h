// The one formula of interest on late payment. Each day after the due day, up to and including the last one, is charged on what
// was to pay in its morning, at the rate of that day, until nothing is to pay. A year has 365 days, a leap year too.
#pragma once

#include "settlements/interest/document_state.h"

#include <optional>
#include <vector>

namespace dorva {

struct InterestRate {
    double procent = 0;
    int rodz_proc = 0; // days for which the percent is quoted: 365, 30 or 1
    Date data_ods{};   // its first day; empty: it has always applied
};
using InterestRates = std::vector<InterestRate>; // by their first days

// Days with the same amount and rate. Where several things happen on one day, the further ones get parts without days.
struct InterestPart {
    Reduction end; // the last day, and what was paid on it
    int days = 0;
    double odsetki = 0;
    std::optional<InterestRate> next_rate{}; // the part ends because the rate changes
};
using InterestParts = std::vector<InterestPart>;

struct Interest {
    Money total{};
    int days = 0;
    InterestParts parts{}; // without those that bear no interest
};

inline constexpr Money largest_interest = Money::from_grosze(999'999'999'99); // that a document may charge

// The first rate applies from the due day on at the latest. `rounds_parts`: to grosze; otherwise only the total is rounded.
Interest interest_on(const Debt& debt, Date last_day, const InterestRates& rates, bool rounds_parts);

// Rounds the parts to grosze in such a way that they add up to their rounded total.
void round_to_total(InterestParts& parts);

}
