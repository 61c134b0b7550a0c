/*
 * Splits the time after the due day into parts with one amount and one rate, then walks them by
 * day, charging each part before the payment at its end lowers the amount. The rates must be
 * sorted by first day, because the rate of a part is found by binary search.
 */
#include "settlements/interest/calculation.h"

#include <algorithm>

namespace dorva {

namespace {

// The parts as far as the calendar tells them: only their ends are known.
InterestParts breaks(const Debt& debt, Date last_day, const InterestRates& rates)
{
    InterestParts all;
    for (const Reduction& payment : debt.later)
        all.push_back({payment});
    for (const InterestRate& rate : rates)
        if (rate.data_ods <= last_day)
            all.push_back({.end = {rate.data_ods - 1, zero_zl}, .next_rate = rate});
    all.push_back({{last_day, zero_zl}});
    // When the last day is not after the due day, no part remains and the interest is zero.
    std::erase_if(all, [&](const InterestPart& part) { return part.end.day <= debt.due || part.end.day > last_day; });
    // Stable, so that on one day payments stay before a rate change and the closing part comes
    // last, perhaps with 0 days.
    std::ranges::stable_sort(all, {}, [](const InterestPart& part) { return part.end.day; });
    return all;
}

const InterestRate& rate_on(Date day, const InterestRates& rates)
{
    return *std::prev(std::ranges::upper_bound(rates, day, {}, &InterestRate::data_ods));
}

}

Interest interest_on(const Debt& debt, Date last_day, const InterestRates& rates, bool rounds_parts)
{
    Interest interest;
    double total = 0;
    Money amount = debt.amount;
    Date charged = debt.due;
    for (InterestPart& part : breaks(debt, last_day, rates)) {
        part.days = part.end.day - charged;
        if (part.days > 0) {
            if (amount <= zero_zl)
                break;
            const InterestRate& rate = rate_on(part.end.day, rates);
            // At 12 percent for 365 days, 1000 for 10 days gives 3.2877, and 600 for the next 20
            // days gives 3.9452. The total is 7.23, or 7.24 when each part is rounded first.
            const double exact = amount * (rate.procent / 100 * part.days / rate.rodz_proc);
            part.odsetki = rounds_parts ? round_to(exact, 2) : exact;
        }
        charged = part.end.day;
        amount -= part.end.kwota;
        total += part.odsetki;
        interest.days += part.days;
        if (part.days == 0 || part.odsetki > 0)
            interest.parts.push_back(std::move(part));
    }
    constexpr double beyond_any_amount = 1e12;
    // The cap comes before the conversion to Money and lies above `largest_interest`, so a capped
    // total still fails a check against that limit.
    interest.total = round2(std::min(total, beyond_any_amount));
    return interest;
}

void round_to_total(InterestParts& parts)
{
    double exact = 0;
    Money rounded;
    for (InterestPart& part : parts) {
        exact += part.odsetki;
        // Each part gets the growth of the rounded running total: 3.2877 and 3.9452 become 3.29
        // and 3.94, together 7.23.
        part.odsetki = round2(exact) - rounded;
        rounded = round2(exact);
    }
}

}
